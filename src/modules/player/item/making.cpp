/*
 * Composes items and peerages through the server and acts on the reply. In composeItem and
 * composeOrResolvePeerage the costs are booked first, then the award is saved, then the events go
 * out, so a listener sees the final counts. The sound and the caller's callback come last.
 */
#include "enum/ITEMTYPE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/ItemUseMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/music/MusicMod.h"
#include "runtime/Switches.h"
#include "ui/GameUi.h"
#include "value/lists.h"

namespace {
void playMade() { musicMod().play("other", 3); }

// Of a material that makes something all alone the record stays, so that the screen still shows it.
bool staysAtNothing(const Value& needs) {
    const std::int64_t type = needs[1][1].integer();
    return needs.size() == 1 &&
           (type == ITEMTYPE::MATERIAL_ITEM || type == ITEMTYPE::COSTUME_ITEM_FRAGMENT || type == ITEMTYPE::EQUIP_CHIP);
}
}

void ItemUseMod::composeItem(const Value& row, Reply composed, int times) {
    const Value type = row["ItemType"];
    send(11104, {{"ItemType", type}, {"ItemId", row["ItemId"]}, {"ItemNum", times}}, [=](const Value& reply) {
        const Value needs = row["NeedList"];
        const bool keep = staysAtNothing(needs);
        // The cost is multiplied as a double and then brought into range, where an integer product
        // could overflow: 30 needed, made 4 times, takes 120.
        for (Value need : needs.items())
            itemMod().reuduceItemNum(need[1], need[2], saturated(need[3].number() * double(times)), keep);
        if (const Value award = reply["Award"]) {
            itemMod().saveAward(award);
            gameUi().showNewGettAwardEffect({.itemList = Value::list({award}), .setX = HALF_W, .notInBag = true});
            // Read after saveAward, so that the number includes the new equipment.
            if (award["ItemType"] == ITEMTYPE::EQUIP) reply.set("EquipmentNum", equipMod().getEquipmentNum());
        }
        roleMod().updateResource("Golds", reply["GameGold"]);
        const bool isCostume = row["ShowTabId"] == ItemCatalogue::costumeTab;
        // A copy goes out because the bus writes the event's name into what it carries, and row is
        // the caller's.
        eventManager().dispatchEvent(isCostume ? "costume_item_make" : "item_make", row.copy());
        if (type == ITEMTYPE::MONOPOLY_IMAGE_ITEM) eventManager().dispatchEvent("costume_item_make", row.copy());
        playMade();
        composed(reply);
    });
}

void ItemUseMod::composeOrResolvePeerage(const Value& peerage, Reply done, int monthlyPrivilege) {
    // Two tables, because MonthlyPrivilege is for the request alone; the event below carries just
    // what the caller asked for.
    const Value asked = picked(peerage, {"ItemId", "DoType", "Num"}), fields = asked.copy();
    fields.set("MonthlyPrivilege", monthlyPrivilege);
    send(11105, fields, [=](const Value& reply) {
        itemMod().takeLeft(reply["LeftItem"]);
        if (const Value award = reply["Award"]) itemMod().saveAward(award);
        eventManager().dispatchEvent("item_change_peerage", asked.copy());
        done(reply);
        playMade();
    });
}

// Books neither cost nor award itself; what the reply changes is up to done.
void ItemUseMod::monthlyPassComposePeerage(const Value& peerage, Reply done) {
    send(11117, picked(peerage, {"ItemId", "Num"}), [=](const Value& reply) {
        done(reply);
        playMade();
    });
}
