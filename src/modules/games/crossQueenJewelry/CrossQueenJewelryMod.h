// The jewellery game across servers. Login and sync tell its dates and its theme; replies are merged into its records.
#pragma once
#include "modules/games/crossQueenJewelry/PillExchange.h"
#include "modules/games/queenJewelry/Jewellery.h"
#include "modules/timed/phases.h"

class CrossQueenJewelryMod final : public Jewellery {
public:
    CrossQueenJewelryMod();
    static constexpr int activityType = 2012;
    PillExchange pills{*this};

    void syncQueenData(const Value& block);    // an empty one ends the event
    void updateActiveCfg(const Value& changes);
    void updateRoleRecord(const Value& changes) { changeRoleRecord().merge(changes); }
    Value claims() const override { return getActivityCfg(); }

    Value props() const override { return themedProps; }
    std::string getThemeId() const;       // "_" and the id; empty without a theme
    std::int64_t getLeagueNum() const;    // how often the top prop was made in this game

    Phase getCrossQueenJewlryBtnStage() const { return buttonPhase(times, hours()); }
    bool checkActivityExist() const { return !isIn(buttonStage::over); }
    bool getShowMainScenePopups() const;

    // What the screens note until the next login.
    void setLocalChooseFlag(Key name, const Value& flag) { getLocalData().set(name, flag); }
    Value getLocalChooseFlag(Key name) const { return getLocalData()[name]; }

    // Red dots. The kinds are "gem", "enter", "rank", "active", "secondSeason" and "crossSet".
    bool getCrossQueenRedStatus(std::string_view kind) const;
    bool getEnterCenterRed() const;
    bool getVitRed() const;
    bool getCrossSetRedStatus() const { return hub->isRed || getEnterCenterRed(); }
    void localUpdateCrossSetRed();
    void setSeasonSecondRedStatus(bool isRed) { setLocalChooseFlag("_secondSeasonRed", isRed); }

    void onSceneData(const Value& reply) override;
    void onRanking(int kind) override;
    void onTopPropCount(const Value& count) const override;

private:
    struct Hub {
        bool isRed = false;
    };

    void init() override;
    void initData();
    void forgetEvent() override;
    void takeRecords(const Value& reply) override;
    Value ownHours() const override { return getActivityCfg()["TimeRange"]; }
    void setQueenJewelryPropcfg();
    bool isIn(buttonStage::Type stage) const { return getCrossQueenJewlryBtnStage().stage == stage; }

    Value times;    // start, end and end of the awards: they move with a sync only
    std::int64_t theme = 0;
    Value themedProps;
    KeptForRole<Hub> hub;
};

inline CrossQueenJewelryMod& crossQueenJewelryMod() { return module<CrossQueenJewelryMod>(); }
