/*
 * Shows strife between players and between alliances: one tab lists raids on the player and leads
 * to the enemies, the other lists running battles and leads to declaring a new one. Most rows come
 * from what the view's own fetch returned, and an action that changes them ends by fetching again.
 * The number of the page, and for a battle its id too, live in shared state, because drawing,
 * fetching and turning pages happen in separate closures that outlast the function which made
 * them.
 */
#include "scene/crossCeladon/strifeTabs.h"

#include "enum/CROSS_CELADON_ACTIVITY.h"
#include "modules/expeditions/crossCeladon/CeladonBattleMod.h"
#include "modules/expeditions/crossCeladon/CeladonTeamMod.h"
#include "modules/expeditions/crossCeladon/CeladonVisitMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/alliances.h"
#include "modules/expeditions/crossCeladon/tables.h"
#include "scene/crossCeladon/look.h"
#include "scene/dailyEvent/boxes.h"
#include "scene/dailyEvent/pages.h"
#include "scene/page/pageTurner.h"
#include "tools/time.h"

using namespace page;

namespace crossCeladon {
namespace {
// A full page means that there may be another: 10 rows let the player turn on, 9 do not. When
// exactly 10 exist in all, the next page is empty. The call for the battle's players is given this
// size; the one for raids is not, so its pages have to be equally long.
constexpr int pageSize = 10;
enum ReportType { ofRaids = 1, ofBattle = 2 };

std::string playerName(const Value& player) { return player["NickName"].text(common("NAMELESS")); }

std::string allianceOf(const Value& record) {
    // GetType is set on a copy, so the record that the caller goes on using is left alone.
    const Value named = record.copy();
    named.set("GetType", 1);
    return getAlliesName(named);
}

// The server may close the view, and what was opened from it.
Action viewButton(const std::string& title, const Tab& contents) {
    return {.label = title,
        .run = [title, contents] { openBox({.title = title, .tabs = {contents}, .closeOn = {look().closeEvent}}); },
        .style = Action::plain};
}

Done showingFight(const Done& done) {
    // Adds the fight box to whatever done already does. Callers pass a done that fetches again, so
    // the list beneath is renewed as well.
    return done.after([](const Value& reply) {
        const Value fight = celadonTeamMod().getCrossCeladonFightData(reply, CROSS_CELADON_ACTIVITY::TEAM_ENUM::PVP);
        dailyEvent::showFight(look(), fight, reply["FightAwardList"]);
    });
}

Row reportRow(const Value& report) {
    const std::int64_t damage = report["DestroyLv"].integer();
    Row row{.icon = Icon::player(report),
        .title = text(report["FightResult"] == 1 ? "RAID_DONE" : "RAID_REPELLED", {{"{name}", playerName(report)}}),
        .detail = damage > 0 ? text("DAMAGE", {{"{num}", amount(damage)}}) : "",
        .note = dateToString2(report["ReportTime"], DateForm::dateAndTime)};
    const Value id = report["RecordId"];
    const auto repair = [id](Done done) { celadonBattleMod().fixCrossCeladonReport(id, done.thenFetch()); };
    // Only a raid that did damage can be repaired. With DestroyLv 3 the row names the damage and
    // takes its price from the table's row for 3; with 0 it has neither detail nor button.
    if (damage > 0)
        row.actions = {{.label = text("REPAIR"),
            .run = repair,
            .refusal = dailyEvent::whyNotNow(look()),
            .cost = getTcCrossCeladonDestroy(damage)["ConsumeItemList"][1]}};
    return row;
}

std::string whyNoRaids() {
    // Explains an empty list by the player's level. If raids start at level 5, a player at 4 is
    // told so (4 < 5), while one at 5 reads that there have been none.
    const Value first = getTcCrossCleadonBuildingPvpLv()["Lv"];
    const bool areAhead = crossCeladonMod().role()["Lv"].integer() < first.integer();
    return areAhead ? text("RAIDS_FROM", {{"{num}", amount(first)}}) : text("NO_RAIDS");
}

void showKilnOf(const Value& player, const Done& done) {
    // The kiln's level, score and damage come from the reply, but the name comes from the enemy's
    // row.
    celadonBattleMod().getPlayersGardenData(player["EnemyRid"], done.after([player](const Value& reply) {
        const Value kiln = reply["CeladonRole"];
        notice({.title = playerName(player),
            .text = text("THEIR_KILN", {{"{level}", amount(kiln["Lv"])}, {"{score}", amount(kiln["Score"])},
                                           {"{damage}", amount(kiln["DestroyLv"])}})});
    }));
}

Row enemyRow(const Value& enemy) {
    // Only the enemy's id is needed later, so it is captured alone. The fight is shown and the
    // list of enemies fetched again.
    const auto avenge = [id = enemy["EnemyRid"]](Done done) {
        celadonBattleMod().revengeCrossCeladonEnemy(id, showingFight(done.thenFetch()));
    };
    return {.icon = Icon::player(enemy),
        .title = playerName(enemy),
        .detail = dailyEvent::shared("POWER", {{"{num}", amount(enemy["FightPower"])}}),
        .actions = {{text("KILN"), [enemy](Done done) { showKilnOf(enemy, done); }, Action::plain},
            {.label = text("REVENGE"),
                .run = avenge,
                .style = Action::danger,
                .refusal = dailyEvent::whyNotNow(look())}}};
}

void showEnemies(Sheet& sheet) {
    sheet.whenEmpty(text("NO_ENEMIES"));
    sheet.rows(sheet.fetched["EnemyList"], enemyRow);
}
void fetchEnemies(Done done) { celadonBattleMod().getCrossCeladonEnemyReport(done); }

// The battle that the player's alliance has begun, or the one that another has begun against it.
enum Side { attacking = 0, attacked = 1 };

// The state of one opened battle. The side is fixed on opening, the id is filled in by each fetch,
// and the page is changed by the page turner.
struct Battle {
    Side side;
    Value id = {};
    int page = 1;
};

Row defenderRow(const std::shared_ptr<Battle>& battle, const Value& player) {
    Row row{.icon = Icon::player(player),
        .title = playerName(player),
        .detail = dailyEvent::shared("POWER", {{"{num}", amount(player["FightPower"])}})};
    // The battle's id is read when the button is pressed, through the shared state, while the
    // player's id is fixed with the row.
    const auto attack = [battle, id = player["Rid"]](Done done) {
        const Done again = done.thenFetch();
        celadonBattleMod().attackBattleAiilesPlayerPort(battle->id, id, showingFight(again), again);
    };
    // Whoever is attacked can look at the list but gets no button to fight from it.
    if (battle->side == attacking) row.actions = {dailyEvent::fightButton(look(), attack)};
    return row;
}

Row fightRow(const Value& report) {
    return {.title = text("FOUGHT", {{"{name}", playerName(report)}, {"{other}", report["DefNickName"].text()}}),
        .detail = common(report["FightResult"] == 1 ? "VICTORY" : "DEFEAT"),
        .note = dateToString2(report["ReportTime"], DateForm::dateAndTime)};
}

void openBattle(Side side) {
    // Held by shared pointer, since the closures below run long after this function has returned
    // and must all see the same id and page.
    const auto battle = std::make_shared<Battle>(Battle{side});
    const auto show = [battle](Sheet& sheet) {
        const Value players = sheet.fetched["PlayerList"];
        sheet.whenEmpty(text("ALL_BEATEN"));
        sheet.rows(players, [battle](const Value& player) { return defenderRow(battle, player); });
        // This pointer leads to the page number but shares ownership of the whole Battle, so the
        // turner writes to the very int that fetch reads, and it can't outlive the memory.
        const auto turned = std::shared_ptr<int>(battle, &battle->page);
        showPageTurner(sheet, turned, players.size() >= pageSize);
        const auto fetchFights = [battle](Done done) {
            // The first argument stays 1, so the box shows one page of fights whatever page of
            // players is open.
            celadonBattleMod().getCrossCeladonReportRecord(1, battle->id, ofBattle, done);
        };
        const auto showFights = [](Sheet& fights) { fights.rows(fights.fetched["ReportList"], fightRow); };
        sheet.button(viewButton(text("REPORTS"), {.show = showFights, .fetch = fetchFights}));
    };
    const auto fetch = [battle](Done done) {
        // Runs second: the id of the battle is known only from the reply to entering, and the list
        // of players, the attacks and the reports all need it.
        const auto fetchPlayers = [battle, done](const Value& entered) {
            battle->id = entered["BattleId"];
            celadonBattleMod().getCrossCeladonBattleAlliesPlayerListPort(battle->id, done, battle->page, pageSize);
        };
        // Entering is the first step of every fetch, so turning a page or fetching after an attack
        // enters again and renews the id.
        celadonBattleMod().enterCrossCeladonAlliesBattlePort(fetchPlayers, battle->side);
    };
    openBox({.title = text(side == attacking ? "OUR_BATTLE" : "THEIR_BATTLE"),
        .tabs = {{.show = show, .fetch = fetch}},
        .closeOn = {look().closeEvent}});
}

Row kindRow(const Value& kind, const Value& foe) {
    // Once the declaration is accepted the box of kinds closes, and the battle just begun opens in
    // its place, seen from the attacking side.
    const auto declare = [foe, type = kind["BattleType"]](Done done) {
        celadonBattleMod().useBattleAlliesToBalltePort(
            foe["AlliesId"], foe["CountryId"], type, done.thenClose().after([] { openBattle(attacking); }));
    };
    // The price is the first entry of ConsumeItemList; any further ones are not shown on the
    // button.
    return {.icon = Icon::picture("glyph_campaign"),
        .title = kind["Name"].text(text("BATTLE")),
        .detail = kind["Desc"].text(),
        .actions = {{.label = text("DECLARE"),
            .run = declare,
            .style = Action::danger,
            .refusal = dailyEvent::whyNotNow(look()),
            .cost = kind["ConsumeItemList"][1]}}};
}

void chooseKind(const Value& foe) {
    // The foe is handed on through two closures, so that the declaration at the end still knows
    // its alliance and country.
    dailyEvent::openAffairBox(look(), allianceOf(foe), [foe](Sheet& sheet) {
        sheet.rows(getTcCrossCeladonAlliesBattleCfg(), [foe](const Value& kind) { return kindRow(kind, foe); });
    });
}

void showFoes(Sheet& sheet) {
    sheet.rows(sheet.fetched["AlliesList"], [](const Value& alliance) {
        return Row{.icon = Icon::picture("glyph_alliance"),
            .title = allianceOf(alliance),
            .note = amount(alliance["Score"]),
            .actions = {{common("CHOOSE"), [alliance] { chooseKind(alliance); }}}};
    });
}

void fetchFoes(Done done) { celadonBattleMod().getCrossCeladonBattleAlliesList(done); }

Row battleRow(Side side, const std::string& detail) {
    return {.icon = Icon::picture("glyph_campaign"),
        .title = text(side == attacking ? "OUR_BATTLE" : "THEIR_BATTLE"),
        .detail = detail,
        .actions = {{common("ENTER"), [side] { openBattle(side); }}}};
}

void showBattles(Sheet& sheet) {
    sheet.whenEmpty(text("PEACE"));
    // The player's side gets a single row however many battles were begun: a BattleCount of 3
    // gives one row that names 3, and 0 gives none.
    if (const std::int64_t begun = crossCeladonMod().activity()["BattleCount"].integer(); begun > 0)
        sheet.row(battleRow(attacking, text("BEGUN", {{"{num}", amount(begun)}})));
    // Battles against the player's alliance come from the visit module's state and get a row each;
    // entries whose IsEnemy isn't 1 are passed over here.
    for (const Value& battle : celadonVisitMod().getBattleGoingState()["data"]["BattleGoingList"].items())
        if (battle["IsEnemy"] == attacked) sheet.row(battleRow(attacked, allianceOf(battle)));
    Action declare = viewButton(text("DECLARE"), {.show = showFoes, .fetch = fetchFoes});
    // viewButton sets no refusal, so it is added here, where the closing of the event matters.
    declare.refusal = dailyEvent::whyNotNow(look());
    sheet.button(declare);
}
}

Tab reportsTab() {
    // Made once for the tab and shared by drawing and fetching. When the turner sets it to 2, the
    // next fetch asks for page 2.
    const auto number = std::make_shared<int>(1);
    const auto show = [number](Sheet& sheet) {
        const Value reports = sheet.fetched["ReportList"];
        sheet.whenEmpty(whyNoRaids());
        sheet.rows(reports, reportRow);
        showPageTurner(sheet, number, reports.size() >= pageSize);
        sheet.button(viewButton(text("ENEMIES"), {.show = showEnemies, .fetch = fetchEnemies}));
    };
    const auto fetch = [=](Done done) { celadonBattleMod().getCrossCeladonReportRecord(*number, {}, ofRaids, done); };
    return {text("REPORTS"), show, fetch};
}

Tab battlesTab() {
    // The text doubles as the switch: a reason locks the tab, and an empty string leaves it open.
    // It is asked anew on each call, so joining an alliance unlocks the tab.
    const auto locked = [] { return crossCeladonMod().role()["AlliesId"].text().empty() ? text("NO_ALLIANCE") : ""; };
    return {.label = text("BATTLES"), .show = showBattles, .locked = locked};
}
}
