/*
 * Sends the requests of the hunt and stores what the replies bring before the caller hears of it.
 * Most requests go through `hunt`, which merges `RoleHunt` first, so that callbacks and listeners
 * already find the new state in HuntMod. The full hunt data takes its own path through
 * `takeHuntData`, because there a refusal or a missing answer has to reach the caller. Awards go
 * to the item module, what ministers learn goes to the minister module.
 */
#include "modules/court/hunt/HuntRequestMod.h"

#include "engine/display/Errand.h"
#include "enum/ITEMTYPE.h"
#include "modules/court/hunt/HuntMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/quietRequest.h"
#include "ui/GameUi.h"
#include "ui/RoleUi.h"

namespace {
constexpr int huntDataAction = 14101, recoveryItem = 9;

void saveAwards(const Value& reply) { itemMod().saveAwardList(reply["AwardList"]); }
}

// What `take` writes into the reply is seen by `done` and by the event's listeners too. Only the
// pointer `event` is captured, so it must outlive the request, as a string literal does.
void HuntRequestMod::hunt(int action, const Value& fields, Reply take, Reply done, const char* event) {
    send(action, fields, [=](const Value& reply) {
        huntMod().updateRoleHunt(reply["RoleHunt"]);
        take(reply);
        done(reply);
        if (event) eventManager().dispatchEvent(event, reply);
    });
}

// A `Stat` other than 0 leaves the kept hunt untouched and hands `Info` to `failed`; without any
// answer `failed` gets an empty value. Both callbacks are bound to `life` and do not run after its
// end. A late reply is not stored, but `done` still gets it.
void HuntRequestMod::takeHuntData(const Value& fields, const Reply& done, const Callback<Value>& failed) {
    const auto answered = [=](const Value& reply) {
        if (reply["Stat"] != 0) return failed(reply["Info"]);
        if (!Errand::isLate()) huntMod().initData(reply);    // else the screen that forgets it has gone already
        done(reply);
    };
    netProtocol().action(huntDataAction, fields, life.whileAlive(answered), life.whileAlive([failed] { failed({}); }));
}

void HuntRequestMod::askHuntData(Reply done, Callback<Value> failed) {
    const auto tell = [](const Value& refusal) {
        // The reason is empty when no answer came, and then there is nothing to show.
        if (refusal) toast(refusal.text());
    };
    takeHuntData(Value::table(), done, failed ? failed : tell);
}

void HuntRequestMod::askHuntDataQuietly(Reply done) { takeHuntData({{"notLoading", true}}, done, {}); }

void HuntRequestMod::enterHunt(Reply done) {
    // The type is fixed before sending. The reply's `RoleHunt` is merged before `take` runs and
    // may change what `getCurHuntType` says, but the screen has to get the type that was asked
    // for.
    const Value type = huntMod().getCurHuntType();
    const auto take = [type](const Value& reply) {
        huntMod().updateBoss(reply);
        reply.set("HuntType", type);
    };
    hunt(14102, {{"HuntType", type}}, take, done);
}

void HuntRequestMod::huntDiscovery(const Value& position, Reply done) {
    hunt(14103, {{"Position", position}}, saveAwards, done, "hunt_discovery");
}

void HuntRequestMod::atkHuntMonster(const Value& ministerId, Reply done) {
    const auto take = [](const Value& reply) {
        // The awards are saved before the score joins the list, so the score is not handed to the
        // item module as an item. With an `AddScore` of 30 and no awards, the list becomes that
        // single row.
        saveAwards(reply);
        // The hunt in the reply has this score already; the screen shows it among the awards.
        if (const Value score = reply["AddScore"]; score.integer() > 0)
            reply.make("AwardList").push({{"ItemType", ITEMTYPE::HUNT_SCORE}, {"ItemId", 0}, {"Count", score}});
    };
    hunt(14104, {{"MinisterId", ministerId}}, take, done, "hunt_atk_monster");
}

void HuntRequestMod::getSceneTaskAward(Reply done) {
    // The event is sent from here and not by `hunt`, which would pass the reply along to the
    // listeners.
    const auto tell = [done](const Value& reply) {
        done(reply);
        eventManager().dispatchEvent("hunt_get_scene_award");
    };
    hunt(14105, {}, saveAwards, tell);
}

void HuntRequestMod::recoverMinister(const Value& ministerId, Reply done) {
    // The item is taken from the local count only after the server agreed, one for each recovery.
    const auto take = [](const Value&) { itemMod().reuduceItemNum(ITEMTYPE::SPECIAL_ITEM, recoveryItem, 1); };
    hunt(14106, {{"MinisterId", ministerId}, {"HuntType", huntMod().getCurHuntType()}}, take, done,
        "hunt_minister_recovery");
}

void HuntRequestMod::huntTreatMinisters(Callback<Value> done) {
    // `done` is called inside `take` because it expects the list of gains and not the whole reply.
    // By then the growth points are added, so it can read the ministers' new values.
    const auto take = [done](const Value& reply) {
        const Value learnt = reply["MinisterAddGrowPoint"];
        for (Value gain : learnt.items()) ministerMod().addMinisterGrowPoint(gain["CfgId"], gain["Growth"]);
        done(learnt);
    };
    hunt(14107, {}, take, {});
}

void HuntRequestMod::exchangeItems(const Value& exchangeType, const Value& shopRow, const Value& count, Reply done) {
    const Value fields{{"ExchangeType", exchangeType}, {"ItemCfgId", shopRow["Id"]}, {"ItemType", shopRow["ItemType"]},
        {"ItemId", shopRow["ItemId"]}, {"ItemCount", count}};
    // The score that was spent is not subtracted here: the new totals are those in the reply's
    // `RoleHunt`.
    hunt(
        14108, fields, [](const Value& reply) { itemMod().receive(reply["Award"]); }, done);
}

void HuntRequestMod::getLeaderboardData(const Value& rankType, Reply done) {
    send(14109, {{"RankType", rankType}}, [done](const Value& reply, const Value& sent) {
        // The type comes from the request this reply belongs to, so replies to two overlapping
        // requests can be told apart.
        reply.set("type", sent["RankType"]);
        done(reply);
    });
}

void HuntRequestMod::getLeaderboardBossKillData(Reply done) { send(14113, {}, done); }

void HuntRequestMod::atkHuntBoss(const Value& ministerId, Reply done) {
    const auto take = [](const Value& reply) {
        huntMod().updateBoss(reply);
        saveAwards(reply);
        // A reply to an attack may lack the tips, and then the earlier ones stay.
        if (const Value tips = reply["HuntTips"]) huntMod().setHuntAwardTips(tips);
    };
    hunt(14110, {{"MinisterId", ministerId}}, take, done, "hunt_atk_boss");
}

// The page asks every few seconds: the player would be told of a refusal as often.
void HuntRequestMod::syncBossData(Reply done) {
    askQuietly(life, 14111, {{"notLoading", true}}, [done](const Value& reply) {
        // Without a usable answer the kept hunt stays as it is, and neither `done` nor the event
        // follows.
        if (!reply) return;
        huntMod().updateRoleHunt(reply["RoleHunt"]);
        huntMod().updateBoss(reply);
        // Here the tips are written unchecked, unlike after an attack: each sync replaces what was
        // known of the award.
        huntMod().setHuntAwardTips(reply["HuntTips"]);
        done(reply);
        eventManager().dispatchEvent("hunt_sync_boss_info", reply);
    });
}

void HuntRequestMod::getBossRankAward(Reply done) {
    if (huntMod().getHuntAwardTips()["Type"].integer() == 0) return done({});
    send(14112, {}, [done](const Value& reply) {
        // The level has to be read before the awards are saved, so that the level-up box gets the
        // old one. The reply is given the level as it stands afterwards.
        const std::int64_t oldLevel = roleMod().getRoleInfo("RoleLv").integer();
        saveAwards(reply);
        roleUi().createRoleLvUpBox(oldLevel, [] { eventManager().dispatchEvent("ui_hunt_close_boss"); });
        gameUi().getAwardBox(tableOr(reply["AwardList"]));
        // The tips are replaced so that an award already taken does not pass the check above a
        // second time.
        huntMod().setHuntAwardTips(reply["HuntTips"]);
        reply.set("RoleLv", roleMod().getRoleInfo("RoleLv"));
        done(reply);
    });
}
