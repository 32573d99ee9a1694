/*
 * Draws the tabs and boxes of the ruins for whichever variant a Look describes. On the map a
 * minister is sent to a square or moved between squares; the tab of the own square then offers
 * what was found there: chests, rivals and a further search. Points are first carried and can be
 * lost in fights until they are secured. State is read from the module behind the Look at each
 * drawing, and actions take the sheet's answer along to report back. Lambdas copy the Look, so
 * they do not depend on the caller's object.
 */
#include "scene/ancientSeal/ruinsTabs.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/StageWindow.h"
#include "scene/SceneManager.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/page/boxButton.h"
#include "scene/page/fights.h"
#include "scene/page/hours.h"
#include "scene/page/pickers.h"
#include "scene/page/strength.h"
#include "tools/time.h"

using namespace page;

namespace ruinsPage {
std::string text(Key key, const Value& values) { return filled(textsOf("ANCIENT_SEAL")["PAGE"][key], values); }

namespace {
Value leastLevel() { return cfgManager()["envset"]["MINISTER_ANCIENT_SEAL_MIN_LV"]; }

// Needs both a square and strength left. A minister with square 5 and strength 0 is not on the
// map, so the next tap on a square sends a new one.
bool isOnMap(const RuinsPlay& ruins) {
    const Value role = ruins.getRuinsRoleInfo();
    return role["SquareNum"].integer() > 0 && role["MinisterBlood"].integer() > 0;
}

// Refuses what is allowed at any hour until the ruins end: opening chests, drinking potions and
// securing points. Moving, fighting and searching go by whyShut, which also minds the daily hours.
std::string whyOver(const RuinsPlay& ruins) {
    return hasPassed(ruins.getActivityDateInfo("RuinsDate")["RuinsDateEnd"]) ? text("OVER") : "";
}

// Empty while the ruins are open.
std::string whyShut(const RuinsPlay& ruins) {
    // The end is checked first, so that after it the player reads that the ruins are over and not
    // merely shut for now.
    if (std::string over = whyOver(ruins); !over.empty()) return over;
    const bool isOpen =
        isNowBetween(ruins.getActivityDateInfo("dayTimeStart"), ruins.getActivityDateInfo("dayTimeEnd"));
    return isOpen ? "" : text("SHUT");
}

void showBanner(Sheet& sheet, const RuinsPlay& ruins) {
    const Value role = ruins.getRuinsRoleInfo();
    sheet.status(text("STRENGTH"), amount(role["MinisterBlood"]));
    sheet.status(text("CARRIED"), amount(role["InSidePoint"]));
    sheet.status(text("SECURED"), amount(role["OutSidePoint"]));
    showHours(sheet, ruins.playTimes());
}

void sendMinister(const Look& look, const Value& square, const Done& done) {
    // Checked for each minister offered. The level comes first, so one that is too low gets that
    // reason even if it was sent before.
    const auto refusalOf = [look](const Value& id) {
        if (!RuinsPlay::checkMinister(id)) return text("TOO_LOW", {{"{num}", leastLevel()}});
        return look.ruins().judgeCanSend(id) ? "" : text("WAS_SENT");
    };
    pickMinister({.noteOf = strengthOf, .refusalOf = refusalOf},
        [=](const Value& id) { look.ruins().dispatchMinister(square, id, done); });
}

Cell squareCell(const Look& look, const Value& square) {
    const RuinsPlay& ruins = look.ruins();
    // The square number alone is not enough, as it may still be set when the strength is used up.
    const bool isOwn = isOnMap(ruins) && isSameId(ruins.getRuinsRoleInfo()["SquareNum"], square);
    // Whether to move or to send is decided at the tap, not at the drawing, because the minister
    // may have fallen in between.
    const auto go = [look, square](Done done) {
        if (isOnMap(look.ruins())) look.ruins().move(square, done);
        else sendMinister(look, square, done);
    };
    return {.icon = Icon::picture(isOwn ? "glyph_compass" : "glyph_gate"),
        .label = text("SQUARE", {{"{num}", square}}),
        .note = isOwn                                ? text("HERE")
                : ruins.theSquareHasAlliance(square) ? text("ALLIES")
                                                     : "",
        .tap = isOwn ? Deed() : Deed(go),
        .refusal = whyShut(ruins),
        .isMarked = isOwn};
}

void showFights(Sheet& sheet) {
    sheet.whenEmpty(text("NO_FIGHTS"));
    sheet.rows(sheet.fetched, [](const Value& fight) {
        return Row{.icon = Icon::picture("glyph_gate"),
            .title = text("SQUARE", {{"{num}", fight["SquareNum"]}}),
            .detail = fight["Content"].text()};
    });
}

void showMap(Sheet& sheet, const Look& look) {
    const Value squares = look.ruins().getSquares();
    showBanner(sheet, look.ruins());
    const std::int64_t end = momentOf(look.ruins().getActivityDateInfo("RuinsDate")["RuinsDateEnd"]);
    // The countdown appears only if a shrinking is due (0 means none), comes before the end and
    // the ruins are open now. With the end at 800, a shrinking at 900 is not announced.
    if (const std::int64_t shrinking = look.ruins().nextShrinking();
        shrinking != 0 && shrinking < end && whyShut(look.ruins()).empty())
        sheet.status(text("SHRINKS_IN"), timeLeft(shrinking));
    sheet.whenEmpty(text("SHUT"));
    if (squares.size() > 0) sheet.paragraph(text(isOnMap(look.ruins()) ? "TAP_TO_MOVE" : "TAP_TO_SEND"));
    sheet.cells(squares, [look](const Value& row) { return squareCell(look, row["SquareNum"]); });
    const auto fetchFights = [look](const Done& done) { look.ruins().getRuinBattleInfo(done); };
    if (squares.size() > 0) sheet.button(boxButton(text("FIGHTS"), {.show = showFights, .fetch = fetchFights}));
}

// Lets one piece of code handle players and robots, which differ in the status field and in the
// two values that end a fight.
struct Rival {
    const char* status;    // its field of the affair
    int beaten, victorious;

    // Any other value, a missing one included, counts as undecided. Only undecided rivals are
    // offered for a fight, and only decided ones get a result box.
    bool isDecided(const Value& met) const { return met[status] == beaten || met[status] == victorious; }
};
constexpr Rival player{"BattleStatus", RuinsPlay::playerBeaten, RuinsPlay::lostToPlayer};
constexpr Rival robot{"RobotBattleStatus", RuinsPlay::robotBeaten, RuinsPlay::lostToRobot};

// Wraps the answer to a fight request, so that the result box is built from the reply before or
// without any help from the tab.
Done showingFight(const Look& look, Rival rival, const Value& name, const Done& done) {
    return done.after([look, rival, name](const Value& reply) {
        const Value met = reply["AffairInfo"]["AffairContent"], gains = look.ruins().getTemporaryData();
        // Still undecided after the request means there is no result to show, so a short message
        // takes the place of the box.
        if (!rival.isDecided(met)) return Module::toast(text("RIVAL_GONE"));
        const bool isWon = met[rival.status] == rival.beaten;
        // Falls back to the carried points if no score is given. The sign is dropped because the
        // text already says won or lost: -50 is shown as 50 points lost.
        const std::int64_t points = std::abs(gains["GetScore"].integer(gains["InSidePoint"].integer()));
        fightBox(isWon, {.text = text(isWon ? "POINTS_WON" : "POINTS_LOST", {{"{num}", amount(points)}})},
            {.foe = Icon::foe(name)});
    });
}

// Another player's strength is not known.
Row rivalRow(const Look& look, const Value& name, const Value& points, const Value& strength, Deed fight) {
    return {.icon = Icon::foe(name),
        .title = name.text(text("RIVAL")),
        .detail = text("CARRIES", {{"{num}", amount(points)}}),
        .note = strength ? text("STRENGTH") + " " + amount(strength) : "",
        .actions = {{.label = text("FIGHT"),
            .run = std::move(fight),
            .style = Action::danger,
            .refusal = whyShut(look.ruins())}}};
}

void showFinds(Sheet& sheet, const Look& look) {
    const Value met = look.ruins().getAffairInfo()["AffairContent"];
    // The first entry describes the chest, and its second field is the id by which its name is
    // found. Without an entry there is no chest row.
    if (const Value chest = met["ChestInfo"][1]) {
        Row row{.icon = Icon::picture("mark_chest"),
            .title = RuinsPlay::getRuinBox(chest[2])["Name"].text(text("CHEST")),
            .actions = {{.label = text("OPEN"),
                .run = [look](Done done) { look.ruins().openAwardBox(withAwardBox(done)); },
                .refusal = whyOver(look.ruins())}}};
        // Only some variants sell a chest, so the function may be null. Its action gets the same
        // refusal as the free one, so both stop at the end of the ruins.
        if (look.paidChest) {
            row.actions.push_back(look.paidChest());
            row.actions.back().refusal = whyOver(look.ruins());
        }
        sheet.row(row);
    }
    // Names are taken out here so that the fight lambdas can carry them to the result box,
    // whatever the affair holds by then.
    const Value nickName = met["LastBattleNickName"], robotName = RuinsPlay::getRobotName(met["RobotId"]);
    // A player and a robot are tested separately, so both can be listed at once. Fighting a player
    // goes through the Look, while fighting a robot is a call on the shared ruins.
    if (!met["LastBattleRoleGuid"].text().empty() && !player.isDecided(met))
        sheet.row(rivalRow(look, nickName, met["LastBattleInSidePoint"], {},
            [=](Done done) { look.fight(showingFight(look, player, nickName, done)); }));
    if (met["RobotId"].integer() > 0 && !robot.isDecided(met))
        sheet.row(rivalRow(look, robotName, met["RobotInSidePoint"], met["RobotBlood"],
            [=](Done done) { look.ruins().fightRobot(showingFight(look, robot, robotName, done)); }));
}

void showSquare(Sheet& sheet, const Look& look) {
    const RuinsPlay& ruins = look.ruins();
    // Type, id and number, counted from 1: the stock check reads the first two, and the button
    // shows the whole as its cost.
    const Value potion = Value::list({ITEMTYPE::SPECIAL_ITEM, RuinsPlay::potion, 1});
    const bool hasPotion = itemMod().getItemNum(potion[1], potion[2]) > 0;
    showBanner(sheet, ruins);
    sheet.whenEmpty(text("NOTHING_HERE"));
    showFinds(sheet, look);
    sheet.button({.label = text("RECOVER"),
        .run = look.drinkPotion,
        .style = Action::plain,
        .refusal = hasPotion ? whyOver(ruins) : common("LACK", {{"{name}", itemName(potion)}}),
        .cost = potion});
    // Having nothing to secure is told before anything else; otherwise only the end of the ruins
    // stands in the way.
    sheet.button({.label = text("SECURE"),
        .run = [look](Done done) { look.ruins().exchangeInsidePoint(done); },
        .style = Action::plain,
        .refusal = ruins.getRuinsRoleInfo()["InSidePoint"].integer() > 0 ? whyOver(ruins) : text("NOTHING_CARRIED")});
    // If a chest still lies here, the player is asked first, as searching on leaves it behind.
    sheet.button({.label = text("SEARCH"),
        .run = [look](Done done) { look.ruins().getSearchResult(done); },
        .refusal = whyShut(ruins),
        .question = ruins.getAffairInfo()["AffairContent"]["ChestInfo"][1] ? text("LEAVE_CHEST") : ""});
}

Row goalRow(const Look& look, const Value& goal) {
    const Value type = look.ruins().typeOf(goal), steps = goal["ConfigData"];
    // Steps are claimed in order, so the number of claimed ones gives the next: after 1 claimed
    // step, step 2 is due.
    const int next = goal["AchieveStatus"].size() + 1;
    // Held at the last step when all are claimed. With 3 steps and 3 claimed, next is 4 but step 3
    // is shown, with its target in the first field and its award in the second.
    const Value step = steps[std::min(next, steps.size())];
    const auto claim = [look, type, next](const Done& done) {
        // The status is brought up to date before done runs, so that a redrawing started by done
        // finds the new state.
        look.ruins().getLimitActiveReward(type, next, [look, type, done](const Value&) {
            look.ruins().upDateAchieveStatus(type);
            done();
        });
    };
    return taskRow(goal["Name"].text(common("GOAL")), {goal["TotalData"].integer(), step[1].integer()}, step[2],
        RuinsPlay::stateOf(goal), claim);
}

Row reportRow(const Value& report) {
    return {.title = report["Content"].text(text("REPORT")),
        .detail = dateToString2(report["AffairTime"], DateForm::dateAndTime)};
}

// Relies on new reports standing first in the list. With 12 reports of which 3 are new, rows 1 to
// 3 go under the first heading and 4 to 12 under the second. If none are new, both headings are
// left out.
void showReports(Sheet& sheet, const Look& look, bool areAttacks) {
    const Value reports = sheet.fetched;
    const int newOnes = look.newReports(reports, areAttacks);
    // The sheet is held by reference because show runs only within this function. The row lambda
    // handed to the sheet copies the list and the offset instead.
    const auto show = [&sheet, reports](int before, int count) {
        sheet.numberedRows(count, [reports, before](int number) { return reportRow(reports[before + number]); });
    };
    if (newOnes > 0) sheet.heading(text("NEW_REPORTS"));
    show(0, newOnes);
    if (newOnes > 0) sheet.heading(text("OLD_REPORTS"));
    show(newOnes, reports.length() - newOnes);
}
}

void showRules() { notice({.title = text("TITLE"), .text = text("RULES", {{"{num}", leastLevel()}})}); }

Tab mapTab(const Look& look) {
    return {text("MAP"), [look](Sheet& sheet) { showMap(sheet, look); }};
}

Tab squareTab(const Look& look) {
    // Locked until a minister stands on the map, as without one there is no square to search.
    return {.label = text("MY_SQUARE"),
        .show = [look](Sheet& sheet) { showSquare(sheet, look); },
        .fetch = [look](Done done) { look.ruins().getAncientSealSearchFieldData(done); },
        .locked = [look] { return isOnMap(look.ruins()) ? "" : text("SEND_FIRST"); }};
}

Tab goalsTab(const Look& look, std::function<bool()> hasDot) {
    const auto show = [look](Sheet& sheet) {
        sheet.rows(look.ruins().getGoals(), [look](const Value& goal) { return goalRow(look, goal); });
    };
    return {text("GOALS"), show, [look](Done done) { look.ruins().geRuinsLimitActiveList(done); }, std::move(hasDot)};
}

Tab reportsTab(const Look& look, std::function<bool()> hasDot) {
    const auto showAttacks = [look](Sheet& sheet) { showReports(sheet, look, true); };
    const auto show = [look, showAttacks](Sheet& sheet) {
        showReports(sheet, look, false);
        // Attacks get their own box, and only where the variant can fetch them. The box draws with
        // the same function, and the flag tells newReports which list it is judging.
        if (look.fetchAttacks)
            sheet.button(boxButton(text("ATTACKS"), {.show = showAttacks, .fetch = look.fetchAttacks}));
    };
    return {text("REPORTS"), show, look.fetchReports, std::move(hasDot)};
}

// Reads the award config of both rankings as it stands, so the caller has to load it beforehand.
void showRankAwards(const Look& look) {
    RankAwards awards;
    for (const int ranking : {RuinsPlay::personal, RuinsPlay::alliance})
        awards.activityCfg.push_back({look.ruins().getRankRewardInfo(ranking), look.rankAwardKey, ranking});
    showRankAwardDialog(std::move(awards));
}

void offerExchange(const Look& look, Handle& box) {
    // Does nothing while the box is open or when the scene of this variant is not there, so the
    // offer neither doubles nor turns up elsewhere.
    if (box.isOpen() || !sceneManager().find(look.scene)) return;
    // Taken from the tips part of the role, not from the carried points that the banner shows.
    const Value points = look.ruins().getRuinsRoleInfo()["TipsInfo"]["InSidePoint"];
    // The handle is kept by the caller, which is what lets the check above notice an open box. The
    // request gets an empty answer, since no sheet waits for it.
    box = question({.text = text("SECURE_NOW", {{"{num}", amount(points)}}),
        .confirm = [look] { look.ruins().exchangeInsidePoint({}); }});
}
}
