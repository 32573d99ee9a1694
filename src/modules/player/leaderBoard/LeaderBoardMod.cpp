/*
 * Asks the server for rankings, keeps the last ones and passes them on. `getLeaderData` answers
 * through the `leaderBoard` event, either with a kept ranking or after a request whose reply
 * `keep` stores with the device's time. That time decides at a later call whether the ranking is
 * still fresh. The other requests hand their reply to a callback, and the worship requests share
 * one path that also books the gold.
 */
#include "modules/player/leaderBoard/LeaderBoardMod.h"

#include "configs/CfgManager.h"
#include "engine/DeviceClock.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"

namespace {
constexpr const char* artifacts = "cross_equipment";
constexpr const char* trade = "cross_trade_node";

int actionOf(LEARDERBOARD_TYPE::Type kind) {
    switch (kind) {
    case LEARDERBOARD_TYPE::DUNGEON: return 11310;
    case LEARDERBOARD_TYPE::ACTIVITY: return 11804;
    case LEARDERBOARD_TYPE::CORPSEKILL: return 11504;
    // These kinds share the general action below, where the `Type` in the request tells them
    // apart.
    case LEARDERBOARD_TYPE::COMPREHENSIVE:
    case LEARDERBOARD_TYPE::BATTLESCORE:
    case LEARDERBOARD_TYPE::DRILLGROUND:
    case LEARDERBOARD_TYPE::CORPSEPOINT: break;
    }
    return 11601;
}

void tell(const Value& ranking, LEARDERBOARD_TYPE::Type kind) {
    // The mark also stays on the ranking in the kept lists, where `freshRanking` reads it to see
    // which kind it was told for.
    ranking.set("typeName", kind);
    eventManager().dispatchEvent("leaderBoard", {{"data", ranking}});
}

void keepActivityRank(const Value& ranking, const Value& activityId) {
    const Value rank = ranking["Rank"];
    if (rank) activityMod().updateActivityRank(activityId, rank);
    // The rank was read before this, so the activity module never gets the text that the board
    // shows in place of 0.
    if (rank == 0) ranking.set("Rank", cfgManager().contents("ACTIVITY")["NOT_IN_RANK"]);
    if (const Value activity = activityMod().getActivityInfo(activityId).first)
        ranking.set("ActivityType", activity["ActivityType"]);
}
}

bool LeaderBoardMod::checkUpdateTime(std::int64_t time) {
    // The limit itself still counts as fresh: with 60 seconds, a ranking is too old from second 61
    // on.
    return deviceSeconds() - time > cfgManager()["envset"]["LEARDERBOARD_UPDATE_TIME"].integer();
}

void LeaderBoardMod::put(const Value& store, const Value& key, const Value& value) {
    // Without a key or a value the store stays as it was, so an entry can't be cleared by passing
    // none.
    if (key && value) store.set(key, value);
}

void LeaderBoardMod::keep(const Value& ranking, const Value& key) {
    // Ranking and time go under the same key, because `freshRanking` needs both to accept an
    // entry.
    setLeaderList(key, ranking);
    setUpdateTime(key, deviceSeconds());
}

// An activity may have the number of a kind.
Value LeaderBoardMod::freshRanking(LEARDERBOARD_TYPE::Type kind) const {
    // Lists are shared by kinds and activities. If activity 3 was stored last, a request for kind
    // 3 finds its ranking, but `typeName` holds the kind it was told for, and a different one
    // rules it out. A ranking without the mark is accepted.
    const Value ranking = login.lists[kind], time = login.times[kind], toldFor = ranking["typeName"];
    const bool isOfKind = !toldFor || toldFor == kind;
    return time && isOfKind && !checkUpdateTime(time.integer()) ? ranking : Value();
}

void LeaderBoardMod::getLeaderData(LEARDERBOARD_TYPE::Type kind, const Value& activityId) {
    // An activity skips the kept ranking. For a kind, an empty result means that there is none or
    // that it is too old or of another kind.
    const Value known = activityId ? Value() : freshRanking(kind);
    if (known) tell(known, kind);
    else updateLeaderLists(kind, activityId);
}

void LeaderBoardMod::updateLeaderLists(LEARDERBOARD_TYPE::Type kind, const Value& activityId) {
    const Value request = activityId ? Value{{"ActivityId", activityId}} : Value{{"Type", kind}};
    send(actionOf(kind), request, [=, this](const Value& reply) {
        if (activityId) {
            keepActivityRank(reply, activityId);
        } else {
            if (reply["Rank"] == 0) reply.set("Rank", "10000+");
        }
        // Stored before the event goes out, so listeners that read the lists find the new ranking
        // there.
        keep(reply, activityId ? activityId : Value(kind));
        tell(reply, kind);
    });
}

void LeaderBoardMod::askLeaderData(int action, const Value& request, Reply done) {
    send(action, request, [=, this](const Value& reply) {
        reply.set("typeName", request["Type"]);
        reply.set("time", deviceSeconds());
        // The reply is kept before `done` runs, so the callback can already read it through
        // `getTestData`.
        login.asked.set(request["Type"], reply);
        initLeaderRed(reply["Worshipable"]);
        done(reply);
    });
}

void LeaderBoardMod::initLeaderRed(const Value& worshipable) {
    // A board that the reply doesn't mention keeps its earlier mark. A mark of 0 is not none and
    // is stored.
    for (const auto& [name, board] :
        {std::pair{"comprehensive", comprehensive}, {"dungeon", dungeon}, {"concubineintimatelv", concubineIntimacy}})
        if (const Value mark = worshipable[name]; !mark.isNone()) setLeaderRed(board, mark);
}

void LeaderBoardMod::askServersLeaderData(Reply done) { send(11603, {{"Type", "Comprehensive"}}, std::move(done)); }

void LeaderBoardMod::askSeasonLeaderData(const Value& seasonId, Reply done) {
    constexpr int places = 15;
    send(11604, {{"SeasonId", seasonId}, {"Num", places}}, std::move(done));
}

void LeaderBoardMod::askArtifactLeaderData(const Value& serverId, int start, int end, Reply done, bool quiet) {
    const Value request = {{"ServerId", serverId}, {"Start", start}, {"End", end}, {"RankType", artifacts}};
    if (!quiet) return send(11606, request, std::move(done));
    // The quiet way does without `send`: a reply whose `Stat` isn't 0 is dropped here without a
    // word to the caller, and `life` keeps the callback from running after the module is gone.
    netProtocol().action(11606, request, life.whileAlive([done = std::move(done)](const Value& reply) {
        if (reply["Stat"] == 0) done(reply);
    }));
}

void LeaderBoardMod::askTradeLeaderData(const Value& serverId, int start, int end, Reply done) {
    send(11606, {{"ServerId", serverId}, {"Start", start}, {"End", end}, {"RankType", trade}}, std::move(done));
}

void LeaderBoardMod::worship(int action, const Value& request, const Reply& done) {
    send(action, request, [done](const Value& reply) {
        // The reply brings the new total, so the gain has to be worked out before the total is
        // booked. With 500 held and 620 in the reply, `addGolds` is 120. A reply without `Golds`
        // leaves the total alone and gives 0.
        const std::int64_t held = roleMod().getResource("Golds"), golds = reply["Golds"].integer(held);
        reply.set("addGolds", golds - held);
        roleMod().updateResource("Golds", golds);
        done(reply);
    });
}

void LeaderBoardMod::worshipaLeaderBoard(const Value& type, const Value& isCross, Reply done) {
    worship(11602, {{"Type", type}, {"IsCross", isCross}}, done);
}

void LeaderBoardMod::worshipSeasonLeaderBoard(const Value& seasonId, const Value& serverId, Reply done) {
    worship(11605, {{"SeasonId", seasonId}, {"ServerId", serverId}}, done);
}

// Artifacts and trade share action 11607; only `RankType` tells the server which leader is meant.
void LeaderBoardMod::worshipArtifactLeader(Reply done) { worship(11607, {{"RankType", artifacts}}, done); }

void LeaderBoardMod::worshipTradeLeader(Reply done) { worship(11607, {{"RankType", trade}}, done); }

std::string LeaderBoardMod::getCityInfo(int stronghold) const {
    std::map<std::int64_t, int> lastOf;    // by city
    int number = 0;
    // Strongholds are numbered by their row, so the rows of a city must stand together. With four
    // rows for city 1 and five for city 2, `lastOf` holds 4 and 9.
    for (Value row : dataMod().getTcData("TcTradeStronghold").items()) lastOf[row["CityId"].integer()] = ++number;
    // The first city whose last number reaches the stronghold is the one. In that example, 7 is
    // beyond 4 but within 9, so it is in city 2 as number 7 - 4 = 3. City ids must run from 1
    // without a gap, since the walk ends at the first one missing. A number past the last city
    // gives an empty text.
    for (int city = 1, before = 0; lastOf.contains(city); before = lastOf[city++])
        if (lastOf[city] >= stronghold)
            return std::to_string(city) + "." + dataMod().getTcData("TcTradeCity")[city]["CityName"].text() + "(" +
                   std::to_string(stronghold - before) + ")";
    return {};
}
