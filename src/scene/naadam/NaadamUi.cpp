/*
 * Opens the festival's boxes: search grounds, treasure, fight results and rankings. The modules
 * call in through NaadamUi with a server reply or a pool number, and the functions turn that into
 * a notice, a question or a sheet. Buttons send their requests through the pool and affair
 * modules, with a Done that also closes the box. The sheets read the role record when drawn, not
 * when the box is asked for.
 */
#include "scene/naadam/NaadamUi.h"

#include "enum/ITEMTYPE.h"
#include "modules/expeditions/naadam/NaadamAffairMod.h"
#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "modules/expeditions/naadam/NaadamPoolMod.h"
#include "modules/expeditions/naadam/NaadamRankMod.h"
#include "modules/expeditions/naadam/NaadamVisitMod.h"
#include "scene/SceneManager.h"
#include "scene/naadam/naadamTabs.h"
#include "scene/page/boxes.h"

using namespace naadamPage;
using namespace page;

namespace {
std::string poolName(int pool) { return textsOf("NAADAM")["POOLS"][pool].text(); }

// The unlock status picks what the row offers: a prestige hint, a note, an unlock button or a
// choose button. A pool without a known status counts as locked.
Row poolRow(int pool, bool isNew) {
    using Unlock = NaadamPoolMod::Unlock;
    const Unlock status = NaadamPoolMod::judgeUnlockStatus(pool).value_or(Unlock::locked);
    const Value needed = naadamMod().getSearchPoolInfo(pool)["UnlockPrestige"];
    // Only the last pool has a waiting time; for the others 0 leaves the choose button without a
    // refusal.
    const std::int64_t wait = pool == NaadamPoolMod::lastPool ? NaadamPoolMod::getChangePoolTime() : 0;
    Row row{.icon = Icon::picture("glyph_map"), .title = poolName(pool), .isMarked = isNew};
    if (status == Unlock::locked) row.detail = text("NEEDS_PRESTIGE", {{"{num}", amount(needed)}});
    if (status == Unlock::current) row.note = text("CURRENT");
    if (status == Unlock::possible)
        row.actions = {
            {text("UNLOCK"), [pool](const Done& done) { naadamPoolMod().unlockSearchPool(pool, done.thenClose()); }}};
    if (status == Unlock::unlocked)
        row.actions = {{.label = common("CHOOSE"),
            .run = [pool](const Done& done) { naadamPoolMod().changeSearchPool(pool, done.thenClose()); },
            .refusal = wait > 0 ? text("RETURN_IN", {{"{time}", timeLeft(wait)}}) : ""}};
    return row;
}

void useTreasure(const Done& done) {
    // The prestige is read here, before the request goes out, so that firstShowEventPool gets the
    // old value to compare with once the notice is closed.
    const auto show = [before = naadamMod().getRoleRecord()["PrestigeValue"].integer()](const Value& reply) {
        const Value gains = reply["specialAwardList"];
        // The gains come by position, counted from 1: score, prestige, hada, alliance score.
        notice({.text = gainsText(
                    {{"SCORE", gains[1]}, {"PRESTIGE", gains[2]}, {"HADA", gains[3]}, {"ALLIANCE_SCORE", gains[4]}}),
            .awards = reply["AwardList"],
            .closed = [before] { naadamPoolMod().firstShowEventPool(before); }});
    };
    naadamAffairMod().useTreasure(NaadamAffairMod::treasureItem, done.thenClose().after(show));
}

// True while the visit scene is found in the scene manager.
bool isInside() { return bool(sceneManager().find(NaadamVisitMod::scene)); }
}

// The box that follows tells of the new grounds itself.
void NaadamUi::unlockLotteryBox(int, Callback<> closed) { closed(); }

// Pools count from 1, so a fresh value of 0 marks no row and leaves out the paragraph. With pool 3
// and isNew set, row 3 is marked; with isNew unset, pool has no effect. Outside the visit scene
// the call does nothing.
void NaadamUi::showEventPool(int pool, bool isNew) {
    const auto show = [fresh = isNew ? pool : 0](Sheet& sheet) {
        sheet.status(text("PRESTIGE"), amount(naadamMod().getRoleRecord()["PrestigeValue"]));
        if (fresh > 0) sheet.paragraph(text("POOL_OPEN", {{"{name}", poolName(fresh)}}));
        sheet.numberedRows(NaadamPoolMod::lastPool, [fresh](int number) { return poolRow(number, number == fresh); });
    };
    if (isInside()) openBox({.title = text("GROUNDS"), .tabs = {{.show = show}}});
}

// onGo runs only if the player confirms. The amount is the boss module's needed prestige in both
// cases; just the wording differs.
void NaadamUi::lackPopularityPopups(Callback<> onGo, bool isForSecret) {
    question({.text = text(isForSecret ? "SECRET_NEEDS" : "BOSS_NEEDS",
                  {{"{num}", amount(naadamBossMod().getNeededPrestige())}}),
        .confirm = std::move(onGo)});
}

void NaadamUi::createTreasure() {
    const auto show = [](Sheet& sheet) {
        sheet.holding(ITEMTYPE::SPECIAL_ITEM, NaadamAffairMod::treasureItem);
        sheet.paragraph(text("TREASURE_GIVES"));
        // whyShut is asked while the sheet is drawn, so the refusal matches the hours at that
        // moment.
        sheet.button(
            spending({.label = text("USE"), .run = useTreasure, .refusal = whyShut()}, NaadamAffairMod::treasureItem));
    };
    openBox({.title = text("TREASURE"), .tabs = {{.show = show}}});
}

// Any kind other than killed is shown as an escape.
void NaadamUi::createBossCalPopups(const Value& tally, Tally kind) {
    notice({.title = text(kind == Tally::killed ? "BOSS_KILLED" : "BOSS_ESCAPED"),
        .text = text("TALLY", {{"{num}", amount(tally["HurtNum"])}, {"{rank}", amount(tally["Rank"])},
                                  {"{score}", amount(tally["AllianceScore"])}}),
        .awards = tally["AwardList"]});
}

void NaadamUi::createSecretSuccess(const Value& result) {
    awardBox({.title = text("SECRET"), .text = text("SECRET_WON"), .awards = result["AwardList"]});
}

// Any ranking other than personal shows the alliance list. Each list keeps the player's place
// under a different key, which rankingOf needs.
void NaadamUi::createCrossNaadamLeaderboard(int ranking, const Value& reply) {
    rankingBox({}, ranking == NaadamRankMod::personal ? rankingOf(reply["PersonalRankInfo"], "PersonalRank")
                                                      : rankingOf(reply["AllianceRankInfo"], "AllianceRank"));
}

void NaadamUi::createCrossNaadamBossLeaderboard(const Value& reply) {
    rankingBox({}, rankingOf(reply["RankInfo"], "Rank"));
}
