/*
 * Opens a page for one dragon emperor, with his skills in one tab and the ranking in the other.
 * The skills are drawn from the tables and the emperor's own levels, already held by the module,
 * so that tab has no request of its own. The ranking is drawn from the reply to its own request,
 * and holds the switch that hides or shows the player there.
 */
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/family/lingSmokePavilion/costumes.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorRequestMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/dragonEmperor/dragonTabs.h"
#include "scene/lingSmokePavilion/pavilion.h"
#include "scene/page/gains.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "value/lists.h"

using namespace page;
using dragonTabs::text;

namespace {
constexpr int ofPower = 1;    // the ranking

// `levels` are the rows of one skill, from its first level on.
Row skillRow(const Value& id, const Value& skillId, const Value& levels) {
    const Value own = dragonEmperorMod().getSingleDragonEmperorSkillData(id, skillId);
    // The rows count from 1, so a skill not yet unlocked, at level 0, has no present row and its
    // first level as the next one. Its name and description then come from that next row. At level
    // 3 of 3 there is no next row, and the skill is marked as done.
    const std::int64_t level = own ? own["Lv"].integer() : 0;
    const Value now = levels[level], next = levels[level + 1];
    const Value told = now ? now : next;
    Row row{.icon = Icon::picture("glyph_bolt"),
        .title = told["Name"].text(text("SKILL", {{"{num}", skillId}})),
        .detail = told["Desc"].text(),
        .note = level > 0 ? common("LEVEL", {{"{num}", level}}) : "",
        .isDone = !next};
    // A locked skill already shows the next row as its description, so the gain is added only
    // where there is a present level to compare it with.
    if (now) addLine(row.detail, gainText(nextLevel, next["Desc"].text()));
    const auto strengthen = [=](const Done& done) {
        dragonEmperorRequestMod().unlockOrUpgradeDragonEmperorSkill(id, skillId, done);
    };
    // The first text is for an upgrade, the second for unlocking. A minister who is no dragon
    // emperor yet sees the price, but is refused.
    if (next)
        row.actions = {priced({.label = textsOf("DRAGON_EMPEROR")["STRENGTHEN"][20][level > 0 ? 1 : 2].text(),
                                  .run = strengthen,
                                  .refusal = dragonEmperorMod().getSingleDragonEmperorData(id) ? "" : text("ASLEEP")},
            next["NeedItem"])};
    return row;
}

void showSkills(Sheet& sheet, const Value& id) {
    sheet.whenEmpty(text("NO_SKILLS"));
    // The pavilion lists no costumes of dragon emperors.
    const Value robe = lingSmokePavilionMod().getDragonEmperorCostumeList(id);
    // The robe gets a row only once the pavilion holds costume data for it.
    if (robe && lingSmokePavilionMod().getRoleCostumeData(ofMinister, robe["CostumeId"]))
        sheet.row(pavilion::wardrobeRow(robe));
    for (const auto& [skillId, levels] : dragonEmperorMod().getSortDragonEmperorSkillCfg(id).fields())
        sheet.row(skillRow(id, skillId, levels));
}

void showRank(Sheet& sheet) {
    const Value reply = sheet.fetched;
    showRanking(sheet, {.rows = reply["RankList"], .myRank = reply["Rank"], .myScore = reply["Score"]});
    const bool isHidden = roleMod().getSettingState("DragonEmperorRank", true);
    const auto change = [isHidden](const Done& done) {
        // The request takes the wanted state, not the present one: 0 if the player is hidden now,
        // 1 if he is shown. Fetching again then brings a ranking that agrees with the new setting.
        dragonEmperorRequestMod().updateMinisterHidenRankSettings(isHidden ? 0 : 1, done.thenFetch());
    };
    sheet.button({.label = text(isHidden ? "SHOW_ME" : "HIDE_ME"), .run = change, .style = Action::plain});
}
}

void dragonTabs::openEmperor(const Value& id) {
    open({.title = ministerName(id),
        .tabs = {{.label = text("SKILLS"), .show = [id](Sheet& sheet) { showSkills(sheet, id); }},
            {.label = common("RANKING"), .show = showRank, .fetch = [id](const Done& done) {
                 dragonEmperorRequestMod().getDragonEmperorRankDataWithMinisterId(id, int(ofPower), done);
             }}}});
}
