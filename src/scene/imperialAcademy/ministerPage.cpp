/*
 * Describes the page of one minister as data: tabs whose functions fill a sheet with rows, and
 * rows whose actions call the modules. ministerPage joins the tabs; open shows the result, while
 * hasNews merely asks its tabs for their dots. The career tab is written out here, from the level
 * and rank down to the four attributes. Its rows read the minister's record whenever they are
 * built, and their actions hold his id instead of the record, so a row drawn again after an action
 * shows the new state.
 */
#include "engine/HeldBack.h"
#include "enum/ITEMTYPE.h"
#include "enum/SPEC_MINISTER_ID.h"
#include "modules/ministers/destinyAwaken/DestinyAwakenMod.h"
#include "modules/ministers/equip/EquipWearMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMarksMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/MinisterRecruitMod.h"
#include "modules/ministers/minister/MinisterTalentMod.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/lingSmokePavilion/pavilion.h"
#include "scene/page/boxes.h"
#include "scene/page/gains.h"
#include "scene/page/news.h"
#include "scene/page/price.h"
#include "ui/Face.h"

#include <cmath>

using namespace page;
using academy::text;

namespace {
constexpr const char* destinyScene = "17";

// In all of his attributes together, as a change of equipment is counted.
std::int64_t gainOfNextLevel(const Value& minister) {
    // The level is raised in a copy, so the minister's own record keeps the level he really has.
    const Value worn = minister["EquipmentDict"], risen = minister.copy();
    risen.add("Lv", 1);
    const auto powerOf = [&](const Value& record) {
        // The same equipment is given for before and after, which leaves the level in the record
        // as the one difference between the two calls.
        return equipWearMod().getMinisterWearEquipPower({minister["Id"], record, worn, worn}).After.Power;
    };
    return powerOf(risen) - powerOf(minister);
}

// Up to two buttons, ten levels and one, which share their refusal; at the highest level there is
// none.
Row levelRow(const Value& id) {
    const Value minister = ministerMod().getMinisterInfo(id);
    const Value rank = ministerCfgMod().getMinisterRankCfg(minister["Rank"]);
    const std::int64_t level = minister["Lv"].integer();
    const Value next = ministerCfgMod().getMinisterLevelCfg(level + 1, id);
    Row row{.icon = academy::iconOf(id), .title = common("LEVEL", {{"{num}", level}})};
    // No entry for the following level means that he has reached the last one. This has to come
    // before the price, which is read from next.
    if (!next) {
        row.detail = text("HIGHEST_LEVEL");
        return row;
    }
    // The cap of the rank does not hold for the prince. For others it is reached at MaxLv itself:
    // with a MaxLv of 100 a minister of level 100 must be promoted first, one of level 99 need
    // not.
    const bool isCapped = id != SPEC_MINISTER_ID::PRINCE && level >= rank["MaxLv"].integer();
    // The fight is tested first, so a capped minister who is fighting is refused because of the
    // fight. An empty text means no refusal.
    const std::string bar = ministerMod().checkMinisterInFight(id) ? text("IN_FIGHT")
                            : isCapped                             ? text("PROMOTE_FIRST")
                                                                   : "";
    // Makes either button; they differ in label, number of levels and price, and both ask
    // ministerLevelUp.
    const auto rise = [&](const char* label, int times, const Value& silver, const std::string& refusal) {
        const auto run = [id, times](Done done) { ministerGrowthMod().ministerLevelUp(id, times, done); };
        return priced({.label = text(label), .run = run, .refusal = refusal}, ITEMTYPE::SILVER, 0, silver);
    };
    // The cost is scaled by the rank and rounded down before the experience he already has is
    // taken off. A Cost of 1001, a ratio of 0.5 and an Exp of 200 give 500 - 200 = 300 silver.
    const double price = std::floor(next["Cost"].number() * rank["LevelCostRatio"].number()) - minister["Exp"].number();
    if (id != SPEC_MINISTER_ID::PRINCE) {
        row.detail = text("LEVEL_CAP", {{"{num}", rank["MaxLv"]}});
        // At the cap the gain is left out, since the next level can't be bought before the
        // promotion.
        if (const std::int64_t gain = gainOfNextLevel(minister); !isCapped && gain > 0)
            addLine(row.detail, gainText(nextLevel, text("INFO_ATTRIBUTE_TIP") + " +" + amount(gain)));
    }
    // The check yields the silver for ten levels, so one value decides both whether the button
    // appears and what it costs.
    if (const Value ten = ministerGrowthMod().checkMinisterUpgradeTenTimes(id))
        row.actions.push_back(rise("TEN_LEVELS", 10, ten, bar));
    row.actions.push_back(rise("LEVEL_UP", 1, saturated(price), bar));
    return row;
}

// Shows what the next rank brings and costs. Without a next rank the row keeps the detail it
// starts with and has no button.
Row rankRow(const Value& id) {
    const Value rank = ministerMod().getMinisterInfo(id)["Rank"];
    // The costs are taken from next before it is tested, but they are used only after the return
    // for the highest rank.
    const Value next = ministerCfgMod().getMinisterRankCfg(rank.integer() + 1), costs = next["ItemCost"];
    Row row{.icon = Icon::picture("glyph_steps"), .title = academy::rankName(rank), .detail = text("HIGHEST_RANK")};
    if (!next) return row;
    // The notice is hung on the reply, because showPromotion reads the new rank from the record
    // and the held-back attributes from the reply.
    const auto promote = [id](const Done& done) {
        ministerGrowthMod().ministerRankUp(
            id, done.after([id](const Value& reply) { academy::showPromotion(id, reply); }));
    };
    row.detail = text("NEXT_RANK", {{"{name}", next["RankName"]}, {"{num}", next["MaxLv"]}});
    // A single cost is left to the price on the button; two or more are also laid out in the row.
    if (costs.size() > 1) row.awards = costs;
    row.actions = {priced(
        {.label = text("PROMOTE"), .run = promote, .hasDot = ministerGrowthMod().ministerCanInvestiture(id)}, costs)};
    return row;
}

void showStrengthening(Sheet& sheet, const Value& id) {
    // There is one row at most, and none for a minister without a NeedItem. strengthRow gives its
    // row exactly one action, so actions[0] exists.
    for (Row& row : academy::strengthRows(id, academy::Place::academy)) {
        // The talent is looked up by his present strength. If it has no description, the row goes
        // without a detail.
        const Value talent =
            ministerTalentMod().getMinisterRecentTalent(id, ministerMod().getStrengthenWithMinisterId(id).integer());
        row.actions[0].hasDot = ministerGrowthMod().canStrengthen(id);
        if (const auto told = ministerTalentMod().getMinisterTalentCfg(id, talent["TalentType"]))
            row.detail = text("NEXT_TALENT", {{"{num}", talent["UnlockLv"]}, {"{name}", told->Name}});
        sheet.row(std::move(row));
    }
}

// One attribute with its aptitude and total, and a button that spends a single free point on it.
void showAttribute(Sheet& sheet, const Value& id, int type) {
    Row row{.icon = Icon::named(academy::attributeName(type)),
        .title = academy::attributeName(type),
        .detail = text("APTITUDE", {{"{num}", ministerAttributeMod().getMinisterAptitudeWithType(id, type)}}),
        .note = amount(ministerAttributeMod().getMinisterAttributeWithType(id, type))};
    const auto allot = [id, type](const Done& done) {
        // One place for each of the four types, counted from 1: for type 3 the request carries {0,
        // 0, 1, 0}.
        const Value points = Value::list({0, 0, 0, 0});
        points.set(type, 1);
        ministerGrowthMod().ministerAllotAptitude(id, points, done);
    };
    if (ministerMod().getMinisterInfo(id)["AptitudePoint"].integer() > 0) row.actions = {{text("ADD_POINT"), allot}};
    sheet.row(row);
}

void showWelcome(Sheet& sheet, const Value& id) {
    const auto claim = [id](const Done& done) { ministerRecruitMod().getMinisterRecruitAward(id, withAwardBox(done)); };
    // The row vanishes as soon as the record holds anything but 0 here.
    if (ministerMod().getMinisterInfo(id)["HasFirstAward"] == 0)
        sheet.row(
            {.icon = Icon::picture("mark_chest"), .title = text("WELCOME_GIFT"), .actions = {claimButton(claim)}});
}

// Has to keep in step with showCareer: the tests stand for the welcome gift, the costumes, the
// grade, the rank and the strength. A new row with a dot needs its test here too, or the tab won't
// point to it.
bool hasCareerNews(const Value& id) {
    const MinisterGrowthMod& growth = ministerGrowthMod();
    return ministerMod().getMinisterInfo(id)["HasFirstAward"] == 0 || ministerMarksMod().getRedStatus(id) ||
           growth.ministerCanConfer(id) || growth.ministerCanInvestiture(id) || growth.canStrengthen(id);
}

void showCareer(Sheet& sheet, const Value& id) {
    const Value minister = ministerMod().getMinisterInfo(id);
    sheet.status(words("MIAN_SCENCE", "POWER"), amount(minister["FightPower"]));
    sheet.status(text("INFO_ATTRIBUTE_TIP"), amount(ministerAttributeMod().getMinisterAttributeTotalAdd(id)));
    sheet.holding(ITEMTYPE::SILVER, 0);
    showWelcome(sheet, id);
    pavilion::offerCostumes(sheet, ministerMarksMod().getRedStatus(id));
    sheet.row(levelRow(id));
    sheet.row(rankRow(id));
    // gradeRow reads the need of the next grade without testing it, so at the highest grade the
    // row is left out here.
    if (ministerCfgMod().getMinisterGradeCfg(minister["Grade"].integer() + 1)) sheet.row(academy::gradeRow(id));
    showStrengthening(sheet, id);
    // The points bought here are spent in the attribute rows below, whose buttons appear once
    // AptitudePoint is above 0.
    sheet.row({.icon = Icon::picture("glyph_growth"),
        .title = text("APTITUDE_POINTS"),
        .detail = text("POINT_GAIN"),
        .note = amount(minister["AptitudePoint"]),
        .actions = {withPrice({.label = common("BUY"),
                                  .run = [id](const Done& done) { ministerGrowthMod().ministerBuyAptitude(id, done); },
                                  .style = Action::plain,
                                  .question = text("BUY_POINT_QUESTION")},
            priceOf(MinisterGrowthMod::buyAptitude))}});
    // The types run from 1 to 4, matching the four places in the request of showAttribute.
    for (int type = 1; type <= 4; ++type) showAttribute(sheet, id, type);
}
}

// A face marked as a woman's is drawn from its head picture, any other by the minister's id.
Icon academy::iconOf(const Value& id) {
    const Face face = faceOfOwnMinister(id);
    return face.isWoman ? Icon::picture(face.head()) : Icon::minister(id);
}

std::string academy::attributeName(const Value& type) { return textsOf("ACADEMY")["ATTRIBUTE_TYPE_NAME"][type].text(); }

std::string academy::rankName(const Value& rank) {
    // The text made from the number is the fallback for a rank without a RankName.
    return ministerCfgMod().getMinisterRankCfg(rank)["RankName"].text(text("RANK", {{"{num}", rank}}));
}

// Expects that a next grade exists. Whether it can be conferred is asked of the growth module, not
// worked out from the two numbers shown, and that answer sets both the refusal and the dot.
Row academy::gradeRow(const Value& id) {
    const Value minister = ministerMod().getMinisterInfo(id);
    const Value next = ministerCfgMod().getMinisterGradeCfg(minister["Grade"].integer() + 1);
    const bool isEarned = ministerGrowthMod().ministerCanConfer(id);
    return {.icon = Icon::picture("glyph_medal"),
        .title = text("GRADE", {{"{num}", minister["Grade"]}}),
        .detail = text("EXPLOIT", {{"{num}", amount(minister["Exploit"])}, {"{need}", amount(next["NeedExploit"])}}),
        .actions = {{.label = text("CONFER"),
            .run = [id](Done done) { ministerGrowthMod().ministerConfer(id, done); },
            .refusal = isEarned ? "" : text("LACKS_EXPLOIT"),
            .hasDot = isEarned}}};
}

// To be called once the promotion has been answered, as the rank named in the notice is the one
// now in the record.
void academy::showPromotion(const Value& ministerId, const Value& reply) {
    const std::string rank = rankName(ministerMod().getMinisterInfo(ministerId)["Rank"]);
    // The attribute update that came with the reply is kept by the notice and applied when it
    // closes, so the changes don't show while it is still open.
    notice({.title = text("PROMOTION"),
        .text = text("PROMOTED", {{"{name}", ministerName(ministerId)}, {"{rank}", rank}}),
        .closed = [held = reply["attributeUpdateFunc"]] {
            // A reply need not carry an update; closing the notice then does nothing further.
            if (auto* attributes = held.as<HeldBack>()) attributes->apply();
        }});
}

Page academy::ministerPage(const Value& id) {
    // The functions hold the id by value, as they run long after this call has returned. The
    // prince has no destiny tab, and the talents appear only if hasTalents finds something to
    // show.
    return {.title = ministerName(id),
        .tabs = {{.label = text("CAREER"),
                     .show = [id](Sheet& sheet) { showCareer(sheet, id); },
                     .hasDot = [id] { return hasCareerNews(id); }},
            {.label = text("TRAINING"),
                .show = [id](Sheet& sheet) { showTraining(sheet, id); },
                .hasDot = [id] { return ministerGrowthMod().ministerCanBreak(id).canBreak; }},
            {.label = text("DESTINY"),
                .show = [id](Sheet& sheet) { showDestiny(sheet, id); },
                .hasDot = [id] { return destinyAwakenMod().getMinisterCanWake(id); },
                .locked = [] { return sceneLock(destinyScene); },
                .isShown = [id] { return id != SPEC_MINISTER_ID::PRINCE; }},
            {.label = text("TALENTS"),
                .show = [id](Sheet& sheet) { showTalents(sheet, id); },
                .hasDot = [id] { return hasTalentNews(id); },
                .isShown = [id] { return hasTalents(id); }},
            backgrounds(id)}};
}

void academy::open(const Value& id, MinisterTab tab) {
    Page minister = ministerPage(id);
    // firstTab is set from a MinisterTab, so that enum has to follow the order in which
    // ministerPage lists its tabs.
    minister.firstTab = tab;
    page::open(std::move(minister));
}

// Goes through the same tabs as the page itself, so a dot in the list of ministers and the dots
// within his page rest on the same tests.
bool academy::hasNews(const Value& id) { return page::hasNews(ministerPage(id).tabs); }
