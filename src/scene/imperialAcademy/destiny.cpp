/*
 * Shows how far a minister's destiny has risen and awakened, what the next level of each adds and
 * what it costs. Both rows read the level, end early at the highest, and otherwise tell the gains
 * and add priced buttons. The `listOf` functions bring the computed gains into the form that
 * `gainsText` reads.
 */
#include "enum/ITEMTYPE.h"
#include "modules/ministers/destinyAwaken/DestinyAwakenMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/imperialAcademy/equipment.h"
#include "scene/page/gains.h"
#include "scene/page/price.h"

using namespace page;
using academy::text;

namespace {
Value listOf(const DestinyGains::Numbers& numbers) {
    const Value list = Value::table();
    for (const double number : numbers) list.push(number);
    return list;
}

// Each pair becomes a list of two, the flat gain before the percentage, so 10 flat and 5 percent
// become {10, 5}.
Value listOf(const DestinyGains::Buffs& buffs) {
    const Value list = Value::table();
    for (const auto& [flat, percent] : buffs) list.push(Value::list({flat, percent}));
    return list;
}

// What the next level adds, in the words in which equipment tells it
std::string destinyGains(std::int64_t level) {
    const DestinyGains& gains = destinyAwakenMod();
    return academy::gainsText({{"Attribute", listOf(gains.getDestinyNextLvAddFixedValue(level))},
        {"Buff", listOf(gains.destinyNextLvAddValue(level))}});
}

// `level` is the one to be reached, not the present one: at level 2 the row passes 3.
std::string awakeningGains(const Value& id, std::int64_t level) {
    const DestinyGains& gains = destinyAwakenMod();
    std::string told = academy::gainsText({{"Attribute", listOf(gains.getWakeNextLvAddFixedValue(id, level))},
        {"Aptitude", listOf(gains.wakeNextLvAddAptitude(id, level).first)},
        {"Buff", listOf(gains.wakeNextLvAddValue(id, level))}});
    const DestinyGains::Numbers stars = gains.wakeNextLvAddStars(id, level).first;
    // Types count from 1 and the array from 0, so type 4 reads `stars[3]`. A type that gains
    // nothing is skipped, and the comma is set only if something was told before it.
    for (int type = 1; type <= 4; ++type)
        if (const double more = stars[type - 1]; more > 0)
            told += (told.empty() ? "" : ", ") +
                    text("STARS_GAIN", {{"{name}", academy::attributeName(type)}, {"{num}", more}});
    return told;
}

Row destinyRow(const Value& id) {
    const Value minister = ministerMod().getMinisterInfo(id);
    const std::int64_t level = minister["DestinyLv"].integer();
    Row row{.icon = academy::iconOf(id), .title = text("DESTINY_LEVEL", {{"{num}", level}})};
    const auto next = destinyAwakenMod().getNextDestinyLvNeedExp(level, minister["DestinyExp"].integer());
    row.detail = next ? gainText(nextLevel, destinyGains(level + 1)) : text("HIGHEST_LEVEL");
    // Without a next level there is no price either, so the row ends before `next->needExp` is
    // read.
    if (!next) return row;
    // `rise` is used only within this function and may refer to its variables, but `run` lives on
    // in the row and must copy the id and the number of levels.
    const auto rise = [&](const char* label, int levels, const Value& price) {
        const auto run = [id, levels](Done done) { destinyAwakenMod().ministerDestinyUpgrade(levels, id, done); };
        return priced({text(label), run}, ITEMTYPE::PERCEPTION, 0, price);
    };
    // Ten levels at once are offered only while the module names a price for them; the single
    // level follows in any case.
    if (const Value ten = destinyAwakenMod().destinyTenUpgrade(id)) row.actions.push_back(rise("TEN_LEVELS", 10, ten));
    row.actions.push_back(rise("LEVEL_UP", 1, next->needExp));
    return row;
}

Row awakeningRow(const Value& id) {
    const std::int64_t level = ministerMod().getMinisterInfo(id)["DestinyWakeLv"].integer();
    Row row{.icon = Icon::picture("mark_ornament"),
        .title = text("AWAKENING", {{"{num}", level}}),
        .detail = text("HIGHEST_LEVEL")};
    // Without a level `destinyAwakenLvCfg` gives the highest one, with a level its record. At 5 of
    // 5 the row ends here and never asks for the record of level 6.
    if (level >= destinyAwakenMod().destinyAwakenLvCfg(id)) return row;
    const Value next = destinyAwakenMod().destinyAwakenLvCfg(id, level + 1);
    const std::string need = text("NEEDS_DESTINY", {{"{num}", next["NeedDestinyLv"]}});
    const bool isReached = destinyAwakenMod().needDestinyUpgradeNum(id).first;
    row.detail = gainText(nextLevel, awakeningGains(id, level + 1));
    // The missing destiny level stands in the row as well as in the button's refusal, so the
    // player reads it before tapping.
    if (!isReached) addLine(row.detail, need);
    row.actions = {priced({.label = text("AWAKEN"),
                              .run = [id](Done done) { destinyAwakenMod().ministerDestinyWakeUpgrade(id, done); },
                              .refusal = isReached ? "" : need,
                              .hasDot = destinyAwakenMod().getMinisterCanWake(id)},
        next["NeedItemList"])};
    return row;
}
}

void academy::showDestiny(Sheet& sheet, const Value& id) {
    sheet.status(text("INFO_ATTRIBUTE_TIP"), amount(ministerAttributeMod().getMinisterAttributeTotalAdd(id)));
    sheet.holding(ITEMTYPE::PERCEPTION, 0);
    sheet.row(destinyRow(id));
    sheet.row(awakeningRow(id));
}
