/*
 * Keeps the role's four attributes and their total power up to date and tells the player of
 * changes. Changed buffs enter through updateMinisterBuff, which turns them into gains per
 * attribute; addIndicators applies these to the stored sums, and calComprehensive adds up the
 * total, announces the change and opens fund steps. All of them work on the same stored indicator
 * table, so the attributes must be written before the total is taken.
 */
#include "config/Switches.h"
#include "configs/CfgManager.h"
#include "modules/buff/BuffMod.h"
#include "modules/destinyAwaken/DestinyAwakenMod.h"
#include "modules/givingGifts/GivingGiftsMod.h"
#include "modules/minister/MinisterAttributeMod.h"
#include "modules/minister/MinisterMod.h"
#include "modules/role/RoleMod.h"
#include "modules/timeLimitCashAward/TimeLimitCashAwardMod.h"
#include "modules/welfare/FundMod.h"
#include "ui/GameUi.h"
#include "ui/UiCommon.h"
#include "value/lists.h"

#include <cmath>

namespace {
// Types count from 1, so type 1 is at index 0.
constexpr const char* attributeNames[] = {"Business", "Agricultural", "Political", "Military"};
constexpr int byPower = 3;    // a condition of the time-limited cash gifts

std::int64_t roundedUp(double number) { return std::int64_t(std::ceil(number)); }

// The steps of the national funds that this power reaches can be claimed. The first one needs no power.
void openFundSteps(std::int64_t power) {
    const Value funds = fundMod().getNationalFundData();
    for (auto [kind, status] : fundMod().getNationalFundStatus().fields()) {
        const Value steps = status["AchieveStatus"], cfg = funds[kind]["PowerFundCfg"];
        // Only steps at 0 are opened, so one that has moved on is not set back. A step without a
        // configured Indicator is compared with the power itself and therefore stays shut.
        for (int step = 2; step <= steps.size(); ++step)
            if (steps[step] == 0 && cfg[step]["Indicator"].integer(power) < power) steps.set(step, 1);
    }
    eventManager().dispatchEvent("ui_update_welfare_btn_point");
}

// What a minister's attribute gains by the change of its own buffs.
std::int64_t buffGain(const Value& minister, int type) {
    const auto buff = buffMod().getMinisterBuffInfo(minister["Id"], type);
    const double sum = minister["Attribute"][type]["Base"].number() + buff.AddValue;
    // The value now less the value before, each rounded on its own. With Base 100, AddValue 20 of
    // which 10 are new, and AddPercent 100, all of it new, this is 240 - 110 = 130.
    return roundedUp(sum * (1 + buff.AddPercent / 100)) -
           roundedUp((sum - buff.deltaValue) * (1 + (buff.AddPercent - buff.deltaPercent) / 100));
}

// The part of a minister's attribute that comes from everybody else.
std::int64_t buffPart(const Value& minister, int type, std::int64_t titleAdd) {
    const Value id = minister["Id"], attribute = minister["Attribute"][type];
    const auto percentOf = [&](const Value& row) { return row["CumulativeBuffList"][type][2].number(); };
    const MinisterAttributeMod& shares = ministerAttributeMod();
    // haremAdd goes into the result, while haremValue only raises the sum on which the halo,
    // mansion and awakening shares are reckoned.
    const auto [haremAdd, haremValue] = shares.ministerHaremAdd(id, type);
    const double others = double(titleAdd + haremValue), mansion = shares.getMinisterMansionBuff(id)[type].number();
    const double destiny = percentOf(destinyAwakenMod().destinyLvCfg(minister["DestinyLv"].integer()));
    const double awakening = percentOf(destinyAwakenMod().destinyAwakenLvCfg(id, minister["DestinyWakeLv"].integer()));
    const auto [wakeAdd, wakeBase] = destinyAwakenMod().ministerDestinyWakeAdd(id, attribute, type, others);
    // The halo share is given all three percentages, the mansion share only its own.
    return titleAdd + haremAdd + shares.ministerHaloAdd({id, attribute, type, others, mansion + destiny + awakening}) +
           shares.ministerMansionAdd({id, attribute, type, others, mansion}) + wakeAdd - wakeBase;
}
}

// This is the stored table itself: what is set on it below changes the role data.
Value RoleMod::getIndicators() const { return dataMod().getRoleData("TbIndicators"); }

std::int64_t RoleMod::getIndicators(Key name) const { return roundedUp(getIndicators()[name].number()); }

void RoleMod::addIndicators(const Value& gains, const PowerShow& show) {
    const Value power = getIndicators(), bases = power["byAllAtt"];
    for (int type = 1; type <= 4; ++type) {
        const double factor = 1 + buffMod().getBuffData(type)["AddPercent"].number() / 100;
        // The gain goes into the sum without percentages, which are then applied to the whole:
        // 1000 + 60 with 25 percent gives 1325. Even a gain of 0 thus brings in a changed
        // percentage.
        power.set(attributeNames[type - 1], roundedUp(bases.add(type, gains[type]).number() * factor));
    }
    calComprehensive(gains, show);
}

void RoleMod::calComprehensive(const Value& gains, const PowerShow& show) {
    std::int64_t total = 0;
    for (const char* name : attributeNames) total += getIndicators(name);
    // Read before the new total is stored, or the change would come out as 0.
    const std::int64_t before = getIndicators("Comprehensive"), change = total - before;
    getIndicators().set("Comprehensive", total);
    if (change != 0 && !show.quiet) {
        if (change > 0) {
            gameUi().showPowerChange(before, total, gains, show.show, show.reason, show.rise);
            timeLimitCashAwardMod().tellIfCanUnlock(byPower, total);
            givingGiftsMod().getComprehensive(total);
        } else if (!switches().BUILDVER) {
            uiCommon().prompt(cfgManager().contents("ROLE")["POWER_TXT"].text() + std::to_string(change));
        }
        eventManager().dispatchEvent("role_update_comprehensive", {{"addNum", change}, {"newNum", total}});
    }
    // Outside the quiet block on purpose of order: a rise that is not shown still opens the fund
    // steps.
    if (change > 0) openFundSteps(total);
}

void RoleMod::updateMinisterBuff(const Value& ministerId, const Value& attributes) {
    Value gains = Value::list({0, 0, 0, 0});
    // The same for every minister, so it is fetched once before the loop.
    const std::int64_t titleAdd = ministerAttributeMod().ministerConcubineTitleAdd();
    for (Value minister : ministerMod().getMinisterList().items())
        for (int type = 1; type <= minister["Attribute"].size(); ++type) {
            const Value attribute = minister["Attribute"][type];
            if (isSameId(minister["Id"], ministerId)) {
                // For the named minister only Buff is taken over from the given attributes; it
                // adds no gain and is not reckoned here.
                attribute.merge(picked(attributes[type], {"Buff"}));
                continue;
            }
            gains.add(type, buffGain(minister, type));
            attribute.set("Buff", buffPart(minister, type, titleAdd));
        }
    // The reply that named a minister brings the new power of all the others with it.
    if (ministerId) gains = Value::list({0, 0, 0, 0});
    addIndicators(gains, {.show = ministerId});
}

std::int64_t RoleMod::checkPower(std::int64_t power) {
    // The first power of a login always passes, as does one equal to the highest. After 500, a 450
    // gives -1 and leaves the mark at 500.
    if (power < login.highestPower.value_or(power)) return -1;
    login.highestPower = power;
    return power;
}
