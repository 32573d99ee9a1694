/*
 * Sends gifts, skill upgrades, changes of sex and unlocks, and applies the replies. Where a reply
 * alters a consort, her record is written before the event goes out, and `done` runs after the
 * event, so listeners and callers both find the new state. Gifts are first checked against the
 * items held, and a lack ends the matter without a request.
 */
#include "modules/family/harem/HaremActionMod.h"

#include "configs/CfgManager.h"
#include "enum/GIVING_GIFTS_TB_TASK_ID.h"
#include "enum/ITEMTYPE.h"
#include "modules/Module.h"
#include "modules/family/harem/AttributeGains.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/harem/replies.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"

namespace {
void tellLack(const Value& itemId) {
    const std::string name = itemMod().getItemName(ITEMTYPE::PRINCESS_ITEM, itemId);
    Module::toast("TRAVEL", "NO_ENOUGH", {{"#{txt}#", name}});
    givingGiftsMod().checkPlayerActionCondition(
        GIVING_GIFTS_TB_TASK_ID::USE_INTIMATE_ITEMS_LACK, Value::list({roleMod().getRoleInfo("RoleLv")}));
}
}

// For a consort who is not in the roster this gives a table of its own, so a handler can write
// into it without effect on the roster.
Value consortOf(const Value& concubineId) { return tableOr(haremMod().getConcubineInfo(concubineId)); }

void HaremActionMod::init() {
    session.renew();
    blessingsDue = 0;
    hear("concubine_move_out_over", onMovedOut);
}

void HaremActionMod::askHaremData(Reply done) {
    send(13101, {}, [=](const Value& reply) {
        // Costume marks worked out earlier are dropped and computed again when next asked for. The
        // recover-ten choice goes back to false with them.
        haremMod().forgetMarks();
        done(reply);
    });
}

void HaremActionMod::largessConcubine(
    const Value& concubineId, const Value& itemId, std::int64_t count, Reply done, int monthlyPrivilege) {
    const std::int64_t held = itemMod().getItemNum(ITEMTYPE::PRINCESS_ITEM, itemId);
    // Holding 3 and giving 5 is refused, and so is any count when none are held.
    if (held == 0 || held < count) return tellLack(itemId);
    const auto given = [=](const Value& reply) {
        if (monthlyPrivilege == 1)
            adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["MONTHLY_PASS_PRIVILEGE_HAREM"]);
        const Value concubine = consortOf(concubineId);
        // A reply with `Attribute` comes from a gift that raises attributes; otherwise the gift
        // raised intimacy.
        if (reply["Attribute"]) takeAttributeGains(concubine, reply);
        else {
            // Must be read before `takeIntimacy`, which writes into the same record. If the level
            // goes from 4 to 5, the reply gets `OldLv` 4 and a true `LvUpFlag`.
            const Value before = concubine["IntimateLv"];
            haremMod().takeIntimacy(concubineId, reply);
            reply.merge({{"ItemId", itemId}, {"OldLv", before}, {"LvUpFlag", concubine["IntimateLv"] != before}});
        }
        constexpr int counted = 3;    // by the tasks
        reply.set("UseNum", count);
        if (itemId == counted) reply.set("UseCount", count);
        // The amount is taken off locally by `count`, as nothing is read from the reply for it. It
        // comes before the event so that listeners see the reduced number.
        itemMod().reuduceItemNum(ITEMTYPE::PRINCESS_ITEM, itemId, count);
        eventManager().dispatchEvent("harem_largess_concubine", reply);
        done(reply);
    };
    send(13102,
        {{"CfgId", concubineId}, {"ItemId", itemId}, {"ItemNum", count}, {"MonthlyPrivilege", monthlyPrivilege}},
        given);
}

void HaremActionMod::concubineSkillLvUp(const Value& concubineId, const Value& skillId, Reply done) {
    send(13105, {{"CfgId", concubineId}, {"SkillId", skillId}}, [=](const Value& reply) {
        // Only these two fields are copied, so the rest of the reply does not end up in the
        // consort's record.
        consortOf(concubineId).merge(picked(reply, {"Force", "SkillLv"}));
        eventManager().dispatchEvent("harem_concubine_skill_lv_up", reply);
        done(reply);
    });
}

void HaremActionMod::concubineChangeSex(const Value& concubineId, Callback<Value, Value> done) {
    constexpr int sexChange = 23;
    send(13109, {{"CfgId", concubineId}}, [=](const Value& reply) {
        haremMod().setConcubineSex(concubineId, reply["Sex"]);
        // The costume worn belongs to the former form. With the table emptied,
        // `getConcubineCostumeId` finds none.
        consortOf(concubineId).set("CurrentCostume", Value::table());
        eventManager().dispatchEvent("change_concubine_sex", {{"concubineId", concubineId}});
        if (const Value left = reply["LeftItem"]) itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, sexChange, left);
        done(reply, concubineId);
        // Has to follow `setConcubineSex`, because `updateRedStatus` chooses the costume type by
        // the current sex.
        haremMod().updateRedStatus(concubineId);    // the other form has other costumes
        eventManager().dispatchEvent("update_redStatus", concubineId);
    });
}

void HaremActionMod::unlockIntimateLv(const Value& concubineId, const Value& unlockLv, Callback<> done) {
    send(13110, {{"CfgId", concubineId}, {"UnlockLv", unlockLv}}, [=](const Value& reply) {
        // Stores the level that the server confirms, not the one asked for. Without it the record
        // stays as it was.
        if (const Value level = reply["UnlockLv"]) haremMod().setIntimateUnlockStrengthen(concubineId, level);
        eventManager().dispatchEvent("unlock_intimate_red_point");
        done();
    });
}

void HaremActionMod::unlockOwlClothes(const Value& concubineId, const Value& itemId, Callback<> done) {
    send(13111, {{"CfgId", concubineId}, {"ItemId", itemId}}, [=](const Value& reply) {
        if (const Value award = reply["Award"]) itemMod().receive(Value::list({award}));
        eventManager().dispatchEvent("get_owl_clothes");
        done();
    });
}
