// The play on the map of the ruins, which is the same in both editions. The server decides every outcome, and `done`
// runs only when it agreed.
#pragma once
#include "modules/expeditions/ancientSeal/RuinsState.h"

#include <vector>

class RuinsPlay : public RuinsState {
public:
    enum Outcome { robotBeaten = 2, lostToRobot = 3, playerBeaten = 4, lostToPlayer = 5 };
    static constexpr int potion = 30;    // the item that restores strength

    virtual void askAncientSealData(Reply done) = 0;
    void askAncientSealInfoData(Reply done) { askAndApply(edition.actions.roleInfo, {}, std::move(done)); }
    void dispatchMinister(const Value& squareNum, const Value& ministerId, Reply done);
    void move(const Value& squareNum, Reply done);
    void getAncientSealSearchFieldData(Reply done, const Value& squareNum = {});    // else of the player's square
    void getSearchResult(Reply done);
    void openAwardBox(Reply done) { openChest(edition.actions.chest, edition.chestKey, std::move(done)); }
    void fightRobot(Reply done);
    void exchangeInsidePoint(Reply done) { askAndApply(edition.actions.exchange, {}, std::move(done)); }
    void getRuinBattleInfo(Reply done);

    void geRuinsLimitActiveList(Reply done) { askAndApply(edition.actions.goals, {}, std::move(done)); }
    // `done` gets the claimed steps; the caller notes the claim with `upDateAchieveStatus`.
    void getLimitActiveReward(const Value& subType, int awardIndex, Reply done);

    virtual void getRuinRewardCfg(bool setRed, Reply done) = 0;
    virtual void getAncientActiveReward(int ranking, Reply done) = 0;

    // Where the rows of a list of reports stand. A divider parts the new ones from those that were read.
    struct ReportRows {
        std::vector<int> offsets;
        std::optional<int> newCount = {};    // none without a divider, and so is
        Value firstReadId = {};
    };

protected:
    using RuinsState::RuinsState;

    void ask(int action, Value fields, Agreed agreed);    // with the `RuinsId`
    void askAndApply(int action, Value fields, Reply done);
    virtual Value idForRequest() const { return eventId(); }

    void openChest(int action, int keyItem, Reply done);
    void fightPlayer(int action, Value enemy, Reply done);
    void recover(int action, Value items, Reply done);

    // Told before the reply of a fight is taken. The points are won, or lost if below 0.
    virtual void noteScore(std::int64_t inside, std::int64_t outside) = 0;

    static constexpr int fullRow = 116, compactRow = 102;
    static ReportRows layOut(const Value& reports, int rowHeight, int firstRead);

private:
    Value target(Key name, const Value& value) const;
    void noteBlood(const Value& enemyBlood);
};
