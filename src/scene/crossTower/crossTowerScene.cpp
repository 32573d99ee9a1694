/*
 * Builds the tower's page and registers it by name. The page has a gate tab with the player's
 * standing and the way in, a tab of daily guesses and a lottery tab. Each tab joins a function
 * that fills its sheet with a request to the tower's modules and a test for its red dot. The dots
 * read the flags in crossTowerMod().reds(), and guess requests recount theirs when they are done.
 * Which question is open depends on today(), so the page is tied to the day's number.
 */
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerGuessMod.h"
#include "modules/expeditions/crossTower/TowerLotteryMod.h"
#include "modules/expeditions/crossTower/TowerVisitMod.h"
#include "modules/expeditions/crossTower/awards.h"
#include "modules/expeditions/crossTower/tables.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/tableRows.h"
#include "scene/crossTower/look.h"
#include "scene/dailyEvent/awardTabs.h"
#include "scene/dailyEvent/boxes.h"
#include "scene/dailyEvent/pages.h"
#include "scene/page/boxButton.h"
#include "tools/lists.h"
#include "tools/text.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace crossTower;
using namespace page;

namespace {
// A question's QuestionResult is compared with these same numbers, and is 0 as long as there is no
// result.
constexpr int yes = 1, no = 2;    // `GuessChoice`

bool isRed(const char* flag) { return bool(crossTowerMod().reds()[flag]); }
// One flag of the three is enough. Guesses and lottery have dots on their own tabs and are left
// out here.
bool hasNewsInside() { return isRed("VitRed") || isRed("RegionRed") || isRed("AssistAwardRed"); }

void showBosses(Sheet& sheet) {
    sheet.paragraph(text("ABOUT_BOSSES"));
    sheet.rows(getBossToGuardCfg(), [](const Value& boss) {
        // The floor is named only if the floor table, asked for that floor, gives the same boss.
        // Otherwise the row says HIGH_ABOVE, so that no wrong floor is promised.
        const Value floor = getBossTcCrossTowerFloorCfg(boss["BossId"]);
        return Row{.icon = Icon::picture("mark_drum"),
            .title = isFloorOfBoss(floor, boss["BossId"]) ? text("ON_FLOOR", {{"{floor}", amount(floor)}})
                                                          : text("HIGH_ABOVE"),
            .awards = boss["SpecialAwardList"]};
    });
}

std::int64_t today() { return crossTowerMod().getCrossTowerOpenDays(true); }
bool takesGuesses() { return !crossTowerMod().checkTowerInAward() && !TowerGuessMod::checkCrossTowerGuessIsOvered(); }
// Only today's question can be open, and only while guesses are taken and no guess for it is on
// record. A missed day therefore never opens again.
bool awaitsGuess(const Value& day) {
    return day == today() && takesGuesses() && !towerGuessMod().getCrossTowerGuessList(day);
}

// What the player could still do for a better climb
void remind(Sheet& sheet) {
    if (crossTowerMod().checkTowerInAward()) return;
    const auto tell = [&sheet](const char* mark, const char* tip) {
        sheet.row({.icon = Icon::picture(mark), .title = text(tip)});
    };
    // A day without a row in the guess table has no question to remind of. The guess is looked for
    // in two places, the role record here and the guess list in awaitsGuess(), and either one is
    // enough to keep the tip away.
    const bool isAsked = bool(findRecord(configTable("TcCrossTowerGuessCfg"), {{"RoundId", today()}})),
               hasGuessed = crossTowerMod().role()["GuessRole"]["RoundId"] == today();
    if (isAsked && !hasGuessed && awaitsGuess(today())) tell("glyph_calendar", "GUESS_TIP");
    if (crossTowerMod().role()["AlliesId"].text().empty()) tell("glyph_alliance", "ALLIANCE_TIP");
    if (towerPassMod().card()["SpecialAwardLock"] == 0 && !dailyEvent::passOffers(look()).empty())
        tell("glyph_ticket", "PASS_TIP");
}

void showStanding(Sheet& sheet) {
    sheet.status(text("FLOOR"), amount(crossTowerMod().getCrossTowerFloorAndGrid(CrossTowerMod::floorAlone)));
    dailyEvent::showOwnRank(sheet, look());
    remind(sheet);
    if (getBossToGuardCfg().size() > 0) sheet.button(boxButton(text("BOSSES"), {.show = showBosses}));
}

// Drops the questions of days to come, and of each day keeps only the one that the module names as
// current. On day 3 a question with RoundId 4 stays hidden.
Value questions() {
    return filter(towerGuessMod().getCrossTowerGuessData()["QuestionList"], [](const Value& question) {
        return question["RoundId"].integer() <= today() &&
               question == towerGuessMod().getCrossTowerCurrentQuestionList(question["RoundId"]);
    });
}

// Recounts the dot after the request, since only then do the records hold the new guess or award.
// Something waits if a question is still open or an award can be taken, and the flag is written
// either way, so it also goes out. Pass any further guess request through here too, or its dot may
// lag behind.
Done notingGuessRed(const Done& done) {
    return done.after([] {
        const Value waiting = filter(questions(), [](const Value& question) {
            return awaitsGuess(question["RoundId"]) || towerGuessMod().getGuessIsGetAwardStatus(question["RoundId"]);
        });
        crossTowerMod().updateTowerRedDotData({{"GuessRed", waiting.size() > 0}});
    });
}

Row questionRow(const Value& question) {
    const Value day = question["RoundId"], guess = towerGuessMod().getCrossTowerGuessList(day);
    // The numbers of the condition fill the marks in order: {5, 20, 3} puts 5 for #N#, 20 for #M#
    // and 3 for #Y#.
    const Value asked = TowerGuessMod::getGuessTaskType(question["QuestionId"], day)[1], numbers = asked["Condition"];
    const auto choosing = [](int choice) {
        return [choice](Done done) { towerGuessMod().selectCrossTowerGuessChoice(choice, notingGuessRed(done)); };
    };
    Row row{.title = text("DAY", {{"{num}", day}}),
        .detail = filled(
            extraStringGsub(asked["QuestionDesc"], {{"#N#", numbers[1]}, {"#M#", numbers[2]}, {"#Y#", numbers[3]}})),
        .hasDot = awaitsGuess(day)};
    // The order of the cases matters. An open question offers its two answers, then an award due
    // offers the claim, and a day without a guess is sorted out before GuessChoice is read. After
    // that a result of 0 repeats what the player said, while choice 1 against result 2 reads
    // WRONG.
    if (awaitsGuess(day)) row.actions = {{text("YES"), choosing(yes)}, {text("NO"), choosing(no)}};
    else if (towerGuessMod().getGuessIsGetAwardStatus(day))
        row.actions = {
            claimButton([day](Done done) { towerGuessMod().getCrossTowerGuessAward(day, notingGuessRed(done)); })};
    else if (!guess) row.note = text("NOT_GUESSED");
    else if (question["QuestionResult"].integer() == 0)
        row.note = text(guess["GuessChoice"] == yes ? "SAID_YES" : "SAID_NO");
    else row.note = text(guess["GuessChoice"] == question["QuestionResult"] ? "RIGHT" : "WRONG");
    return row;
}

void showGuesses(Sheet& sheet) {
    // Guessing ends with the day's deadline or with the event, whichever comes first. At time 1000
    // with 600 seconds left and the event ending at 1300, the countdown runs to 1300, not 1600.
    const std::int64_t closing = dataMod().getNowTime() + TowerGuessMod::secondsToGuess(),
                       end = dateToSec(crossTowerMod().playTimes().event["EndTime"]);
    if (takesGuesses()) sheet.countdown(text("GUESS_UNTIL"), std::min(closing, end));
    const Value latestFirst = questions();
    // sortBy() reorders the list it is given, even through a const Value. It sorts upwards, so the
    // day is negated: days 1, 2, 3 get the keys -1, -2, -3 and day 3 comes first.
    sortBy(latestFirst, [](const Value& question) { return -question["RoundId"].integer(); });
    sheet.rows(latestFirst, questionRow);
}

void showLottery(Sheet& sheet) {
    TowerLotteryMod& lottery = towerLotteryMod();
    // An item is written as type, id and count, the form that both the cost and the name in the
    // refusal are read from.
    const Value price = Value::list({ITEMTYPE::ITEM_ACTIVITY, lotteryTickets, lottery.price()});
    const auto draw = [](Done done) { towerLotteryMod().nineTowerLotteryDraw(dailyEvent::showing(look(), done)); };
    // Without a place there is no award list to show, so the tab stays empty.
    if (!lottery.place()) return;
    sheet.status(text("STOREY"), amount(crossTowerMod().role()["LotteryFloor"]));
    sheet.holding(ITEMTYPE::ITEM_ACTIVITY, lotteryTickets, lottery.itemsId());
    dailyEvent::showPrizes(sheet, lottery.place()["AwardList"]);
    // The refusal and the dot hang on the same canDraw(), so a button that refuses never carries a
    // dot.
    sheet.button({.label = text("DRAW_PRIZE"),
        .run = draw,
        .refusal = lottery.canDraw() ? "" : common("LACK", {{"{name}", itemName(price)}}),
        .cost = price,
        .hasDot = lottery.canDraw()});
}

Page towerPage() {
    const auto climb = [](Done done) { towerVisitMod().enterCrossTowerSecondDialog(done); };
    Page scene = dailyEvent::scenePage(
        look(), {dailyEvent::gateTab(look(), showStanding, climb, hasNewsInside),
                    {text("GUESS"), showGuesses,
                        [](Done done) { towerGuessMod().enterCrossTowerGuessViewPort(notingGuessRed(done)); },
                        [] { return isRed("GuessRed"); }},
                    {text("LOTTERY"), showLottery, [](Done done) { towerLotteryMod().enterNineTowerDialog(done); },
                        [] { return isRed("LotteryRed"); }}});
    scene.dependsOn = [] { return Value(today()); };    // which turns a second after midnight
    // Only the data of the push is passed on, so takeNews() does not see the envelope around it.
    scene.hears.emplace_back(helpPush, [](const Value& heard) { towerVisitMod().takeNews(heard["data"]); });
    return scene;
}

// Constructing this object registers the page while the program starts. Nothing here calls
// towerPage() directly, so whoever opens the page goes by this name.
const PageName name("scene.crossTower.crossTowerScene", towerPage);
}
