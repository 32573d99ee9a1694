/*
 * Builds the page of a single consort, with tabs for gifts, skills and title, and gives the other
 * harem pages two helpers. The consort's id is handed down to the functions that draw the tabs,
 * and these read her data from haremMod() anew, so a redraw after a request shows the new state.
 * Requests start from the actions of the rows and buttons and report back through Done. Offers
 * that don't apply to her add nothing to the sheet.
 */
#include "enum/ITEMTYPE.h"
#include "enum/SCENE.h"
#include "modules/family/harem/ConcubineActivityMod.h"
#include "modules/family/harem/HaremActionMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/store/monthlyPass/MonthlyPassMod.h"
#include "scene/harem/haremPages.h"
#include "scene/imperialAcademy/strengthening.h"
#include "scene/lingSmokePavilion/pavilion.h"
#include "scene/page/gains.h"
#include "scene/page/listed.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "tools/lists.h"

using namespace page;
using haremPages::text;

namespace {
Row giftRow(const Value& id, const Value& gift) {
    // Giving takes two steps: the picker limits the count to what is held, and its answer sends
    // the request. Both lambdas copy the id and the gift, since they run long after the references
    // given to giftRow may have ended. The privilege is asked for when the gift is sent, not when
    // the row is drawn.
    const auto give = [=](const Done& done) {
        pickCount({.counted = itemName(gift), .icon = Icon::item(gift), .most = gift["Count"].integer()},
            [=](std::int64_t count) {
                haremActionMod().largessConcubine(id, gift["ItemId"], count, done,
                    monthlyPassMod().isPrivileged(MonthlyPassMod::Contest::ofConsorts));
            });
    };
    return {.icon = Icon::item(gift),
        .title = itemName(gift),
        .detail = itemMod().getItemCfg(gift["ItemType"], gift["ItemId"])["EffectDesc"].text(),
        .actions = {{text("GIVE"), give}}};
}

// Consort and ministers aren't linked directly; they belong together by having the same PowerClass
// in their tables.
Value ministersOf(const Value& id) {
    return ministerCfgMod().getMinisterCfgListWithPowerClass(haremMod().getConcubineCfg(id)["PowerClass"]);
}

std::string namesOf(const Value& ministers) {
    return listed(ministers, [](const Value& minister) { return ministerName(minister["Id"]); });
}

// It lets the consort and her ministers be strengthened further.
void offerDeeperBond(Sheet& sheet, const Value& id) {
    if (!haremMod().canUnlockIntimate(id)) return;
    // The next step is the one after the highest level unlocked: with UnlockLv at 2, the gains of
    // level 3 are shown and level 3 is requested. Both have to use the same number, or the player
    // would get something other than what was told.
    const std::int64_t next = haremMod().getIntimateUnlockStrengthen(id)["UnlockLv"].integer() + 1;
    const Value step = haremMod().getSingleIntimateUnlockStrengthen(id, next).row;
    Row row{.icon = Icon::consort(id),
        .title = text("BOND"),
        .actions = {{.label = text("DEEPEN_BOND"),
            .run = [=](Done done) { haremActionMod().unlockIntimateLv(id, next, done); },
            .hasDot = true}}};
    // First the consort, then her ministers as a group. A line is left out when there is nobody to
    // name or nothing to gain, so a consort without ministers gets no line with a gap in it.
    for (const auto& [names, gain] :
        {std::pair(consortName(id), step["ConcubineAdd"]), {namesOf(ministersOf(id)), step["MinisterAdd"]}})
        if (!names.empty() && gain.integer() > 0)
            addLine(row.detail, text("BOND_GAIN", {{"{name}", names}, {"{num}", gain}}));
    sheet.row(row);
}

void showStrength(Sheet& sheet, const Value& id) {
    const Value cost = haremMod().getTcConcubineActivity(id)["UpgradeItem"];
    // A consort without an UpgradeItem in her table can't be strengthened, so she gets no row.
    if (!cost) return;
    const std::int64_t level = haremMod().getConcubineStrengthenLv(id).integer();
    const std::int64_t limit = concubineActivityMod().geConcubineStrenthenLimit(id);
    const auto strengthen = [id](const Done& done, const Value& replacement) {
        concubineActivityMod().strengthenConcubine(id, done, replacement[1], replacement[2]);
    };
    sheet.row(academy::strengthRow({.who = id,
        .cost = cost,
        .kind = BreakThroughRules::Bound::consort,
        .level = {level, limit},
        .strengthen = strengthen}));
}

// A consort whom the tables know as a man, too, can change.
void offerOtherForm(Sheet& sheet, const Value& id) {
    constexpr int elixir = 23;    // a special item
    // Both are needed: the player's role has to allow male consorts, and the tables have to know
    // this one as a man.
    if (!roleMod().getIsMaleConcubine() || !haremMod().getHaveMale(id)) return;
    // This is the name of the form she doesn't have now, so that the question can tell whom the
    // change will bring.
    const std::string other = haremMod().getConcubineName(
        id, haremMod().getConcubineSex(id) == HaremMod::man ? HaremMod::woman : HaremMod::man);
    const Value price = Value::list({ITEMTYPE::SPECIAL_ITEM, elixir, 1});
    sheet.button(
        priced({.label = text("CHANGE_FORM"),
                   .run = [id](Done done) { haremActionMod().concubineChangeSex(id, done); },
                   .style = Action::plain,
                   .question = text("CHANGE_FORM_QUESTION", {{"{name}", other}, {"{price}", priceText(price)}})},
            Value::list({price})));
}

void showGifts(Sheet& sheet, const Value& id) {
    const Value concubine = haremMod().getConcubineInfo(id), level = concubine["IntimateLv"];
    // The value needed stands in the row of the next level: at intimacy level 4 it is read from
    // row 5.
    const Value needed = haremMod().getTightLvCfg(level.integer() + 1)["NeedValue"];
    sheet.status(text("INTIMACY"), amount(level) + " (" + amount(concubine["Intimate"]) + "/" + amount(needed) + ")");
    sheet.status(text("TITLE_EXP"), amount(concubine["TitleExp"]));
    sheet.whenEmpty(text("NO_GIFTS"));
    pavilion::offerCostumes(sheet, haremMod().getRedStatus(id));
    offerDeeperBond(sheet, id);
    showStrength(sheet, id);
    // The gifts come after the offers above, so a costume, a bond or a strengthening isn't pushed
    // down by a long list of items.
    sheet.rows(haremPages::heldItems(ITEMTYPE::PRINCESS_ITEM), [id](const Value& gift) { return giftRow(id, gift); });
    offerOtherForm(sheet, id);
}

Value powerOf(const Value& id) { return haremMod().getConcubinePowerCfg(haremMod().getConcubineCfg(id)["PowerClass"]); }

// The position counts from 1 and picks the skill, its level and the intimacy it needs from three
// separate lists. These have to keep the same order, or a skill would show another one's level or
// lock.
Row skillRow(const Value& id, int position) {
    const Value concubine = haremMod().getConcubineInfo(id), skill = powerOf(id)["SkillList"][position];
    const Value level = concubine["SkillLv"][position], intimacy = powerOf(id)["UnlockSkill"][position];
    // The row of the next level holds the price of reaching it: a skill at level 4 costs the
    // ForceCost of row 5. If there is no such row, the skill is at its highest and the function
    // returns below without an action.
    const Value next = haremMod().getPowerSkillLvCfg(skill["SType"], level.integer() + 1);
    Row row{.icon = Icon::picture("glyph_bolt"),
        .title = skill["Name"].text(text("SKILL", {{"{num}", position}})),
        .detail = next ? text("SKILL_COST", {{"{num}", amount(next["ForceCost"])}}) : text("HIGHEST_LEVEL"),
        .note = common("LEVEL", {{"{num}", level.integer()}})};
    if (!next) return row;
    // An intimacy equal to the need is enough: a skill that needs 5 opens at level 5.
    const bool isLocked = intimacy.integer() > concubine["IntimateLv"].integer();
    if (isLocked) row.detail = text("SKILL_LOCKED", {{"{num}", intimacy}});
    // A skill without an Id of its own is known by its position.
    const Value skillId = skill["Id"].integer(position);
    // The lock is named before the lack of influence, and its text replaces the cost in the row as
    // well. Influence equal to the cost suffices: 500 pays for 500, and 499 is refused.
    row.actions = {{.label = text("RAISE"),
        .run = [=](Done done) { haremActionMod().concubineSkillLvUp(id, skillId, done); },
        .refusal = isLocked ? row.detail
                   : next["ForceCost"].integer() > concubine["Force"].integer()
                       ? common("LACK", {{"{name}", text("INFLUENCE")}})
                       : ""}};
    return row;
}

void showSkills(Sheet& sheet, const Value& id) {
    const std::string names = namesOf(ministersOf(id));
    sheet.status(text("INFLUENCE"), amount(haremMod().getConcubineInfo(id)["Force"]));
    // With no ministers in her power class the sentence would name nobody, so it is left out.
    if (!names.empty()) sheet.paragraph(text("SKILLS_SERVE", {{"{names}", names}}));
    sheet.numberedRows(powerOf(id)["SkillList"].size(), [id](int position) { return skillRow(id, position); });
}

// Whoever lacks the experience is shown the way to the vassals, whose maids bring it.
Action promotion(const Value& id, bool isToQueen, bool isEarned) {
    // The queen's state matters only for a step that makes a queen and for which the experience is
    // there. In the other cases it counts as nobody, so the player isn't warned about a queen who
    // wouldn't be replaced yet.
    const int queen = isToQueen && isEarned ? haremMod().getUpgradeQueenFlag() : HaremMod::nobody;
    // Missing experience is no refusal: the button still works, and the request goes to
    // upgradeConcubineTitle. A queen who can't be replaced before midnight blocks the step, while
    // a replaceable one only brings a question first.
    return {.label = text("PROMOTE"),
        .run = [id](Done done) { haremActionMod().upgradeConcubineTitle(id, done); },
        .refusal = queen == HaremMod::untilMidnight ? text("QUEEN_IS_NEW") : "",
        .question = queen == HaremMod::replaceable ? text("REPLACE_QUEEN") : "",
        .hasDot = haremMod().canRise(id)};
}

// What the next title adds to what the present one brings.
std::string titleGains(std::int64_t next) {
    constexpr int ministers = 1, heirs = 2;    // places in the module's answer
    // The module gives totals for a title, so the gain is the difference between two neighbours:
    // from 2 ministers to 3, a gain of 1 is told. Places without an increase are passed over, and
    // the text may stay empty. The space after each part separates it from what showTitle appends.
    const Value before = haremMod().getConcubineTitleAtt(next - 1), after = haremMod().getConcubineTitleAtt(next);
    std::string told;
    for (const auto& [place, label] : {std::pair(ministers, "TITLE_MINISTERS"), std::pair(heirs, "TITLE_HEIRS")})
        if (const std::int64_t gain = after[place].integer() - before[place].integer(); gain > 0)
            told += text(label, {{"{num}", amount(gain)}}) + " ";
    return told;
}

void showTitle(Sheet& sheet, const Value& id) {
    const Value concubine = haremMod().getConcubineInfo(id), titles = haremMod().getTcConcubineTitle();
    // Titles are numbered upwards, so the next one is the present number plus 1. If the table has
    // no such row, she already holds the highest.
    const std::int64_t rank = concubine["Title"].integer() + 1;
    sheet.status(text("TITLE_HELD"), haremPages::titleOf(concubine));
    if (const Value next = titles[rank]) {
        const Progress experience{concubine["TitleExp"].integer(), next["NeedTitleExp"].integer()};
        // The last title is the queen's, found by comparing the rank with the size of the table:
        // with 8 titles, a consort at 7 is about to become queen. This holds only while the table
        // is numbered from 1 without gaps.
        sheet.row({.icon = Icon::consort(id),
            .title = text("NEXT_TITLE", {{"{name}", next["Name"].text()}}),
            .progress = experience,
            .detail = titleGains(rank) + text("TITLE_EXP_FROM"),
            .actions = {promotion(id, rank == titles.size(), experience.reached >= experience.goal)}});
    } else sheet.paragraph(text("HIGHEST_TITLE"));
    sheet.heading(text("CONCUBINE_ATTRIBUTE"));
    // One number from 1 to 4 picks both the attribute's name and its value, so the two lists have
    // to agree in order. The name also serves to find the icon.
    sheet.numberedRows(4, [concubine](int type) -> Row {
        return {.icon = Icon::named(textsOf("ACADEMY")["ATTRIBUTE_TYPE_NAME"][type].text()),
            .title = textsOf("ACADEMY")["ATTRIBUTE_TYPE_NAME"][type].text(),
            .note = amount(concubine["Attribute"][type])};
    });
}
}

std::string haremPages::titleOf(const Value& concubine) {
    return haremMod().getConcubineTitleCfgWithTitle(concubine["Title"])["Name"].text();
}

// Entries with a count of 0 are dropped, because a gift row would offer to give an item of which
// none is held.
Value haremPages::heldItems(int itemType) {
    return filter(
        itemMod().getItemListWithItemType(itemType), [](const Value& item) { return item["Count"].integer() > 0; });
}

// The tabs copy the id, as their functions are called long after this one has returned. The dot on
// the gifts covers a bond that can be deepened and the red status also given to the costumes, but
// not a possible strengthening. The skills tab disappears when her power class has no skills,
// whereas the title tab has a lock that goes by the state of its scene.
Page haremPages::consort(const Value& id) {
    return {.title = consortName(id),
        .tabs = {{.label = text("GIFTS"),
                     .show = [id](Sheet& sheet) { showGifts(sheet, id); },
                     .hasDot = [id] { return haremMod().canUnlockIntimate(id) || haremMod().getRedStatus(id); }},
            {.label = text("SKILLS"),
                .show = [id](Sheet& sheet) { showSkills(sheet, id); },
                .hasDot = [id] { return haremMod().checkConcubineCanUpgradeSkill(id); },
                .isShown = [id] { return powerOf(id)["SkillList"].size() > 0; }},
            {.label = text("TITLE"),
                .show = [id](Sheet& sheet) { showTitle(sheet, id); },
                .hasDot = [id] { return haremMod().canRise(id); },
                .locked = [] { return sceneLock(SCENE::CONCUBINE_TITLE); }}}};
}
