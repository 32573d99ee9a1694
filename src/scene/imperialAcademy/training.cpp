/*
 * Builds the part of the academy where one minister is raised: items that can be used on him, four
 * types of growth, his drill skills and a button that develops all at once. Everything is read
 * from the modules while the sheet is drawn, and each action only sends a request to
 * ministerGrowthMod and hands on `done`. The book and fruit rows take a Place, because a request
 * made in the showdown carries other fields than one made elsewhere. Growth types and skill
 * numbers are one higher here than in the requests, so both are lowered by one on the way out.
 */
#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/monthlyPass/MonthlyPassMod.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/page/gains.h"
#include "scene/page/pickers.h"

using namespace page;
using academy::Place;
using academy::text;

namespace {
// An item is a list read from index 1: item[1] is its type and item[2] its id. The type decides
// which of the two requests is sent.
void use(const Value& item, const Value& ministerId, Place place, std::int64_t count, const Done& done) {
    constexpr int ofShowdown = 1, unasked = 2;
    // The cast to int loses nothing, since addIfHeld lets the picker offer 9999 at most.
    MinisterGrowthMod::Use asked{.ministerId = ministerId, .itemId = item[2], .count = int(count), .showGain = true};
    if (place == Place::showdown) {
        asked.scene = ofShowdown;
        asked.paragonCheck = unasked;
    }
    // Treasure items leave here, so the monthly privilege is looked up for the aptitude request
    // alone.
    if (item[1] == ITEMTYPE::TREASURE_ITEM) return ministerGrowthMod().ministerLargess(asked, done);
    asked.monthlyPrivilege = monthlyPassMod().isPrivileged(MonthlyPassMod::Contest::ofMinisters);
    ministerGrowthMod().ministerTrainByAptitude(asked, done);
}

// An item of which none is held adds no row, so the callers can pass whole configured lists
// without checking them first.
void addIfHeld(std::vector<Row>& rows, const Value& item, const Value& ministerId, Place place) {
    constexpr std::int64_t mostAtOnce = 9999;
    const std::int64_t held = itemMod().getItemNum(item[1], item[2]);
    if (held <= 0) return;
    // Everything is caught by value, because the choice is made long after this call has returned
    // and its references may be gone.
    const auto choose = [=](const Done& done) {
        pickCount({.counted = itemName(item), .icon = Icon::item(item), .most = std::min(held, mostAtOnce)},
            [=](std::int64_t count) { use(item, ministerId, place, count, done); });
    };
    // The icon takes the held number as a third entry, so {type, id} becomes {type, id, 25} when
    // 25 are held.
    rows.push_back({.icon = Icon::item(Value::list({item[1], item[2], held})),
        .title = itemName(item),
        .detail = itemMod().getItemCfg(item[1], item[2])["EffectDesc"].text(),
        .actions = {{text("USE"), choose}}});
}

void showGrowth(Sheet& sheet, const Value& id, int type) {
    const Value minister = ministerMod().getMinisterInfo(id);
    const std::int64_t points = minister["GrowPoint"][type].integer();
    // Two counters steer growth: past successes set how many points are needed, past failures set
    // the chance shown.
    const Value need =
        ministerCfgMod().getMinisterMaxGrowPointBySuccessTimes(minister["GrowSuccessTime"][type].integer());
    // Without a configured need there is nothing to grow towards, and the type gets no row.
    if (!need) return;
    const Value chance =
        ministerCfgMod().getMinisterInfoGrowPercentByFailTimes(minister["GrowFailTime"][type].integer());
    const std::int64_t aptitude = ministerAttributeMod().getMinisterAptitudeWithType(id, type);
    // The outcome is told by comparing aptitudes, not from the reply: 12 when drawn and 13
    // afterwards is a success, 12 and 12 a failure. The earlier value must therefore be caught
    // before the request.
    const auto attempt = [=](const Done& done) {
        ministerGrowthMod().ministerBreak(id, type - 1, done.after([=] {
            const bool hasGrown = ministerAttributeMod().getMinisterAptitudeWithType(id, type) > aptitude;
            Module::toast(text(hasGrown ? "GROWN" : "NOT_GROWN"));
        }));
    };
    // Points equal to the need are enough: 100 of 100 can grow, 99 of 100 gives a refusal.
    sheet.row({.icon = Icon::named(academy::attributeName(type)),
        .title = academy::attributeName(type),
        .progress = {points, need.integer()},
        .detail = text("GROWTH_CHANCE", {{"{num}", aptitude}, {"{chance}", chance}}),
        .actions = {
            {.label = text("GROW"), .run = attempt, .refusal = points < need.integer() ? text("LACKS_GROWTH") : ""}}});
}

Row skillRow(const Value& id, int number) {
    constexpr int mostLevels = 9999, ministerSkills = 1;    // the first group of the table
    const Value minister = ministerMod().getMinisterInfo(id);
    const int level = minister["DrillSkill"][number].within(0, mostLevels);
    const Value skill = ministerCfgMod().getSkillCfg(ministerSkills, number);
    Row row{.icon = Icon::picture("glyph_bolt"),
        .title = skill["Name"].text(text("SKILL", {{"{num}", number}})),
        .detail = skill["Desc"].text(),
        .note = common("LEVEL", {{"{num}", level}})};
    // The price is that of the next level, so a skill at level 4 reads the entry for level 5. When
    // that has no cost, the row stays without an action.
    const Value cost = ministerCfgMod().getSkillLevelCfg(level + 1)["Cost"];
    if (!cost) return row;
    addLine(row.detail, text("SKILL_COST", {{"{num}", amount(cost)}}));
    // The row for skill 3 sends 2.
    row.actions = {{.label = text("LEARN"),
        .run = [id, number](Done done) { ministerGrowthMod().ministerSkillUp(id, number - 1, done); },
        .refusal = minister["SkillPoint"].integer() < cost.integer() ? text("LACKS_SKILL") : ""}};
    return row;
}
}

std::vector<Row> academy::bookRows(const Value& ministerId, Place place) {
    std::vector<Row> rows;
    for (const Value& book : ministerCfgMod().getMinisterTreasureList(ministerId).items())
        addIfHeld(rows, Value::list({ITEMTYPE::TREASURE_ITEM, book["ItemId"]}), ministerId, place);
    return rows;
}

std::vector<Row> academy::fruitRows(const Value& ministerId, Place place) {
    std::vector<Row> rows;
    for (const Value& fruit : dataMod().getTcData("TcQualityFruit").items())
        addIfHeld(rows, Value::list({ITEMTYPE::SPECIAL_ITEM, fruit["Id"]}), ministerId, place);
    return rows;
}

void academy::showTraining(Sheet& sheet, const Value& id) {
    const Value minister = ministerMod().getMinisterInfo(id);
    sheet.status(text("INFO_ATTRIBUTE_TIP"), amount(ministerAttributeMod().getMinisterAttributeTotalAdd(id)));
    sheet.status(text("INFO_TOTAL_APTITUDE"), amount(ministerAttributeMod().getMinisterAptitudeTotalAdd(id)));
    sheet.status(text("SKILL_POINTS"), amount(minister["SkillPoint"]));
    // The braced list builds both sets of rows before the first is drawn and keeps them alive
    // until the loop ends.
    for (const auto& rows : {bookRows(id, Place::academy), fruitRows(id, Place::academy)})
        for (const Row& row : rows) sheet.row(row);
    sheet.heading(text("GROWTH"));
    for (int type = 1; type <= 4; ++type) showGrowth(sheet, id, type);
    sheet.heading(text("SKILLS"));
    sheet.numberedRows(minister["DrillSkill"].size(), [id](int number) { return skillRow(id, number); });
    // Two separate questions are asked: canDevelop decides whether the button is refused,
    // ministerCanBreak whether it carries a dot.
    sheet.button({.label = text("DEVELOP_ALL"),
        .run = [id](Done done) { ministerGrowthMod().ministerOneKeyDev(id, done); },
        .refusal = ministerGrowthMod().canDevelop(id) ? "" : text("NOTHING_TO_DEVELOP"),
        .hasDot = ministerGrowthMod().ministerCanBreak(id).canBreak});
}
