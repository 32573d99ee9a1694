/*
 * Builds the tab that lists open fights, and the pages of the boss and of the secret place. The
 * tab's rows enter a scene through the boss or secret module; NaadamUi then opens the matching
 * page, which is redrawn on the events it names and ends when its stage is gone. Nearly all state
 * lives in the boss, secret, holder and chest modules, and the page functions read it at each
 * drawing. After closing, collectTallies asks for the scene data again.
 */
#include "enum/NAADAM_ACTIVITY.h"
#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "modules/expeditions/naadam/NaadamChestMod.h"
#include "modules/expeditions/naadam/NaadamHolderMod.h"
#include "modules/expeditions/naadam/NaadamSecretMod.h"
#include "modules/expeditions/naadam/NaadamVisitMod.h"
#include "scene/SceneManager.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/naadam/NaadamUi.h"
#include "scene/naadam/naadamTabs.h"
#include "scene/page/fights.h"
#include "scene/page/pickers.h"
#include "scene/page/strength.h"
#include "tools/time.h"

using namespace NAADAM_ACTIVITY;
using namespace naadamPage;
using namespace page;

namespace {
Value boss() { return naadamBossMod().getBossInfo(); }
std::string bossName() { return NaadamBossMod::getBossCfg(boss()["BossId"])["Name"].text(text("BOSS")); }

// The stages of boss and secret place are numbered through.
std::string stageName(int stage) { return textsOf("NAADAM")["STAGES"][stage].text(); }

// Without a window there is no stage running, and the countdown is left out.
void showStage(Sheet& sheet, const std::optional<StageWindow>& window) {
    if (window) sheet.countdown(stageName(window->stage), window->end);
}

// Both rows and the tab's dot share one flag, so entering either fight clears the dot everywhere.
Row fightRow(const Icon& icon, const std::string& name, const StageWindow& window, const Deed& enter) {
    const auto look = [enter](const Done& done) {
        naadamBossMod().setEnterBossScene(false);    // also if the player's prestige is too low
        enter(done);
    };
    return {.icon = icon,
        .title = name,
        .detail = stageName(window.stage) + " " + timeLeft(window.end),
        .actions = {{.label = common("ENTER"), .run = look, .hasDot = naadamBossMod().getEnterBossScene()}}};
}

void showFights(Sheet& sheet) {
    const Value next = naadamBossMod().getNextBossInfo();
    sheet.status(text("PRESTIGE"), amount(naadamMod().getRoleRecord()["PrestigeValue"]));
    // Boss and secret place have separate windows, so one row, both or neither may appear above
    // the next boss.
    if (const auto window = naadamBossMod().getBossCurrentWindow())
        sheet.row(fightRow(
            Icon::foe(bossName()), bossName(), *window, [](Done done) { naadamBossMod().enterBossScene(done); }));
    if (const auto window = naadamSecretMod().getSecretCurrentWindow())
        sheet.row(fightRow(Icon::picture("glyph_tent"), text("SECRET"), *window,
            [](Done done) { naadamSecretMod().enterSecretScene(done); }));
    sheet.row({.icon = Icon::picture("glyph_hourglass"),
        .title = text("NEXT_BOSS", {{"{name}", next["NextBossName"].text(text("BOSS"))}}),
        .progress = {next["CrossPrestige"].integer(), next["BasePrestige"].integer()},
        .detail = text("SUMMONING")});
}

// The reply is stored first, because the dialog is built from what the module returns and not from
// the reply.
void showBossAwards(const Value& reply) {
    naadamBossMod().setBossRankAwardData(reply);
    showRankAwardDialog({.activityCfg = {{naadamBossMod().getBossRankAwardData(), "cross_naadam_boss", 1}}});
}

// The damage comes from the reply, but whether the hit was fatal comes from the boss info, which
// must be up to date by the time this runs.
void showHit(const Value& reply) {
    showFight({.foe = Icon::foe(bossName()),
        .harm = amount(reply["AwardInfo"]["Damage"]),
        .isFatal = boss()["BossBlood"].number() <= 0});
}

void showBoss(Sheet& sheet) {
    constexpr int attackCost = 1;    // `ConsumeType`
    const bool isAlive = boss()["BossBlood"].number() > 0;
    const bool isFighting = naadamBossMod().getBossCurrentStage() == NAADAM_BOSS_STAGE::BOSS_FIGHTING;
    // The price is that of the coming attack: after 2 battles it is asked for number 3.
    const Value cost = NaadamBossMod::getNeedVitOnAttackBoss(boss()["BossBattleNum"].integer() + 1, attackCost);
    showVitality(sheet);
    showStage(sheet, naadamBossMod().getBossCurrentWindow());
    Row row{.icon = Icon::foe(bossName()), .title = bossName()};
    if (!isAlive) row.detail = text("KILLED_BY", {{"{name}", boss()["KillNickName"].text(common("NAMELESS"))}});
    else
        row.detail =
            text("HEALTH", {{"{num}", amount(boss()["BossBlood"])}, {"{most}", amount(boss()["BossMaxBlood"])}});
    // The attack needs both a living boss and the fighting stage. In other stages the row shows
    // the health alone.
    if (isAlive && isFighting) {
        row.note = cost ? text("ATTACK_COSTS", {{"{num}", amount(cost)}}) : "";
        // The first attacks are cheap.
        const bool isDearer = naadamBossMod().checkShowAttackingBossPopup();
        // The cost is part of the silencedAs name, so a question silenced at cost 2, as
        // naadamBoss2, comes back at cost 3, as naadamBoss3. Without a known cost the tiredness
        // check counts 1.
        row.actions = {{.label = text("ATTACK"),
            .run = [](const Done& done) { naadamBossMod().fightBoss(done.after(showHit)); },
            .style = Action::danger,
            .refusal = whyTired(vitalityCounter(), cost.integer(1)),
            .question = isDearer ? text("ATTACK_DEARER", {{"{num}", amount(cost)}}) : "",
            .silencedAs = "naadamBoss" + cost.text()}};
    }
    sheet.row(row);
    showRanking(sheet, rankingOf(naadamBossMod().getBossRankInfo(), "Rank"));
    sheet.button({common("RANK_AWARDS"),
        [](const Done& done) { naadamBossMod().getNaadamBossBoardData(done.after(showBossAwards)); }, Action::plain});
}

bool isHolderFight() { return naadamSecretMod().getSecretCurrentStage() == NAADAM_SECRET_STAGE::HOLDER_FIGHTING; }

// Ministers who have already fought stay in the picker but are refused. The reply itself isn't
// read: the fight counts as won if the player is the holder afterwards.
void attackHolder(const Done& done) {
    const auto refusalOf = [](const Value& id) {
        return containsId(naadamSecretMod().getSecretFightedMinisterList(), id) ? text("HAS_FOUGHT") : "";
    };
    const Done shown = done.after([] { fightBox(naadamHolderMod().checkOwnHolder(), {}); });
    pickMinister({.noteOf = strengthOf, .refusalOf = refusalOf},
        [shown](const Value& id) { naadamSecretMod().attackSecretHolder(id, shown); });
}

// An empty RoleGuid means that nobody holds the place, and the row keeps its first title and icon.
// Holding by the player or by the alliance both count as ours.
Row holderRow() {
    const Value holder = naadamHolderMod().getKillInfo();
    const bool isOurs = naadamHolderMod().checkOwnHolder() || naadamHolderMod().checkOwnHolderAlliance();
    Row row{.icon = Icon::picture("glyph_tent"), .title = text("NO_HOLDER"), .isMarked = isOurs};
    if (!holder["RoleGuid"].text().empty()) {
        row.icon = Icon::minister(holder["MinisterId"]);
        row.title = text("HELD_BY", {{"{name}", holder["NickName"].text(common("NAMELESS"))}});
        row.detail =
            text("HOLDER", {{"{num}", amount(holder["MinisterBlood"])}, {"{wins}", amount(holder["KillNum"])}});
        row.note = formatTime(naadamHolderMod().getSecretHolderTime());
    }
    // An unheld place can be attacked too, since isOurs is then the only bar within the holder
    // stage.
    if (isHolderFight() && !isOurs) row.actions = {{text("ATTACK"), attackHolder, Action::danger}};
    return row;
}

void showWins() { rankingBox(text("MOST_WINS"), rankingOf(naadamSecretMod().getKillRankList(), "Rank")); }

void showSecret(Sheet& sheet) {
    // Lists count from 1, so this is the leader. With an empty ranking it has no value and the row
    // is left out.
    const Value top = naadamHolderMod().getSecretRankInfo()["RankList"][1];
    sheet.status(text("OUR_TIME"), formatTime(naadamHolderMod().getOwnAllianceHolderTime()));
    showStage(sheet, naadamSecretMod().getSecretCurrentWindow());
    sheet.row(holderRow());
    if (top)
        sheet.row({.title = top[NaadamHolderMod::name].text(common("NAMELESS")),
            .detail = text("LEADS", {{"{time}", timeSpan(NaadamSecretMod::getSecretHoldingMaxTime())}}),
            .note = formatTime(naadamHolderMod().getTopHolderTime()),
            .awards = NaadamSecretMod::getSecretAwardlist(),
            .place = 1,
            .isMarked = naadamHolderMod().checkOwnAllianceTop()});
    // The chest row exists only while there is a chest. Until checkSecretRedReceived agrees, the
    // button stays visible with a refusal, and a ReceiveStatus of 1 marks the row as done.
    if (naadamChestMod().checkSecretRedExist())
        sheet.row({.icon = Icon::picture("mark_chest"),
            .title = text("CHEST"),
            .actions = {{.label = text("OPEN"),
                .run = [](Done done) { naadamChestMod().openSecretChest(done); },
                .refusal =
                    naadamChestMod().checkSecretRedReceived() ? "" : textsOf("NAADAM")["SECRET_CHEST"][2].text()}},
            .isDone = naadamChestMod().getSecretRed()["ReceiveStatus"] == 1});
    sheet.button({text("MOST_WINS"), showWins, Action::plain});
}

// Runs once a second while the secret page is open. The holder's time is moved on locally, and
// only in the holder stage. At most one chest opener is announced per call, so toasts don't pile
// up in the same second.
void passSecretSecond() {
    if (isHolderFight()) naadamHolderMod().addSecretHolderSecTime();
    if (const Value opener = naadamChestMod().getNextSecretChestPushData()["NickName"])
        Module::toast(text("CHEST_OPENED", {{"{name}", opener}}));
}

// The main data tell whether a fight has left awards.
void collectTallies() {
    // If the player has left the visit scene, there is nothing to refresh and no request is sent.
    if (sceneManager().find(NaadamVisitMod::scene)) naadamVisitMod().getSceneData();
}
}

// The dot needs both the unseen flag and a running stage of boss or secret place, so a flag left
// from an ended fight doesn't light it.
Tab naadamPage::bossTab() {
    const auto hasNews = [] {
        return naadamBossMod().getEnterBossScene() &&
               (naadamBossMod().getBossCurrentStage() || naadamSecretMod().getSecretCurrentStage());
    };
    return {text("BOSS"), showFights, [](Done done) { naadamVisitMod().getSecondSceneData(done); }, hasNews};
}

// isOver is judged by the stage and not by the boss's health, so the page stays open after a kill,
// with its ranking, until the stage ends.
void NaadamUi::naadamBossDialog() {
    open({.title = bossName(),
        .tabs = {{.show = showBoss}},
        .refreshOn = {"naadam_boss_hp_update", "naadam_update_boss_rank"},
        .isOver = [] { return !naadamBossMod().getBossCurrentStage(); },
        .closed = collectTallies});
}

// Chest pushes are only saved on arrival; passSecretSecond announces them later. cleanUp drops
// what is left, so that old openers aren't announced when the page is next opened.
void NaadamUi::naadamSecretDialog() {
    open({.title = text("SECRET"),
        .tabs = {{.show = showSecret}},
        .refreshOn = {"naadam_holder_update", "naadam_holder_hp_update", "naadam_secret_chest_new"},
        .hears = {{"push17338", [](const Value& push) { naadamChestMod().saveSecretChestPushData(push["data"]); }}},
        .isOver = [] { return !naadamSecretMod().getSecretCurrentStage(); },
        .eachSecond = passSecretSecond,
        .cleanUp = [] { naadamChestMod().cleanSecretChestPushData(); },
        .closed = collectTallies});
}
