// The naval battle: an event in which the player sinks enemy ships level by level, and the whole server hears who won
// what.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/timed/EventModule.h"

#include <string>
#include <vector>

class NavalBattleMod : public EventModule {
public:
    // The event
    Value eventId() const override { return activity["ActivityId"]; }
    Value getNavalActivityId() const { return eventId(); }
    Value getActivityStartTime() const { return activity["StartTime"]; }
    Value getActivityEndTime() const { return activity["EndTime"]; }
    Value getAwardEndTime() const { return activity["AwardEndTime"]; }
    struct Status {
        int phase;    // a NAVAL_BATTLE_STATUS
        Value end;    // when it does, none without an event
    };
    Status getNavalBattleStatus() const;
    void updateActivity(const Value& record);    // its `BattleshipActivity`

    // Awards that wait
    bool getServerAwardGetFlag() const { return bool(activity["AwardRedDot"][badge]); }
    bool getRankAwardGetFlag() const { return bool(activity["RankRedDot"][badge]); }
    void changeServerAwardFlag(const Value& activityId);    // the rank award of that event was claimed

    // The battle as the server last told it, until `clean`
    void initData(const Value& reply);
    void clean();    // what is still under way is not kept, either
    Value getSelfScore() const { return kept->battle["MyScore"]; }
    Value getTopNickName() const { return kept->battle["TopNickName"]; }
    Value getActivityPlayerNum() const { return kept->battle["BattleshipActivityNum"]; }
    Value getNavalBattleyInfo() const { return kept->battle["BattleshipData"]; }
    Value getNavalBattleyAwardData() const { return kept->battle["BattleshipActivityData"]; }
    Value getEnemyShipCfg() const { return kept->battle["BattleshipLevelCfg"]; }
    Value getBoardNoticeHistory() const { return kept->battle["BattleshipHistory"]; }
    std::string getLostPlayerName() const;    // one of those who lost to the ship, drawn at random

    // Requests. The callbacks run only when the server agreed.
    void askNavalBattleData(Reply done = {}, Reply failed = {});
    void navalBattleFight(const Value& critIndex, const Value& rotation, Reply done = {});
    void getNavalBattleNoticeList(Reply done, const Value& start = {});
    void getNavalBattlePushNoticeList(Reply done);    // gets the list of the ticker
    void getServerAwardInfo(Reply done = {});
    void getServerAward(const Value& awardId, Reply done = {});

    struct Notice {
        std::vector<std::string> pieces;
        std::vector<int> awardPositions;    // of the pieces that name awards, from 1
    };
    static Notice getNoticeContent(const Value& notice);

private:
    static constexpr int badge = 2;
    struct Kept {
        Value battle;
    };

    void init() override;
    void forgetEvent() override { clean(); }
    Reply keepingBattle() {
        return visit.whileAlive([this](const Value& reply) { initData(reply); });
    }

    Value activity = Value::table();
    KeptForRole<Kept> kept;
    Life visit;    // ends with `clean`
    Listener onActivity{[this](const Value& record) { updateActivity(record); }};
};

inline NavalBattleMod& navalBattleMod() { return module<NavalBattleMod>(); }
