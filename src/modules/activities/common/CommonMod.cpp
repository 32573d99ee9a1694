/*
 * Measures the player's level, gold and purchase counts against configured limits, and builds the
 * award and price texts that go with them. Level checks end in checkRoleLv, whose result is set
 * when the level is too low, while gold checks end in checkGoldEnough, which is true when the gold
 * suffices, so the two read opposite ways. Notes per player go through the device archive and
 * outlast a login; the time of the last tap does not.
 */
#include "modules/activities/common/CommonMod.h"

#include "configs/CfgManager.h"
#include "engine/DeviceClock.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/store/recharge/RechargeMod.h"
#include "modules/timed/vitality.h"
#include "runtime/Switches.h"
#include "tools/text.h"
#include "tools/time.h"

namespace {
constexpr int firstEvents = 15;    // the role level that opens them

Value goldShort() { return cfgManager().contents("COMMON")["VIT_BOX_TIPS"][3]; }

// The first of the awards that is of the same item.
Value sameItem(const Value& awards, const Value& award) {
    // Both sides go through getItemInfoDict, so a keyed award can match one written as a list. The
    // match itself is handed back, because mergeAwardList adds to it in place.
    const Value item = ItemMod::getItemInfoDict(award);
    for (Value other : awards.items()) {
        const Value known = ItemMod::getItemInfoDict(other);
        if (known["ItemType"] == item["ItemType"] && known["ItemId"] == item["ItemId"]) return other;
    }
    return {};
}
}

void CommonMod::setNativeData(Key name, const Value& value) {
    // The copy keeps later changes by the caller out of the archive, and the role id in the path
    // keeps players on one device apart.
    archiveMod().getLocalData().make("SelfData").make(roleMod().getRid().text()).set(name, value.copy());
    archiveMod().save();
}

Value CommonMod::getNativeData(Key name) const {
    const Value value = archiveMod().getLocalData()["SelfData"][roleMod().getRid().text()][name];
    // A stored false comes back as none, so callers can't tell it from a missing note.
    return value ? value : Value();
}

std::optional<std::string> CommonMod::checkRoleLv(int level, bool silent, const Value& text) const {
    if (roleMod().getRoleInfo("RoleLv").integer() >= level) return {};
    const std::string known = roleMod().getRoleLvName(level);
    // A level without a name borrows that of level 15. The name is returned even when silent,
    // since callers test whether the result is set.
    const std::string name = known.empty() ? roleMod().getRoleLvName(firstEvents) : known;
    const Value told = text ? text : cfgManager().contents("COMMON")["JOIN_TIPS"];
    if (!silent) toast(extraStringGsub(told, {{"{roleLv}", name}}));
    return name;
}

bool CommonMod::checkRoleLvWithActivityType(const Value& activityType, bool silent) const {
    const Value limit = activityMod().getTcActivityLimitCfg(activityType)["RoleLvLimit"];
    return checkRoleLv(int(limit.integer(firstEvents)), silent).has_value();
}

bool CommonMod::checkGoldEnough(std::int64_t cost, std::optional<std::int64_t> held, bool silent) const {
    // Exactly the cost is enough, and a held amount of 0 counts as given rather than falling back
    // to the player's gold.
    const bool isEnough = held.value_or(roleMod().getResource("Golds")) >= cost;
    if (!isEnough && !silent) toast(goldShort().text());
    return isEnough;
}

bool CommonMod::isEnoughGold(std::int64_t cost, bool showToast, const Value& text) const {
    // Asked silently, or the player would get the standard toast as well as the one below.
    const bool isEnough = checkGoldEnough(cost, {}, true);
    if (!isEnough && showToast) toast((text ? text : goldShort()).text());
    return isEnough;
}

CommonMod::VitBuy CommonMod::checkVitBuy(
    const Value& activityRole, const Value& vitType, VitFor payment, const Value& activityId) const {
    const Value vitality = activityRole["VitData"];
    // Without MaxRounds the cap is InitVit. With 5 of 5 remaining the answer is full, before any
    // price or item is looked at.
    const std::int64_t full = vitality["MaxRounds"].integer(getCommonVit(vitType, 1)["InitVit"].integer());
    if (full > 0 && vitality["Remaining"].integer() >= full) return VitBuy::full;
    if (payment == VitFor::item) {
        const Value item = ItemMod::getItemInfoDict(getCommonVit(vitType, 3)["ConsumeItemList"][1]);
        const auto held = itemMod().getItemNum(item["ItemType"], item["ItemId"], activityId);
        return held > 0 ? VitBuy::possible : VitBuy::noItem;
    }
    const Value purchase = getCommonVit(vitType, 2);
    if (activityRole["VitBuyCountStat"][1].integer() >= purchase["LimitCount"].integer(10)) return VitBuy::limitReached;
    const Value price = ItemMod::getItemInfoDict(purchase["ConsumeItemList"][1])["Count"];
    return isEnoughGold(price.integer()) ? VitBuy::possible : VitBuy::goldShort;
}

Value CommonMod::getRechargeInfo(const Value& productId, const Value& amount) const {
    return findRecord(dataMod().getTcData("TcRecharge"), {{"ProductId", productId.text()}, {"Amount", amount}});
}

std::string CommonMod::getShowRechargeText(const Value& productId, const Value& amount) const {
    const Value price = rechargeMod().getTcRechargeAmount(getRechargeInfo(productId, amount));
    const Value edition = switches().i18n;
    return extraStringGsub(edition["CASH_GIFT_BAG_PRICE_TXT_CFG"],
        {{"#{num}#", price ? price : 0}, {"#{symbol}#", edition["CURRENCY_SYMBOL_TXT"]}});
}

Value CommonMod::useProgramWord() const { return switches().i18n["PROGRAM_WORD"]; }

bool CommonMod::checkIsOversea() const {
    const std::string& language = switches().LANGUAGE;
    return language != "zh-cn" && language != "zh-tw";
}

std::string CommonMod::getCommonRandomAwardListStr(const Value& awards) const {
    std::string text;
    for (Value award : awards.items()) {
        if (!text.empty()) text += "、";
        text += extraStringGsub(cfgManager().contents("ISLAND")["ITEM_PROBABE"],
            {{"{num}", award[4]}, {"{itemName}", itemMod().getItemName(award[1], award[2])}});
        text += "*" + award[3].text();
    }
    return text;
}

Value CommonMod::mergeAwardList(const Value& awards, const Value& added) const {
    Value merged = tableOr(awards).copy();
    // Searching the growing list also joins equal awards within `added`: {1, 5, 2} with {1, 5, 3}
    // and {1, 5, 4} gives {1, 5, 9}.
    for (Value award : added.items())
        if (Value same = sameItem(merged, award))
            same.add(same["ItemType"] ? Key("Count") : Key(3), ItemMod::getItemInfoDict(award)["Count"]);
        else merged.push(award.copy());
    return merged;
}

bool CommonMod::isNewSever(const Value& moment) const {
    // With OldServerOpenDays at 7 the server is new up to and including six days after the opening
    // moment.
    const std::int64_t days = dataMod().getEnvCfg("OldServerOpenDays").integer(1) - 1;
    const std::int64_t time = moment ? momentOf(moment) : dataMod().getNowTime();
    return time <= dateToSec(dataMod().getServerOpeningDate()) + days * oneDay;
}

bool CommonMod::getLastTapCheck(std::int64_t seconds) {
    const std::int64_t now = deviceSeconds();
    // The first tap is given a passed time of exactly `seconds` and so is accepted. A refused tap
    // leaves lastTap alone, so quick tapping doesn't lengthen the wait. Callers share the one
    // lastTap, whatever they guard.
    const std::int64_t passed = now - login.lastTap.value_or(now - seconds);
    if (passed >= 0 && passed < seconds) return false;    // below 0: the device's clock was set back
    login.lastTap = now;
    return true;
}
