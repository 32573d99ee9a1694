#include "modules/court/navalBattle/NavalBattleMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/quietRequest.h"

namespace {
constexpr int noticesAtOnce = 10;
constexpr int unsavedAward = 110;    // an item type
}

void NavalBattleMod::ask(int action, const Value& fields, Agreed agreed, Reply failed) {
    fields.set("ActivityId", getNavalActivityId());
    send(action, fields, std::move(agreed), std::move(failed));
}

void NavalBattleMod::askNavalBattleData(Reply done, Reply failed) {
    if (!getNavalActivityId()) return failed({});
    const auto take = [=, this](const Value& reply) {
        initData(reply);
        done(reply);
    };
    ask(13601, Value::table(), take, failed);
}

void NavalBattleMod::navalBattleFight(const Value& critIndex, const Value& rotation, Reply done) {
    ask(13602, {{"Crit", critIndex}}, [=, this](const Value& reply) {
        const Value old = getSelfScore();
        if (!reply["IsWin"]) reply.set("MyScore", old);
        reply.set("AddScore", reply["MyScore"].integer(old.integer()) - old.integer());
        reply.set("CritIndex", critIndex);
        reply.set("Rotation", rotation);
        initData(reply);
        const Value awards = reply.make("AwardList");
        awards.removeIf([](const Value& award) { return ItemMod::getItemInfoDict(award)["ItemType"] == unsavedAward; });
        itemMod().saveAwardList(awards);
        done(reply);
        eventManager().dispatchEvent("naval_activity_battle_fight", reply);
    });
}

void NavalBattleMod::getNavalBattleNoticeList(Reply done, const Value& start) {
    const Value range = start ? Value{{"Start", start}, {"Limit", noticesAtOnce}} : Value::table();
    ask(13603, range, [done](const Value& reply) {
        if (const Value notices = reply["BattleshipHistory"])
            sortBy(notices, [](const Value& notice) { return -notice["Id"].integer(); });
        done(reply);
    });
}

void NavalBattleMod::getNavalBattlePushNoticeList(Reply done) {
    askQuietly(
        life, 13604, {{"Limit", noticesAtOnce}, {"ActivityId", getNavalActivityId()}}, [done](const Value& reply) {
            if (reply) done(reply["MarqueeFlowList"]);
        });
}

void NavalBattleMod::getServerAwardInfo(Reply done) {
    ask(13610, Value::table(), [done](const Value& reply) {
        done(reply);
        eventManager().dispatchEvent("naval_award_change");
    });
}

void NavalBattleMod::getServerAward(const Value& awardId, Reply done) {
    ask(13611, {{"AwardId", awardId}}, [=, this](const Value& reply) {
        itemMod().receive(reply["Award"]);
        if (const Value dot = reply["AwardRedDot"]) activity.set("AwardRedDot", dot);
        done(reply);
        eventManager().dispatchEvent("naval_award_change");
    });
}
