// The player's stay in the board event: what is loaded at its door and at the board, and what a move then shows in turn.
#pragma once
#include "modules/timed/EventVisit.h"

class MonopolyVisitMod : public EventVisit {
public:
    MonopolyVisitMod();

    void getMonopolyMainData(Reply done = {});
    // Of the board. An affair that was left unfinished comes back; with a callback it is shown right after that.
    void enterMonopolySecondDialog(Reply loaded = {});
    void end() override;

    // Popups show only while the board stands. What this gives is for the board to call, by whatever road it goes.
    [[nodiscard]] Callback<> noteBoardOpen();
    bool isAtRest() const;    // nothing is shown and nothing waits: the dice may be thrown

    void initPopEventList(const Value& reply);    // queues the move, the cell and what else the reply calls for
    void startPopEvent() { startForcePopEvent(); }
    void clearPopEventList();
    void updateViewData() override;

    // The mark of a player who, for today, wants no choice while his pool is full.
    static constexpr const char* fullPoolMark = "cross_monopoly_bai_bao_select_show";

private:
    void loadMainData(Reply done) override { getMonopolyMainData(std::move(done)); }
    bool admits() const override { return true; }
    void arrive() override;
    bool mustWait() const override;
    Value badge() const override;
    void showPopup(int kind, const Value& data) override;

    void showCell(const Value& affair);
    void queueFor(const Value& affair, int kind, const Value& data);
    void queueCell(const Value& affair);
    void offerPool(const Value& affair);
    void closeBoard();

    KeptForEvent<PushLabel> group{*this};
};

inline MonopolyVisitMod& monopolyVisitMod() { return module<MonopolyVisitMod>(); }
