// The rankings that leaderboards show, and the worship of those who lead them. A ranking is asked for again after a
// minute. Where no other way is named, the callback gets the reply if the server agreed.
#pragma once
#include "enum/LEARDERBOARD_TYPE.h"
#include "modules/Module.h"

#include <array>

class LeaderBoardMod : public Module {
public:
    // "leaderBoard" brings the ranking, at once if there is a fresh one. That of an activity is always asked for.
    void getLeaderData(LEARDERBOARD_TYPE::Type kind, const Value& activityId = {});

    // The last rankings, and the device's times at which they came: both by kind, or by the activity's id
    Value getLeaderList() const { return login.lists; }
    void setLeaderList(const Value& key, const Value& ranking) { put(login.lists, key, ranking); }
    Value getUpdateTime() const { return login.times; }
    void setUpdateTime(const Value& key, const Value& time) { put(login.times, key, time); }

    // Boards that ask with a record of their own, by its `Type`
    void askLeaderData(int action, const Value& request, Reply done);
    Value getTestData(const Value& type) const { return login.asked[type]; }    // with the device's `time`
    static bool checkUpdateTime(std::int64_t time);    // whether what came at that time is too old

    // What can be worshipped, as the server tells it
    enum Worship { comprehensive = 1, dungeon, concubineIntimacy };
    void initLeaderRed(const Value& worshipable);
    void setLeaderRed(Worship board, const Value& mark) { login.worshipable[board - 1] = mark; }
    Value getLeaderRed(Worship board) const { return login.worshipable[board - 1]; }

    // Rankings across servers
    void askServersLeaderData(Reply done);
    void askSeasonLeaderData(const Value& seasonId, Reply done);
    void askArtifactLeaderData(const Value& serverId, int start, int end, Reply done, bool quiet = false);
    void askTradeLeaderData(const Value& serverId, int start, int end, Reply done);

    // The reply tells the gold that the player received as `addGolds`.
    void worshipaLeaderBoard(const Value& type, const Value& isCross, Reply done);
    void worshipSeasonLeaderBoard(const Value& seasonId, const Value& serverId, Reply done);
    void worshipArtifactLeader(Reply done);
    void worshipTradeLeader(Reply done);

    // A stronghold by its number across all cities: "2.Canton(3)"
    std::string getCityInfo(int stronghold) const;

private:
    // What begins anew with every login.
    struct Login {
        Value lists = Value::table(), times = Value::table(), asked = Value::table();
        std::array<Value, 3> worshipable;
    };

    void init() override { login = {}; }
    static void put(const Value& store, const Value& key, const Value& value);
    void keep(const Value& ranking, const Value& key);
    Value freshRanking(LEARDERBOARD_TYPE::Type kind) const;
    void updateLeaderLists(LEARDERBOARD_TYPE::Type kind, const Value& activityId);
    void worship(int action, const Value& request, const Reply& done);

    Login login;
};

inline LeaderBoardMod& leaderBoardMod() { return module<LeaderBoardMod>(); }
