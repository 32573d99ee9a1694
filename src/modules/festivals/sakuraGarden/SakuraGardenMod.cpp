/*
 * Holds what is known of the sakura garden event during one login and derives from it whether the
 * event runs, which red points are lit and which garden item is in use. The login block, and later
 * each sync, enters through setGardenLoginData, while replies to requests change the same login
 * struct. Item counts are not stored but asked of itemMod() under the event's item id. The
 * remembered item and the growth time are kept as local marks instead, so resetting login leaves
 * them alone.
 */
#include "modules/festivals/sakuraGarden/SakuraGardenMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/chosenItem.h"
#include "modules/timed/joinLimit.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
const LocalMarks savedItem("SakuraSaveItem"), growthTime("RealGrowNeedTime");
}

void SakuraGardenMod::init() {
    // Emptied first, because setGardenLoginData merges and would otherwise keep fields of the
    // previous login.
    login = {};
    setGardenLoginData(dataMod().getRoleData("GardenActivity"));
}

void SakuraGardenMod::setGardenLoginData(const Value& block) {
    // Must come before the merge: forgetEvent empties login, so a change of event noticed later
    // would wipe the new block as well.
    noteEvent(block["ActivityData"]["ActivityId"]);
    login.block.merge(block);
    login.reds.set("ShowRed", block["ShowRed"]);
    setRedData(block["RedDict"]);
}

bool SakuraGardenMod::isStartActivity() const {
    return dateToSec(getActivityData()["StartTime"]) <= dataMod().getNowTime();
}

bool SakuraGardenMod::isEndActivity() const {
    // The end belongs to the time after the event and the start to the event: with start 100 and
    // end 200, showIconStatus is true from 100 to 199.
    return dateToSec(getActivityData()["EndTime"]) <= dataMod().getNowTime();
}

bool SakuraGardenMod::getRoleLvFlag() const {
    constexpr int activityType = 65;
    // Only the level of the join limit is checked here.
    return roleMod().getRoleInfo("RoleLv").integer() >= joinLimit(activityType, {.level = 13, .ministers = 0}).level;
}

bool SakuraGardenMod::checkShowSakoraBoxFlag() const {
    return getRoleLvFlag() && showIconStatus() && !login.isBoxShown;
}

bool SakuraGardenMod::getItemRed() {
    // One of these three items is enough. The result is also stored as ItemRed, so this has to run
    // again after the counts change.
    const bool isRed = countOf(4) > 0 || countOf(5) > 0 || countOf(6) > 0;
    login.reds.set("ItemRed", isRed);
    return isRed;
}

bool SakuraGardenMod::getIconRedStatus() {
    // Items count only while the event runs; outside it getItemRed is not called and ItemRed keeps
    // its last value.
    const bool hasItems = showIconStatus() && getItemRed();
    const Value& red = login.reds;
    return hasItems || red["TaskRed"] || red["TargetAwardRed"] || red["RipeningRed"] || red["StageAwardRed"] ||
           red["BuffRed"];
}

std::int64_t SakuraGardenMod::countOf(const Value& itemId) const {
    return itemMod().getItemNum(ITEMTYPE::SAKURA_GARDEN_ITEM, itemId, itemsId());
}

int SakuraGardenMod::getSakuraGardenUseItem() const {
    const Value rows = dataMod().getTcData("TcItemGarden");
    return positionOf(rows, {{"ItemId", chosenItem({}, rows, ITEMTYPE::SAKURA_GARDEN_ITEM, itemsId())}});
}

Value SakuraGardenMod::getChooseItem() const {
    return chosenItem(chosen, dataMod().getTcData("TcItemGarden"), ITEMTYPE::SAKURA_GARDEN_ITEM, itemsId());
}

Value SakuraGardenMod::getSaveUseItem() const { return tableOr(savedItem.get("item")); }

void SakuraGardenMod::setSaveUseItem(const Value& itemType, const Value& itemId) {
    savedItem.set("item", {{"itemType", itemType}, {"itemId", itemId}});
}

Value SakuraGardenMod::getRealGrowNeedTime() const {
    // An empty table stands in when nothing is stored.
    const Value time = growthTime.get("time");
    return time ? time : Value::table();
}

void SakuraGardenMod::setRealGrowNeedTime(const Value& time) { growthTime.set("time", time); }
