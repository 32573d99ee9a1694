/*
 * Keeps the four attributes and their sum, the national power, up to date. Gains go into bases
 * without buffs, from which addIndicators derives the buffed values; calComprehensive then adds
 * these up and tells the screens, gifts and funds. updateMinisterBuff enters the same path with a
 * minister's gains.
 */
#include "configs/CfgManager.h"
#include "modules/ministers/buff/BuffMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/NationalFundMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "modules/store/timeLimitCashAward/TimeLimitCashAwardMod.h"
#include "runtime/Switches.h"
#include "ui/GameUi.h"
#include "ui/widgets/UiCommon.h"

#include <cmath>

namespace {
constexpr const char* attributeNames[] = {"Business", "Agricultural", "Political", "Military"};
constexpr int byPower = 3;    // a condition of the time-limited cash gifts

std::int64_t roundedUp(double number) { return saturated(std::ceil(number)); }

// The steps of the national funds that this power reaches can be claimed. The first one needs no power.
void openFundSteps(std::int64_t power) {
    const Value funds = nationalFundMod().getNationalFundData();
    for (auto [kind, status] : nationalFundMod().getNationalFundStatus().fields()) {
        const Value steps = status["AchieveStatus"], cfg = funds[kind]["PowerFundCfg"];
        // Only a step at 0 is moved to 1, so later states survive. A step without an Indicator
        // falls back to the power itself, which is not below itself, and stays shut.
        for (int step = 2; step <= steps.size(); ++step)
            if (steps[step] == 0 && cfg[step]["Indicator"].integer(power) < power) steps.set(step, 1);
    }
    eventManager().dispatchEvent("ui_update_welfare_btn_point");
}
}

Value RoleMod::getIndicators() const { return dataMod().getRoleData("TbIndicators"); }

std::int64_t RoleMod::getIndicators(Key name) const { return roundedUp(getIndicators()[name].number()); }

void RoleMod::addIndicators(const Value& gains, const PowerShow& show) {
    const Value power = getIndicators(), bases = power["byAllAtt"];
    for (int type = 1; type <= 4; ++type) {
        const double factor = 1 + buffMod().getBuffData(type)["AddPercent"].number() / 100;
        // The buff is applied to the whole base, not to the gain, so rounding does not pile up. A
        // base of 1000 with a gain of 1 and a buff of 25 percent gives 1251.25, stored as 1252,
        // while the base becomes 1001.
        power.set(attributeNames[type - 1], roundedUp(bases.add(type, gains[type]).number() * factor));
    }
    calComprehensive(gains, show);
}

void RoleMod::calComprehensive(const Value& gains, const PowerShow& show) {
    std::int64_t total = 0;
    for (const char* name : attributeNames) total += getIndicators(name);
    // The old total has to be read before the new one overwrites it.
    const std::int64_t before = getIndicators("Comprehensive"), change = total - before;
    getIndicators().set("Comprehensive", total);
    if (change != 0 && !show.quiet) {
        // A rise gets the full show and may unlock gifts; a loss gets a toast at most.
        if (change > 0) {
            gameUi().showPowerChange(before, total, gains, show.show, show.reason, show.rise);
            timeLimitCashAwardMod().tellIfCanUnlock(byPower, total);
            givingGiftsMod().getComprehensive(total);
        } else if (!switches().BUILDVER) {
            toast(cfgManager().contents("ROLE")["POWER_TXT"].text() + uiCommon().numberWithSeparator(change));
        }
        eventManager().dispatchEvent("role_update_comprehensive", {{"addNum", change}, {"newNum", total}});
    }
    // Quiet changes open fund steps too.
    if (change > 0) openFundSteps(total);
}

void RoleMod::updateMinisterBuff(const Value& ministerId, const Value& attributes) {
    addIndicators(ministerAttributeMod().updateBuffParts(ministerId, attributes), {.show = ministerId});
}

// Returns -1 for a power below the highest one noted, otherwise notes and returns it. Calls with
// 500, 400 and 500 give 500, -1 and 500.
std::int64_t RoleMod::checkPower(std::int64_t power) {
    if (power < login.highestPower.value_or(power)) return -1;
    login.highestPower = power;
    return power;
}
