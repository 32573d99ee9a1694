/*
 * Sends the event's requests and passes on the replies. Those for the battle and for a shot also
 * go through `keepingBattle`, so that one which comes after `clean` is not kept, while the notice
 * lists go to the caller alone. Both server award requests end with `naval_award_change`, after
 * the caller has been served.
 */
#include "modules/court/navalBattle/NavalBattleMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/quietEvents.h"
#include "tools/lists.h"

namespace {
constexpr int noticesAtOnce = 10;

Value savedAwards(const Value& reply) {
    constexpr int unsavedType = 110;
    return filter(reply["AwardList"],
        [](const Value& award) { return ItemMod::getItemInfoDict(award)["ItemType"] != unsavedType; });
}

const AwardFields ofShots({13602}, savedAwards);
}

void NavalBattleMod::askNavalBattleData(Reply done, Reply failed) {
    // Without an event nothing is sent, and the caller hears of it at once through `failed`.
    if (!getNavalActivityId()) return failed({});
    const auto take = [=, keep = keepingBattle()](const Value& reply) {
        keep(reply);
        done(reply);
    };
    send(13601, Value::table(), take, failed);
}

void NavalBattleMod::navalBattleFight(const Value& critIndex, const Value& rotation, Reply done) {
    send(13602, {{"Crit", critIndex}}, [=, this, keep = keepingBattle()](const Value& reply) {
        // Read before `keep`, which writes the reply's score over it.
        const Value old = getSelfScore();
        // A shot that did not win leaves the score as it was, so `AddScore` becomes 0; a win that
        // takes 120 to 150 gives 30.
        if (!reply["IsWin"]) reply.set("MyScore", old);
        reply.set("AddScore", reply["MyScore"].integer(old.integer()) - old.integer());
        reply.set("CritIndex", critIndex);
        reply.set("Rotation", rotation);
        keep(reply);
        // Filtered in the reply itself, so the caller and the listeners get the same list that is
        // saved.
        reply.set("AwardList", savedAwards(reply));
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply);
        eventManager().dispatchEvent("naval_activity_battle_fight", reply);
    });
}

void NavalBattleMod::getNavalBattleNoticeList(Reply done, const Value& start) {
    const Value range = start ? Value{{"Start", start}, {"Limit", noticesAtOnce}} : Value::table();
    send(13603, range, [done](const Value& reply) {
        // The negated id puts the highest first, in the very list that `done` receives.
        if (const Value notices = reply["BattleshipHistory"])
            sortBy(notices, [](const Value& notice) { return -notice["Id"].integer(); });
        done(reply);
    });
}

void NavalBattleMod::getNavalBattlePushNoticeList(Reply done) {
    askQuietly(*this, life, 13604, {{"Limit", noticesAtOnce}}, [done](const Value& reply) {
        if (reply) done(reply["MarqueeFlowList"]);
    });
}

void NavalBattleMod::getServerAwardInfo(Reply done) {
    send(13610, Value::table(), [done](const Value& reply) {
        done(reply);
        eventManager().dispatchEvent("naval_award_change");
    });
}

void NavalBattleMod::getServerAward(const Value& awardId, Reply done) {
    send(13611, {{"AwardId", awardId}}, [=, this](const Value& reply) {
        itemMod().receive(reply["Award"]);
        // Only this part of the event record is replaced; the rank badge beside it stays.
        if (const Value dot = reply["AwardRedDot"]) activity.set("AwardRedDot", dot);
        done(reply);
        eventManager().dispatchEvent("naval_award_change");
    });
}
