#include "enum/ITEMTYPE.h"
#include "modules/ministers/destinyAwaken/DestinyAwakenMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/page/price.h"

using namespace page;
using academy::text;

namespace {
Row destinyRow(const Value& id) {
    const Value minister = ministerMod().getMinisterInfo(id);
    const std::int64_t level = minister["DestinyLv"].integer();
    Row row{.icon = Icon::minister(id), .title = text("DESTINY_LEVEL", {{"{num}", level}})};
    const auto next = destinyAwakenMod().getNextDestinyLvNeedExp(level, minister["DestinyExp"].integer());
    row.detail = text(next ? "DESTINY_GAIN" : "HIGHEST_LEVEL");
    if (!next) return row;
    const auto rise = [&](const char* label, int levels, const Value& price) {
        const auto run = [id, levels](Done done) { destinyAwakenMod().ministerDestinyUpgrade(levels, id, done); };
        return priced({text(label), run}, ITEMTYPE::PERCEPTION, 0, price);
    };
    if (const Value ten = destinyAwakenMod().destinyTenUpgrade(id)) row.actions.push_back(rise("TEN_LEVELS", 10, ten));
    row.actions.push_back(rise("LEVEL_UP", 1, next->needExp));
    return row;
}

Row awakeningRow(const Value& id) {
    const std::int64_t level = ministerMod().getMinisterInfo(id)["DestinyWakeLv"].integer();
    Row row{.icon = Icon::picture("mark_ornament"),
        .title = text("AWAKENING", {{"{num}", level}}),
        .detail = text("HIGHEST_LEVEL")};
    if (level >= destinyAwakenMod().destinyAwakenLvCfg(id)) return row;
    const Value next = destinyAwakenMod().destinyAwakenLvCfg(id, level + 1);
    row.detail = text("NEEDS_DESTINY", {{"{num}", next["NeedDestinyLv"]}});
    row.actions = {priced({.label = text("AWAKEN"),
                              .run = [id](Done done) { destinyAwakenMod().ministerDestinyWakeUpgrade(id, done); },
                              .refusal = destinyAwakenMod().needDestinyUpgradeNum(id).first ? "" : row.detail,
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
