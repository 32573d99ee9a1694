/*
 * Builds the page of the alliance war, its scene name, its entrance during the siege, and the two
 * functions by which other pages open it or its board. The page has tabs for the line-up, the last
 * battle, the siege and three rankings. Most of what they show lies in the war module, so entering
 * comes first and is repeated after soldiers are sent or recalled. Awards are drawn from that same
 * state, and their dots come from the module's table of red dots.
 */
#include "scene/allianceFight/warPage.h"

#include "classes/mainMap/BuildingTips.h"
#include "enum/CHAT.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceMembershipMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/social/allianceFight/AllianceFightMod.h"
#include "modules/social/allianceFight/AllianceSiegeMod.h"
#include "modules/social/allianceFight/lineUp.h"
#include "scene/SceneManager.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/allianceFight/siegeTab.h"
#include "scene/page/claimState.h"
#include "scene/page/fromNextDay.h"
#include "scene/page/hours.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "value/lists.h"

using namespace page;

namespace {
using allianceFight::text;

constexpr const char* siegeScene = "scene.allianceFight.hetualaScene";

AllianceFightMod& war() { return allianceFightMod(); }
// First the time of the next battle is told, and who has come home from the last one.
void enter(const Reply& entered) {
    // The two requests run one after the other: the second starts only in the callback of the
    // first, and entered is called with the reply of the second.
    allianceMembershipMod().getAllianceInfo([entered](const Value&) { war().enterAllianceFight(1, 10, entered); });
}
std::int64_t soldiersAtSea() { return war().getOwnDispatch()["SoldierNum"].integer(); }
std::string watersName(int line) { return filled(textsOf("INTRODUCE")["JUXING"][line + 1]); }

void sendSoldiers(int line, const Done& done) {
    constexpr int firstDispatch = 1, whole = 100;
    const std::int64_t held = roleMod().getResource("Soldiers");
    // The player picks a percentage, and this turns it into soldiers. Of 1000 held, 35 percent are
    // 350. Of 50 held, 1 percent would be cut to 0, so at least one is sent.
    const auto share = [held](std::int64_t percent) { return std::max<std::int64_t>(held * percent / whole, 1); };
    const auto textOf = [share](std::int64_t percent) { return text("SOLDIERS", {{"{num}", amount(share(percent))}}); };
    // Text and request use the same share of the same number held when the box opened, so what is
    // sent is what the player read.
    pickCount({textOf, Icon::picture("mark_soldiers"), whole, watersName(line)}, [=](std::int64_t percent) {
        // After the soldiers have left, the war is entered anew, and done waits for that, so the
        // page is drawn with the new numbers at home and at sea.
        war().allianceFightAddArmy(line, share(percent), firstDispatch, [done](const Value&) { enter(done); });
    });
}

bool awaitsSoldiers() { return BuildingTips::isOn(BuildingTips::alliance); }

Row watersRow(int line) {
    // Dispatches of no soldiers are left out, so the row counts only members who really have
    // someone in these waters.
    const Value sent = filter(war().getAllianceBattle()["AllianceBattleDispatch"],
        [line](const Value& row) { return row["BattleshipType"] == line && row["SoldierNum"].integer() > 0; });
    double soldiers = 0;
    for (const Value& row : sent.items()) soldiers += row["SoldierNum"].number();
    // Soldiers in whichever waters block a further sending, not just those in this row: they must
    // be recalled first. The mark, on the other hand, goes only to the waters where they are.
    const bool isSent = soldiersAtSea() > 0;
    return {.icon = Icon::picture("glyph_ship"),
        .title = watersName(line),
        .detail = text("LINE_SUMMARY", {{"{members}", sent.size()}, {"{num}", amount(soldiers)}}),
        .actions = {{.label = common("SEND"),
            .run = [line](const Done& done) { sendSoldiers(line, done); },
            .refusal = isSent                                   ? text("RECALL_FIRST")
                       : roleMod().getResource("Soldiers") <= 0 ? text("NO_SOLDIERS")
                                                                : "",
            .hasDot = awaitsSoldiers()}},
        .isMarked = isSent && war().getOwnDispatch()["BattleshipType"] == line};
}

// Who fights for one side there. After a battle `sent` also tells how many are left.
void showSoldiers(Sheet& sheet, const Value& side, int line, const Value& sent = {}) {
    sheet.rows(side["queue"][line], [alliance = side["name"].text(), sent](const Value& member) {
        // The record of the sent soldiers is matched by the member's id. Without `sent`, or for a
        // member missing in it, there is no number left and the detail is the alliance's name
        // alone.
        const Value role = member["roleInfo"], left = findById(sent, "RoleGuid", member["rid"])["LeftNum"];
        return Row{.icon = Icon::player({{"SmallHeadId", role["smallHeadId"]}, {"HeadFrameId", role["headFrameId"]}}),
            .title = role["name"] == "" ? common("NAMELESS") : role["name"].text(),
            .detail = left ? alliance + " · " + common("LEFT", {{"{num}", amount(left)}}) : alliance,
            .note = amount(member["solider"]),
            .isMarked = isSameId(member["rid"], roleMod().getRid())};
    });
}

void showFleet(const Value& reply) {
    // Converted once when the reply arrives and then kept by the box, which needs nothing more
    // from the server.
    const auto show = [own = allianceFight::convertFightData(reply)["self"]](Sheet& sheet) {
        for (int line = 1; line <= allianceFight::battleLines; line++) {
            // Waters without own soldiers get no heading.
            if (own["queue"][line].size() == 0) continue;
            sheet.heading(watersName(line));
            showSoldiers(sheet, own, line);
        }
    };
    openBox({.title = text("FLEET"), .tabs = {{.show = show}}});
}

// Those whom the alliance has named for its last battle.
void showFinalists(Sheet& sheet) {
    const Value named = war().getFinalBattleList();
    // The heading depends on the list, so an alliance that has named nobody shows nothing here at
    // all.
    if (named.size() > 0) sheet.heading(text("FINALISTS"));
    sheet.rows(named, [](const Value& member) -> Row {
        return {.icon = Icon::player(member), .title = member["NickName"].text(common("NAMELESS"))};
    });
}

void showLineUp(Sheet& sheet) {
    constexpr int recallAll = 1;
    sheet.countdown(text("BATTLE_IN"), allianceMembershipMod().getBattleTime());
    sheet.status(text("AT_HOME"), amount(roleMod().getResource("Soldiers")));
    sheet.status(text("AT_SEA"), amount(soldiersAtSea()));
    // Once the rankings have closed, the player is told so before he sends anyone to a battle that
    // no longer counts for them.
    if (hasPassed(war().getActivityTime().rankingClose)) sheet.paragraph(text("UNCOUNTED"));
    sheet.numberedRows(allianceFight::battleLines, watersRow);
    showFinalists(sheet);
    sheet.button(
        {text("FLEET"), [](const Done& done) { war().getSendArmyInfo(done.after(showFleet)); }, Action::plain});
    // As after sending, the war is entered anew before done is called; the recall's own reply is
    // not used.
    sheet.button({.label = text("RECALL"),
        .run = [](const Done& done) { war().getArmyBack(recallAll, [done](const Value&) { enter(done); }); },
        .style = Action::plain,
        .refusal = soldiersAtSea() > 0 ? "" : text("NONE_AT_SEA")});
}

Row battleAwardRow(const char* title, const char* kind, const Value& isClaimed, const Value& awards, Deed claim) {
    // The state comes from two sources: whether the award has been taken, which is 1 in the
    // record, and whether the module has a red dot for its kind. That kind must match the key in
    // the module's table.
    const StepState state = claimState(isClaimed == 1, war().getAwardRedDict(kind));
    return taskRow(text(title), {}, awards, state, std::move(claim));
}

void showBattleAwards(Sheet& sheet) {
    using Type = AllianceFightMod::AwardType;
    // The alliance's award is recorded with the match and the two personal ones with the player's
    // own dispatch, so the flags come from different records.
    const Value own = war().getOwnDispatch(), match = war().getAllianceBattle()["AllianceMatchData"];
    Row ofAlliance = battleAwardRow("ALLIANCE_AWARD", "AllianceAward", match["IsAward"], war().getAllianceAward(),
        [](Done done) { war().getAllianceBattleAwards(Type::alliance, done); });
    // Set after the row is built, as taskRow is given no detail: either who collected the award
    // for the alliance, or that it is meant for winners.
    ofAlliance.detail = match["Getter"] ? text("COLLECTED_BY", {{"{name}", match["Getter"]}}) : text("FOR_WINNERS");
    sheet.row(ofAlliance);
    sheet.row(battleAwardRow("FIGHT_AWARD", "FightAward", own["IsAward"], war().getFightAward(),
        [](Done done) { war().getAllianceBattleAwards(Type::personal, done); }));
    // The award for kills has a request of its own, and its row names no items, since an empty
    // list is passed.
    sheet.row(battleAwardRow("KILL_AWARD", "KillHeadAward", own["IsKillHeadAward"], {},
        [](Done done) { war().getAllianceBattleKillAwards(done); }));
}

std::string outcome(bool isWon) { return common(isWon ? "VICTORY" : "DEFEAT"); }

// Whoever has won more of the waters has won the battle.
void showOutcome(Sheet& sheet, const Value& winners) {
    if (winners.size() == 0) return;
    // A winner of 1 stands for the player's own alliance, and every other entry counts for the
    // foe. Winners 1, 2, 1 give 2 : 1 and a victory.
    const auto isOwn = [](const Value& winner) { return winner == 1; };
    const int own = filter(winners, isOwn).size(), foes = winners.size() - own;
    sheet.status(outcome(own > foes), std::to_string(own) + " : " + std::to_string(foes));
}

void showBattle(Sheet& sheet) {
    const Value battle = sheet.fetched, lineUp = allianceFight::convertFightData(battle), own = lineUp["self"],
                enemy = lineUp["enemy"], winners = battle["WinnerList"];
    showOutcome(sheet, winners);
    showBattleAwards(sheet);
    for (int line = 1; line <= allianceFight::battleLines; line++) {
        // Waters where neither side had soldiers are passed over; one side is enough for a
        // heading.
        if (own["queue"][line].size() + enemy["queue"][line].size() == 0) continue;
        const std::string result =
            text("LINE_RESULT", {{"{waters}", watersName(line)}, {"{own}", amount(own["totalSoliders"][line])},
                                    {"{enemy}", amount(enemy["totalSoliders"][line])}});
        // Without a winner for these waters only the numbers of both sides are given, with no word
        // on who won.
        sheet.heading(winners[line] ? result + " · " + outcome(winners[line] == 1) : result);
        // Own soldiers are matched with the alliance's list and the enemy's with theirs; swapped,
        // the number left would not be found.
        showSoldiers(sheet, own, line, battle["AllianceDataList"]);
        showSoldiers(sheet, enemy, line, battle["EnemyDataList"]);
    }
}

Ranking rankingOf(const Value& list) {
    const Value record = war().getRankAwardCfg(list);
    // The first value present is taken: a player's name, then an alliance's, then the first entry
    // of a list. The score follows the same way, from Score or the second entry.
    const auto rowOf = [](const Value& row) {    // those of the siege are lists
        return Row{.title = firstOf({row["NickName"], row["AllianceName"], row[1]}).text(common("NAMELESS")),
            .note = amount(firstOf({row["Score"], row[2]}))};
    };
    return {.rows = record["RankList"], .myRank = record["Rank"], .myScore = record["Score"], .rowOf = rowOf};
}

Tab rankingTab(const char* label, const char* list) {
    // The lambdas keep the bare pointer to the list's name, so it must be a literal or live as
    // long as the tab.
    const auto show = [list](Sheet& sheet) {
        const Value record = war().getRankAwardCfg(list);
        Ranking ranking = rankingOf(list);
        // The awards can be opened only when there is a record, since the dialog takes it as its
        // configuration.
        if (record)
            ranking.showAwards = [record] { showRankAwardDialog({.activityCfg = {{record, "alliance_fight"}}}); };
        showHours(sheet, {record});
        showRanking(sheet, ranking);
    };
    const auto fetch = [list](const Done& done) { war().initRankAwardCfg(list, done); };
    return {text(label), show, fetch, [list] { return war().getAwardRedDict(list); }};
}

// The battle, the close of the rankings and the end of the siege: each opens awards, of which only a new entry tells.
Value whatIsOver() {
    // Three plain truths and not the times themselves, so the value changes just when one of the
    // moments passes and not with every second.
    return Value::list(
        {hasPassed(allianceMembershipMod().getBattleTime()), hasPassed(war().getActivityTime().rankingClose),
            hasPassed(allianceSiegeMod().getAllianceSiege()["FightEndTime"])});
}

// Opened once the server lets the player in; else only the reason is told.
Page warPage(bool beginsWithSiege) {
    const auto fetchBattle = [](Done done) {
        // The alliance's id is read when the tab is fetched, not when the page is built.
        war().getAllianceBattleFightResult(allianceMod().getAlliance()["Id"], done);
    };
    // The same three kinds as the rows in showBattleAwards; a new award there needs its kind here,
    // or the tab shows no dot for it.
    const auto hasBattleAward = [] {
        return war().getAwardRedDict("AllianceAward") || war().getAwardRedDict("FightAward") ||
               war().getAwardRedDict("KillHeadAward");
    };
    // The line-up has no fetch of its own and draws what the page's fetch, the entering, has
    // brought. The battle does have one, as its result is a separate request.
    Page page{.title = text(beginsWithSiege ? "HETUALA" : "WAR"),
        .tabs = {{.label = text("LINE_UP"), .show = showLineUp, .hasDot = awaitsSoldiers},
            {text("BATTLE"), showBattle, fetchBattle, hasBattleAward}},
        .fetch = fromNextDay([](const Done& done) { enter(done); }),
        .rules = introduceAllianceWar,
        .chat = CHAT::ALLIANCE,
        .dependsOn = whatIsOver};
    allianceFight::addSiege(page);
    // This must stand right after the siege is added and before the rankings. Two tabs and the
    // siege make 3, which is the siege's own place counted from 1.
    if (beginsWithSiege) page.firstTab = int(page.tabs.size());
    page.tabs.push_back(rankingTab("POINTS", "integral"));
    page.tabs.push_back(rankingTab("KILLS", "kill"));
    page.tabs.push_back(rankingTab("SIEGE_RANKING", "hetuala"));
    // The condition belongs to the tab pushed last, so the siege's ranking must stay the last one
    // added before it. It shows while there is a siege, or while an award from one still waits.
    page.tabs.back().isShown = [] {
        return allianceSiegeMod().getAllianceSiege().size() > 0 || war().getAwardRedDict("hetuala");
    };
    return page;
}

bool isSiegeTime() {
    // Without an alliance or an opening date the answer is no, before the times of the round are
    // even asked for.
    if (!allianceMod().checkInAlliance() || !dataMod().getRoleData("AllianceBattleOpeningDate")) return false;
    const AllianceFightMod::Round round = war().getSyncActivityTime();
    // The entrance is there from the start of the round until its end has passed.
    return hasPassed(round.start) && !hasPassed(round.end);
}

// Under this scene name the page opens on the siege. The plus turns the lambda into a plain
// function pointer.
const PageName name(
    siegeScene, +[] { return warPage(true); });
// The war is entered first, and the scene is changed only in the callback. Whether the entrance is
// shown goes by the round's times, its dot by the player's own data.
const EntranceOf entrance({.way = Entrance::event,
    .label = {"ALLIANCE", "HETUALA"},
    .glyph = "glyph_wall",
    .open = [] { enter([](const Value&) { sceneManager().goTo(siegeScene); }); },
    .isShown = isSiegeTime,
    .hasRedDot = [] { return allianceMod().checkInAlliance() && dataMod().getRoleData("AllianceBattleRankRed"); },
    .events = {"ui_update_hetuala_btn_visible", "ui_update_hetuala_btn_red_point"}});
}

void openAllianceWar(const Done& done) {
    // Here the page begins with the line-up, unlike the one opened under the scene name.
    enter(done.after([] { open(warPage(false)); }));
}
// Reads what the module already holds for this list: nothing is fetched first, and unlike in the
// tabs no way to the awards is added.
void showAllianceWarBoard(const Value& list) { rankingBox({}, rankingOf(list)); }
