/*
 * Requests that spend items, points or gold on a minister, and what happens with their answers.
 * Each handler first writes the reply into the minister's record and, where they change, the item
 * count or the gold, then sends events so that listeners find the new state, and calls the
 * caller's callback last. The two that use up items, ministerLargess and ministerTrainByAptitude,
 * go through sendChecked, because their answer can be a question instead of a result. Going on
 * from such a question repeats the whole method with the flags that insisting sets. The others use
 * send directly.
 */
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/crossTalentPower/TalentConflict.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/replies.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/session/music/MusicMod.h"
#include "value/lists.h"

namespace {
// How many single fruits one of a larger kind stands for.
int fruitsIn(const Value& fruitId) {
    // Kinds not named here count as 1, so using 2 of kind 115 makes 30 single fruits and 2 of kind
    // 7 just 2.
    switch (fruitId.integer()) {
    case 33: return 40;
    case 115: return 15;
    }
    return 1;
}

// Types are pushed in order from 1, so a position in the result is also the aptitude's type.
Value aptitudes(const Value& ministerId) {
    Value totals = Value::table();
    for (int type = 1; type <= 4; ++type)
        totals.push(ministerAttributeMod().getMinisterAptitudeWithType(ministerId, type));
    return totals;
}

void tell(const Value& reply, std::initializer_list<const char*> events) {
    for (const char* event : events) eventManager().dispatchEvent(event, reply);
}

// Works on its own copy, so the first attempt's values stay as they were. Scene 0 also switches
// off the screen's own question in askedFor: if the repeated request is asked back again,
// isTalentConflict handles it and done is not called with an unfinished reply.
MinisterGrowthMod::Use insisting(MinisterGrowthMod::Use use) {
    use.scene = 0;
    use.paragonCheck = 2;
    return use;
}
}

// The question is tested before Stat. When isAskedBack returns true, neither agreed nor notHeld
// runs and no message appears, since the question has already been dealt with.
void MinisterGrowthMod::sendChecked(
    int action, const Value& fields, Question isAskedBack, Reply agreed, Callback<> notHeld) {
    constexpr int eventIsOver = 2;
    netProtocol().action(action, fields, life.whileAlive([=](const Value& reply) {
        if (isAskedBack(reply)) return;
        if (reply["Stat"] == 0) return agreed(reply);
        // This Stat calls notHeld and still shows the message; other failures show just the
        // message.
        if (reply["Stat"] == eventIsOver) notHeld();
        toast(reply["Info"].text());
    }));
}

MinisterGrowthMod::Question MinisterGrowthMod::askedFor(const Use& item, Reply done, std::function<void()> goOn) {
    // The id and the scene test are copied into the closure, which runs after this call has
    // returned and must not refer to item.
    return [=, id = item.ministerId, goOn = life.whileAlive(goOn), screenAsks = item.scene == 1](const Value& reply) {
        // With scene 1 and code 2 the caller's screen asks the player itself: done gets the raw
        // reply, and true stops sendChecked before anything is written to the record. In other
        // cases isTalentConflict decides, holding goOn to repeat the request.
        if (!screenAsks || reply["ParagonErrorCode"] != 2) return isTalentConflict(reply, {id, goOn});
        done(reply);
        return true;
    };
}

MinisterGrowthMod::Question MinisterGrowthMod::askedFor(const Value& ministerId, std::function<void()> goOn) {
    return [=, goOn = life.whileAlive(goOn)](const Value& reply) {
        // A reply without ParagonErrorCode is no question, and isTalentConflict is then not called
        // at all.
        return reply["ParagonErrorCode"] && isTalentConflict(reply, {ministerId, goOn, strengtheningItem()});
    };
}

void MinisterGrowthMod::ministerLargess(const Use& treasure, Reply done, Callback<> notHeld) {
    const Value id = treasure.ministerId, book = treasure.itemId;
    if (ministerMod().checkMinisterInFight(id))
        return toast(cfgManager().contents("DRILL")["ANOUNCE_ARREST_TIPS"][10].text());
    const std::int64_t held = itemMod().getItemNum(ITEMTYPE::TREASURE_ITEM, book);
    // The test for 0 is not covered by the second one: with nothing held and a count of 0, 0 < 0
    // would let the request through.
    if (held == 0 || held < treasure.count) return toast("TIPS", "GOODS_LACK");
    const auto given = [=](const Value& reply) {
        const Value minister = recordOf(id);
        ministerAttributeMod().updateMinisterAttribute(minister, reply["Attribute"], false, treasure.showGain);
        take(minister, reply, {{"Treasure", "TreasureList"}, {"FightPower"}});
        itemMod().updateItemNum(ITEMTYPE::TREASURE_ITEM, book, reply["RemainItemCount"]);
        // The reply takes the number given before the event goes out, so listeners and done can
        // both read it.
        reply.set("LargessNum", treasure.count);
        tell(reply, {"minister_largess"});
        done(reply);
    };
    // Going on calls ministerLargess again from the top, so the fight and the stock are checked
    // once more before the second request.
    sendChecked(11006,
        {{"MinisterId", id}, {"TreasureId", book}, {"Num", treasure.count}, {"Scene", treasure.scene},
            {"ParagonCheck", treasure.paragonCheck}},
        askedFor(treasure, done, [=, this] { ministerLargess(insisting(treasure), done); }), given, notHeld);
}

// Unlike ministerLargess, this sends without looking at the stock first; the answer alone decides.
void MinisterGrowthMod::ministerTrainByAptitude(const Use& fruit, Reply done, Callback<> notHeld) {
    const Value id = fruit.ministerId, fruitId = fruit.itemId;
    const auto eaten = [=](const Value& reply) {
        const Value minister = recordOf(id);
        if (fruit.monthlyPrivilege == 1)
            adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["MONTHLY_PASS_PRIVILEGE_MINSTER"]);
        ministerAttributeMod().updateMinisterAttribute(minister, reply["Attribute"], false, fruit.showGain);
        // Must come before take, which brings in the new Aptitude: the old values are gone
        // afterwards. For 3 fruits of kind 33 UseNum is 3 and UseCount 120.
        reply.merge({{"oldTotalAptitude", aptitudes(id)}, {"saveLastAptitude", minister["Aptitude"]},
            {"MinisterId", id}, {"UseNum", fruit.count}, {"UseCount", fruit.count * fruitsIn(fruitId)}});
        take(minister, reply, {{"FightPower"}, {"Aptitude"}});
        itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, fruitId, reply["RemainCount"]);
        tell(reply, {"role_update_aptitude_fruit", "minister_use_aptitude_event_2", "minister_update_fruit_animation",
                        "minister_aptitudeOrAttribute"});
        // Listeners of item_use get a small table with the item's type and id, not the reply.
        tell({{"ItemType", ITEMTYPE::SPECIAL_ITEM}, {"ItemId", fruitId}}, {"item_use"});
        musicMod().play("other", 2);
        done(reply);
    };
    sendChecked(11008,
        {{"MinisterId", id}, {"UseNum", fruit.count}, {"FruitType", fruitId}, {"Scene", fruit.scene},
            {"ParagonCheck", fruit.paragonCheck}, {"MonthlyPrivilege", fruit.monthlyPrivilege}},
        askedFor(fruit, done, [=, this] { ministerTrainByAptitude(insisting(fruit), done); }), eaten, notHeld);
}

void MinisterGrowthMod::ministerBreak(const Value& ministerId, int attributeIndex, Callback<> done) {
    send(11007, {{"MinisterId", ministerId}, {"AttrIndex", attributeIndex}}, [=](const Value& reply) {
        const Value minister = recordOf(ministerId);
        ministerAttributeMod().updateMinisterAttribute(minister, reply["Attribute"]);
        take(minister, reply,
            {{"FightPower"}, {"Aptitude"}, {"GrowFailTime", "FailTime"}, {"GrowSuccessTime", "SuccessTime"},
                {"GrowPoint"}});
        // Success and failure differ here just in the number played. The record is updated and the
        // events below are sent either way, so listeners have to read IsSuccess.
        playAcademy(reply["IsSuccess"] == 0 ? 5 : 4);
        // The request counts attributes from 0 and the events count from 1: index 0 is sent as 0
        // and announced as 1.
        reply.merge({{"MinisterId", ministerId}, {"AttrIndex", attributeIndex + 1}});
        tell(reply, {"minister_use_aptitude_event_2", "minister_use_aptitude_event_3"});
        eventManager().dispatchEvent("event_minister_show_group_2", ministerId);
        tell(reply, {"minister_aptitudeOrAttribute", "minister_break", "event_minister_break_success"});
        done();
    });
}

void MinisterGrowthMod::ministerBuyAptitude(const Value& ministerId, Reply done) {
    send(buyAptitude, {{"MinisterId", ministerId}}, [=](const Value& reply) {
        take(recordOf(ministerId), reply, {{"AptitudePoint"}});
        // The gold is set to the balance in the reply, not reduced by a price worked out here.
        roleMod().updateResource("Golds", reply["GameGold"]);
        reply.set("MinisterId", ministerId);
        tell(reply, {"minister_peacock_event"});
        done(reply);
    });
}

void MinisterGrowthMod::ministerAllotAptitude(const Value& ministerId, const Value& allotment, Reply done) {
    send(11011, {{"MinisterId", ministerId}, {"AllotList", allotment}}, [=](const Value& reply) {
        const Value minister = recordOf(ministerId);
        take(minister, reply, {{"AptitudePoint"}, {"Aptitude"}, {"FightPower"}});
        // The national power counts this from the next login on.
        if (const Value attributes = reply["Attribute"]) ministerAttributeMod().replaceQuietly(minister, attributes);
        // Sent after the attributes are replaced, if the reply has any, so that listeners don't
        // read the old ones.
        tell(reply, {"minister_rankUp"});
        done(reply);
    });
}

void MinisterGrowthMod::ministerSkillUp(const Value& ministerId, int index, Reply done) {
    send(11013, {{"MinisterId", ministerId}, {"Index", index}}, [=](const Value& reply) {
        take(recordOf(ministerId), reply, {{"DrillSkill"}, {"SkillPoint"}});
        eventManager().dispatchEvent("event_skill", Value::list({ministerId, true}));
        playAcademy(6);
        eventManager().dispatchEvent("event_minister_show_group_2", ministerId);
        // Here minister_break carries nothing but the id, while ministerBreak sends its whole
        // reply with AttrIndex, so a listener can't count on the other fields.
        tell({{"MinisterId", ministerId}}, {"minister_break"});
        done(reply);
    });
}
