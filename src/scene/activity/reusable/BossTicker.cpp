/*
 * Turns news entries of the boss activity into coloured lines for the notice queue it inherits.
 * Entries come in through addPushData(), singly or by way of addOthers(), and the base class asks
 * createContent() for the display of each. The edition's theme picks both the template and the way
 * its placeholders are filled.
 */
#include "scene/activity/reusable/BossTicker.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "runtime/Switches.h"
#include "scene/activity/reusable/Edition.h"
#include "ui/widgets/UiCommon.h"

namespace {
// The themes in the order of their templates, two each; the cross edition's is the last.
struct Lines {
    int firstGrade;    // 1: the line names the boss that follows
    const char* awardsName;
};
constexpr Lines linesOfThemes[]{
    {0, "awards"}, {1, "item2"}, {1, "item"}, {0, "item"}, {0, "item"}, {0, "item"}, {0, "awards"}};

// Rows count from 1. The cross edition takes the seventh whatever its theme; an own-server theme
// outside 1 to 6 falls back to the first, which keeps the table index in range.
int rowOf(const Edition& edition) {
    constexpr int crossRow = int(std::size(linesOfThemes));
    if (edition.isCross) return crossRow;
    const int theme = edition.mod().theme();
    return theme >= 1 && theme < crossRow ? theme : 1;
}

std::string nameOf(const Value& item) { return itemMod().getItemName(item["ItemType"], item["ItemId"]); }

std::string namesOf(const Value& awards) {
    std::string names;
    for (const Value& award : awards.items())
        names += (names.empty() ? "" : switches().i18n["SEPARATE_PAUSE_SYMBOL"].text()) + nameOf(award);
    return names;
}

// An entry without a boss counts as boss 1. For boss 4, a row with firstGrade 0 gives grades 4 and
// 5, and one with firstGrade 1 gives 5 and 5.
ReplaceTxt killValues(const Lines& lines, const Value& entry) {
    const std::int64_t boss = entry["BossId"].integer(1);
    return {{"grade1", {boss + lines.firstGrade, Colour::warning}}, {"grade2", {boss + 1, Colour::warning}}};
}

// "item1" is the item that was used. The placeholder for the winnings differs between templates,
// hence the name from the table.
ReplaceTxt awardValues(const Lines& lines, const Value& entry) {
    return {{"role", {entry["NickName"], Colour::reached}}, {"item1", {nameOf(entry["UseItem"]), Colour::reached}},
        {lines.awardsName, {namesOf(entry["Awards"]), Colour::reached}}};
}
}

// The base is initialised before the members, so given.look is read before `given` is moved from.
BossTicker::BossTicker(const Edition& ofEdition, TickerStyle given)
    : Notice(given.look), edition(ofEdition), style(std::move(given)) {}

void BossTicker::addPushData(const Value& entry, bool atHead) {
    toFront();
    if (atHead) insertDataAtFirst(entry, style.way);
    else insertData(entry, style.way);
}

void BossTicker::addOthers(const Value& entries) {
    // Skips the player's own entries, which would otherwise be told twice.
    for (const Value& entry : entries.items())
        if (entry["NickName"] != roleMod().getNickName()) addPushData(entry);
}

DisplayPtr BossTicker::createContent(const Value& entry) {
    const int row = rowOf(edition);
    const Lines& lines = linesOfThemes[row - 1];
    const bool isKill = bool(entry["noticeType"]);
    const Value templates = cfgManager().contents("REUSABLE_ACTIVITY")["NOTICE"];
    // Templates come in pairs, the kill first and the award second: row 3 uses 5 and 6, the cross
    // edition's row 7 uses 13 and 14.
    return uiCommon().mulColorText2({.strs = templates[isKill ? 2 * row - 1 : 2 * row].text(),
        .replaceTxt = isKill ? killValues(lines, entry) : awardValues(lines, entry),
        .txtColor = Colour::heading,
        .width = style.wrapWidth,
        .txtAnchorX = style.anchorX,
        .yOffset = style.offsetY});
}
