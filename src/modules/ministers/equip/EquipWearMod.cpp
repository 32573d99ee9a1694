/*
 * Foretells what a minister's attributes and power would be with another set of equipment.
 * `getMinisterWearing` works on copies of the aptitudes and attributes and goes through four
 * types, each from aptitude to base value to buffs. `getMinisterWearEquipPower` then sets the
 * worth of the minister as he is beside that of the result.
 */
#include "modules/ministers/equip/EquipWearMod.h"

#include "modules/ministers/buff/BuffMod.h"
#include "modules/ministers/destinyAwaken/DestinyAwakenMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/namedParts.h"
#include "value/lists.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int otherwiseMostStars = 6;

EquipWearMod::Worth worthOf(const Value& minister, double level) {
    const double aptitude = totalOfParts(minister["Aptitude"]), power = totalOfParts(minister["Attribute"]);
    // An aptitude of 10 at level 10 with a power of 1000 gives about 63 + 50 = 113 for the second
    // value.
    return {saturated(power), saturated(std::pow(aptitude * level, 0.9) + 0.1 * std::pow(power, 0.9))};
}

double starRatio(const Value& ministerId, const Value& minister, int type) {
    const Value rows = dataMod().getTcData("TcMinisterAptitudeStar");
    const Value awakening = destinyAwakenMod().destinyAwakenLvCfg(ministerId, minister["DestinyWakeLv"]);
    const Value emperor = findRecord(dragonEmperorMod().getDragonEmperorData(), {{"MinisterId", ministerId}});
    const std::int64_t stars = ministerCfgMod().getTcMinister(ministerId)["AptitudeStar"][type].integer() +
                               awakening["CumulativeAptitudeStar"][type].integer() +
                               emperor["AddAptitudeStar"][type].integer();
    // The last row is taken to have the most stars. More than that count as that many, since no
    // row would be found for them: with 6 as the most, 8 stars get the ratio of 6.
    const std::int64_t most = rows[rows.size()]["Star"].integer(otherwiseMostStars);
    return findRecord(rows, {{"Star", std::min(stars, most)}})["Ratio"].number();
}

double guardRatio(const Value& minister, int type) {
    double ratio = 0;
    for (auto [guard, level] : minister["GuardList"].fields())
        ratio += ministerCfgMod().getTcMinisterGuard(level, guard)["RatioList"][type].number();
    return ratio;
}

double baseOf(double ratio, double level, double rankRatio, double aptitude) {
    // At level 1 the first term is 0. With both ratios 1 and aptitude 10 the result is 130 at
    // level 1 and 260 at level 11.
    return std::ceil(ratio * ((level + 2) * (level - 1) * rankRatio * aptitude * 0.1 + aptitude * 12 + 10));
}
}

Value EquipWearMod::getMinisterWearing(const Wearing& wearing) const {
    const Value &id = wearing.ministerId, &minister = wearing.ministerInfo;
    const Value before = equipMod().getEquipListAddAttribute(wearing.beforeEquipInfo);
    const Value after = equipMod().getEquipListAddAttribute(wearing.afterEquipInfo);
    const double level = minister["Lv"].number();
    const double rankRatio = ministerCfgMod().getMinisterRankCfg(minister["Rank"])["AttrRatio"].number(1);
    const Value dressed = {
        {"Attribute", tableOr(minister["Attribute"]).copy()}, {"Aptitude", tableOr(minister["Aptitude"]).copy()}};
    for (int type = 1; type <= 4; ++type) {
        const Value aptitude = dressed["Aptitude"].make(type), attribute = dressed["Attribute"].make(type);
        // Must be set before the base is worked out, as the sum of the aptitude's parts includes
        // it.
        aptitude.set("Equipment", after["Aptitude"][type]);
        const double ratio =
            starRatio(id, minister, type) + guardRatio(minister, type) + after["AptitudeRatio"][type].number();
        const double base = baseOf(ratio, level, rankRatio, sumOfParts(aptitude));
        const auto buff = buffMod().getMinisterBuffInfo(id, type);
        // The buff totals still contain the share of the old set, which is taken out, not below 0,
        // before the new one is added. From 30 with 10 before and 25 after comes 45.
        const auto changed = [&](double now, int number) {
            return std::max(0.0, now - before["Buff"][type][number].number()) + after["Buff"][type][number].number();
        };
        // Flat additions come before the percentage: a base of 1000 with 50 and 50% makes 1575.
        // Only the 575 above the base is stored as `Buff`, so the parts can be summed without
        // counting the base twice.
        const double buffed = std::ceil((base + changed(buff.AddValue, 1)) * (1 + changed(buff.AddPercent, 2) * 0.01));
        attribute.merge(
            {{"Base", base}, {"Buff", buffed - base}, {"Equipment", std::ceil(after["Attribute"][type].number())}});
    }
    dressed.set("FightPower", worthOf(dressed, level).FightPower);
    return dressed;
}

EquipWearMod::Preview EquipWearMod::getMinisterWearEquipPower(const Wearing& wearing) const {
    const double level = wearing.ministerInfo["Lv"].number();
    return {worthOf(wearing.ministerInfo, level), worthOf(getMinisterWearing(wearing), level)};
}

double EquipWearMod::getMinisterShowEquipAddAttr(const Shown& shown) const {
    // `equipBuff` is a percentage of `extraAddNum`. Only this share is rounded up.
    return std::ceil(shown.equipBuff / 100 * shown.extraAddNum) + shown.curAttribute["Equipment"].number();
}
