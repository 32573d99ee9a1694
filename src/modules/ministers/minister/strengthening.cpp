/*
 * Sends the requests for strengthening a minister, activating a talent and breaking through, and
 * writes their replies into the records. In each case the records are updated before the callback
 * and the events, so listeners read the new state. Strengthening and breaking through also hand
 * over a way to repeat the request with a `ParagonCheck` of 2.
 */
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/replies.h"
#include "modules/player/item/ItemMod.h"

void MinisterGrowthMod::strengthenMinister(const Strengthening& step, Reply done) {
    // The reply arrives after this call has returned, so the callbacks keep copies of the id and
    // the step, not references.
    const Value id = step.ministerId;
    const auto strengthened = [=, this](const Value& reply) {
        takeUsed(reply["RemainItemList"]);
        const Value groupId = ministerCfgMod().getTcMinisterGroup(id)["GroupId"],
                    level = reply["StrengthenLv"][id.text()];
        // The level is looked up under this minister's id. Without it, or without a group, the
        // stored level stays as it was.
        if (groupId && level) ministerMod().nStrengthenMinister(id, groupId, level);
        done(reply);
        eventManager().dispatchEvent("minister_strengthen_success", reply);
        eventManager().dispatchEvent("event_minister_show_group_2", id);
        performWithDelay(1, [reply] { eventManager().dispatchEvent("minister_use_aptitude_event_2", reply); });
    };
    // The repeated request keeps the replacement and the callback, but its scene is 0.
    const auto insist = [=, this] { strengthenMinister({id, step.replacement, 0, 2}, done); };
    sendChecked(11015,
        {{"MinisterId", id}, {"ReplaceItemType", step.replacement[1]}, {"ReplaceItemId", step.replacement[2]},
            {"Scene", step.scene}, {"ParagonCheck", step.paragonCheck}},
        askedFor(id, insist), strengthened);
}

void MinisterGrowthMod::activateMinisterTalent(const Value& ministerId, const Value& talentType, Reply done) {
    send(11022, {{"MinisterId", ministerId}, {"TalentType", talentType}}, [=](const Value& reply) {
        // Talents belong to the group, not to the minister's own record.
        take(ministerMod().makeGroupOf(ministerId), reply, {{"Talent"}});
        // Either award can be absent, and then nothing is saved for it.
        for (const char* award : {"Award", "SmallHeadAward"})
            if (reply[award]) itemMod().saveAward(ItemMod::getItemInfoDict(reply[award]));
        eventManager().dispatchEvent("minister_activate_talent", ministerId);
        eventManager().dispatchEvent("event_minister_show_group_2", ministerId);
        done(reply);
    });
}

void MinisterGrowthMod::ministerBreakThrough(const Value& ministerId, Reply done, int paragonCheck) {
    const auto brokenThrough = [=](const Value& reply) {
        ministerMod().updateMinisterPowerWithList(reply);
        ministerAttributeMod().updateMinisterAttribute(recordOf(ministerId), reply["Attribute"], true);
        // Unlike takeUsed, this sets the counts without sending an "item_use" event for the items.
        itemMod().takeLeft(reply["RemainItemList"]);
        // Stored by id as text in the group's record, where getMinisterBreakThrough reads it.
        if (const Value level = reply["BreakThroughLv"])
            ministerMod().makeGroupOf(ministerId).make("BreakThroughLv").set(ministerId.text(), level);
        reply.merge({{"MinisterId", ministerId}, {"ShowBottom", true}, {"Status2", true}, {"DontCal", true}});
        done(reply);
    };
    sendChecked(11023, {{"MinisterId", ministerId}, {"ParagonCheck", paragonCheck}},
        askedFor(ministerId, [=, this] { ministerBreakThrough(ministerId, done, 2); }), brokenThrough);
}
