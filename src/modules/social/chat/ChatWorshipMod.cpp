/*
 * Finds the cross-server events whose winners can be honoured now, and sends the worship, like and
 * run ranking requests of the chat. The configured conditions are matched against a fixed table of
 * events, and judgeWorship picks an activity id from each event's data. That list is both what the
 * server is asked about and what the caller gets back beside the reply. Nothing is kept here
 * between calls.
 */
#include "modules/social/chat/ChatWorshipMod.h"

#include "enum/ACTIVITY_TYPE.h"
#include "modules/activities/common/ActivityStageMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossChess/CrossChessMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/island/IslandMod.h"
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/quietRequest.h"
#include "modules/session/data/DataMod.h"

namespace {
struct Worshipped {
    int type;
    const char* block;    // of the login
    // A plain function pointer, so the table can be constexpr; the module behind it is asked only
    // when the login block is empty.
    Value (*record)();    // for an event that began later
};

constexpr Worshipped events[] = {
    {ACTIVITY_TYPE::CROSS_MATCH_THREE, "CrossClearanceActivity", [] { return crossMatchThreeMod().getActivityData(); }},
    {ACTIVITY_TYPE::CROSS_CELADON, "CrossCeladonActivity", [] { return crossCeladonMod().getCrossCeladonData(); }},
    {ACTIVITY_TYPE::CROSS_TOWER, "CrossTowerActivity", [] { return crossTowerMod().getCrossTowerData(); }},
    {ACTIVITY_TYPE::SIEGE_LORD, "CrossSiegelordActivity", [] { return crossSiegeLordMod().getActivityData(); }},
    {ACTIVITY_TYPE::ISLAND, "CrossIslandActivity", [] { return islandMod().getIslandActivityData(); }},
    {ACTIVITY_TYPE::CROSS_CHESS, "CrossChessActivity", [] { return crossChessMod().getTbCrossChessActivity(); }},
    {ACTIVITY_TYPE::CROSS_PATROL, "CrossPatrolActivity", [] { return crossPatrolMod().getActivityData(); }},
};
}

Value ChatWorshipMod::getChatWorshipRequestData() const {
    const Value entries = Value::table();
    for (const Value& row : dataMod().getTcData("TcFinalCondition").items())
        for (const auto& [type, block, record] : events) {
            if (row["ActivityType"] != type) continue;
            const Value atLogin = dataMod().getRoleData(block);
            // The login block wins if it has any content. An event for which judgeWorship gives no
            // id is left out.
            if (const Value id = activityStageMod().judgeWorship(atLogin.size() > 0 ? atLogin : record()))
                entries.push(Value::list({id, type}));
        }
    return entries;
}

// `done` does not run in two cases: no event qualifies, so nothing is sent, or the quiet request
// comes back without a reply.
void ChatWorshipMod::requestWorshipList(Callback<Value, Value> done) {
    const Value entries = getChatWorshipRequestData();
    if (entries.size() == 0) return;
    askQuietly(life, 13550, {{"ActivityList", entries.json()}}, [=](const Value& reply) {
        if (reply) done(reply, entries);
    });
}

// On agreement `done` runs before the awards are saved; on a refusal only the awards are saved and
// `done` is not called.
void ChatWorshipMod::requestChatWorship(const Value& activityId, const Value& activityType, Reply done) {
    // A refusal may bring some, too.
    const auto takeAwards = [](const Value& reply) { itemMod().saveAwardList(reply["AwardList"]); };
    const auto agreed = [=](const Value& reply) {
        done(reply);
        takeAwards(reply);
    };
    send(13551, {{"ActivityId", activityId}, {"ActivityType", activityType}}, agreed, takeAwards);
}

void ChatWorshipMod::requestChatLike(const Value& activityId, const Value& activityType, Reply done) {
    send(13552, {{"ActivityId", activityId}, {"ActivityType", activityType}}, std::move(done));
}

void ChatWorshipMod::getRunRankList(Reply done) {
    askQuietly(life, 11806, Value::table(), [done](const Value& reply) {
        if (reply) done(reply);
    });
}
