// Every event keeps its word: whoever plays it by what it is about, from its first day on, comes to its end between two
// games, finds the way to his prize marked, and gets it. Each mark that is left then leads to something that he can claim,
// and nothing counts any more.
#include "Holdings.h"
#include "MarkWalk.h"
#include "hetuAla.h"
#include "interceptRequests.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/expeditions/ministerRehearse/Gap.h"
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"
#include "modules/games/crossMatchThree/MatchThreeGameMod.h"
#include "practice/clock.h"
#include "practice/paths.h"
#include "practice/standings.h"
#include "scene/activity/ActivityTab.h"
#include "scene/page/gridTouches.h"
#include "scene/page/words.h"
#include "scene/placeMap/Entrance.h"
#include "tools/time.h"
#include "topLayer.h"
#include "ui/boxes.h"
#include "ui/widgets/Button.h"

#include <array>
#include <cmath>
#include <map>
#include <regex>
#include <set>

namespace {
using practiceClock::lastMinutes;
using Labels = std::vector<std::string>;

// What is to be pressed is told by its text, or as "row|button", and "" waits a minute. A deed may be a pattern, and "" is a
// move of the hand.
struct Event {
    // Also the text that is pressed in the hub, the name of the entrance on the map and the key
    // into the sets below, so it must match what the game shows.
    std::string name;
    std::string end;             // where the account has its time
    Labels start, way;           // once before the first deed; to where it is played
    Labels deeds;                // of those that are offered the first is done
    bool (*move)() = nullptr;    // on a board without buttons; false if there is none
    Labels wayToPrize = {"Ranking", "Rank Rewards"};
    bool isInHub = true;
};

// For these the test goes on from the rank reward to the "Final Reward" and a second claim.
const std::set<std::string> crowning{
    "Celadon Kiln", "Tower Climb", "Team Climb", "Island", "Match Three", "Patrol", "Conquest"};

// Their goals ask for no skill, and for none of several ways to play.
const std::set<std::string> winnable{"Celadon Kiln", "Tower Climb", "Fortune Board", "Ancient Ruins", "Ruins",
    "Conquest", "Tournament", "Dice Game", "Naval Battle"};

// All others go on until their last five minutes have run by themselves.
const std::set<std::string> endingWithADeed{"Naval Battle", "Dice Game"};

// GoogleTest finds this by the namespace of Event and prints the name in its messages, where it
// would otherwise print the bytes of the struct.
void PrintTo(const Event& event, std::ostream* out) { *out << event.name; }

bool serveDish() {
    static int turn = 0;
    // The angle grows by one radian with each call, so the taps wander round a circle of radius
    // 120 without settling on one spot. The first lands near (633, 427).
    turn++;
    tapAt(568 + float(120 * std::cos(turn)), 326 + float(120 * std::sin(turn)));
    passTime(2600);
    return true;
}

bool mergeJewels() {
    if (shown<page::PlayGridView>().empty()) return false;
    static int turn = 0;
    constexpr int ways[][2] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
    // The turn is raised before it is used, so the swipes begin with the second entry, to the
    // right, and go on up, left and down. They all start from the same cell.
    const auto [down, right] = ways[++turn % 4];
    gridTouches::swipe(2, 2, down, right);
    return true;
}

bool castHook() {
    // It reports a move whether or not something was caught. Only the count of answers in hasMoved
    // shows that casting has become useless.
    tapAt(568, 300);
    passTime(300);
    return true;
}

bool layLadder() {
    if (!isShown("Hold to raise the ladder, let go to lay it.")) return false;
    const ministerRehearse::Gap gap(ministerRehearseMod().getMinisterRehearseRoleCfg()["NextStep"]);
    constexpr Point anywhere{700, 300};
    static int turn = 0;
    // A drag that ends where it began is a plain hold, and its length decides how far the ladder
    // reaches. Two calls of three use the near edge of the gap, the third its longest measure.
    drag(anywhere, anywhere, gap.timeFor(++turn % 3 > 0 ? gap.near : gap.longest()));    // he falls now and then
    passTime(4000);
    return true;
}

bool studyOn() {
    // Nothing needs to be pressed while the minister studies, so the move is to let a little over
    // a minute pass.
    passTime(61'000);
    return true;
}

bool awaitNextBattle() {
    // Waiting is a move only during a truce. Otherwise false sends doesSomething on, and the turn
    // counts as vain if nothing else is offered.
    if (reading(onTop<Text>()).find("Truce ends in") == std::string::npos) return false;
    passTime(61'000);
    return true;
}

// The quests make the ministers stronger, by whose strength the tower falls.
bool patrolOn() {
    static int turn = 0;
    constexpr const char* round[] = {"Quests", "Send Several", "Tower", "Fight 3 Floors"};
    // The turn advances even if the button is not in sight, so a step that is missing is passed
    // over and the next call tries the one after it.
    const char* next = round[turn++ % std::size(round)];
    if (reading(onTop<Text>()).find(next) == std::string::npos) return false;    // a gift lies over it
    tapText(next);
    passTime(6000);
    return true;
}

bool strikeTen() {
    // Without this button there is nothing to strike with, and false lets the next deed, "Enter",
    // have its chance.
    if (!isShown("Use 10")) return false;
    tapText("Use 10");
    tapAt(568, 330);
    passTime(5000);
    tapAt(20, 20);    // beside what was won
    return true;
}

bool swapTiles() {
    const auto game = matchThreeGameMod().game();
    if (!game || shown<page::PlayGridView>().empty()) return false;
    for (const matchThree::Coord at : matchThree::allCoords())
        for (const auto& [down, right] : {std::pair(1, 0), {0, 1}})
            if (game->board.checkCrushBeforeChessMove(at, {at.row + down, at.column + right}))
                return gridTouches::swipe(at.row, at.column, down, right), true;
    return false;
}

// Plays one event from the table as a player would, by the texts on screen. Each turn tries the
// deeds in their order, and the count of server answers together with the change of the texts
// tells whether a tap or move has achieved something.
class EventPlayTest : public MarkWalk, public testing::WithParamInterface<Event> {
protected:
    EventPlayTest() {
        followsMarks = true;
        beginSiege(court());
        interceptRequests([this](const auto& server, int action, const Value& fields, const Reply& answer) {
            server(action, fields, [=, this](const Value& reply) {
                // Refused requests are counted too. Want of stamina only marks the player as
                // tired, as that is part of playing, while another reason is gathered in refusals
                // and fails the turn in playToTheEnd.
                answers++;
                const std::string reason = reply["Stat"] != 0 ? reply["Info"].text("?") : "";
                if (reason == "You don't have enough Stamina.") isTired = true;
                else if (!reason.empty()) refusals += std::to_string(action) + " " + reason + " ";
                answer(reply);
            });
        });
    }

    void take(const Labels& steps) {
        for (const std::string& step : steps)
            if (const std::size_t bar = step.find('|'); step.empty()) passTime(61'000);
            else if (bar == step.npos) press(step);
            else press(step.substr(0, bar), step.substr(bar + 1));
    }

    void comeIn() {
        visit(event.isInHub ? "Cross-Server" : event.name);
        if (event.isInHub) press(event.name);
    }

    // To the page that has this; what greets him there is closed.
    void comeTo(const std::string& label) {
        comeIn();
        passTime(600);
        // At most three boxes are closed, so a page that lacks the label does not lead back
        // without end.
        for (int boxes = 0; boxes < 3 && !sees(label); boxes++) back();
    }

    void open(const Labels& way) {
        // What led nowhere on an earlier visit may work now, so a new visit starts without that
        // memory.
        fruitless.clear();
        comeTo(way.empty() ? "" : way.front());
        take(way);
    }

    bool isMarked() const {
        if (!event.isInHub)
            return std::ranges::any_of(allEntrances(),
                [&](const Entrance& entrance) { return entrance.name() == event.name && entrance.hasNews(); });
        // The hub tells its marks by activity type, so the type is turned into the shown name
        // before it is compared. An entrance on the map carries name and mark itself.
        const Value names = page::textsOf("CROSS_SET")["NAME"];
        return std::ranges::any_of(CrossSetMod::getCrossEntries(),
            [&](const HubEntry& entry) { return entry.isRed && names[entry.activityType] == event.name; });
    }

    // The end is read from the account at each call, so a change of it during play is noticed at
    // once.
    bool hasEnded() const { return dateToSec(practicePaths::valueAt(court().account(), event.end)) <= Court::now(); }

    // What the event's rankings have of the player, or whether a game is on.
    std::string told(const char* what) const {
        std::string all;
        for (const auto& [name, standing] : court().state("Standings").fields())
            if (standing[what] && event.end.starts_with(standing["Event"].text("-")))
                all += practicePaths::valueAt(court().account(), standing[what].text()).text() + " ";
        return all;
    }

    std::int64_t secondsLeft() const {
        return dateToSec(practicePaths::valueAt(court().account(), event.end)) - Court::now();
    }
    // Wherever one plays, but for the boss festivals; a box or what a throw has come to may lie over it.
    void expectToSeeTheTimeLeft() const {
        if (hasEnded() || !onTop<PopupBox>().empty() || isShown("OK")) return;
        const std::string shown = reading(onTop<Text>());
        // Screen and court may be a second apart, so with 100 seconds left the times for 99, 100
        // and 101 are accepted.
        const bool isTold = std::ranges::any_of(
            std::array{-1, 0, 1}, [&](int late) { return shown.find(formatTime(secondsLeft() + late)) != shown.npos; });
        // An equality, so it also fails if the Beast Raid does show the time.
        EXPECT_EQ(isTold, event.name != "Beast Raid") << secondsLeft() << " s: " << shown;
    }
    // The last minutes run by themselves.
    bool awaitsTheEnd() {
        while (!hasEnded()) passTime(1000);
        // The fixed result lets this stand at the end of a condition in playToTheEnd. It is called
        // there only once the last minutes have begun, as the loop above runs until the event is
        // over.
        return true;
    }

    // Whatever is open has heard of the last minutes some seconds after they have begun.
    void expectKnownEnd() const {
        // Fits countdowns of ten minutes or more: "Ends in 1d", "Ends in 02:" and "Ends in
        // 00:12:30" are too late, "Ends in 00:04:50" is not.
        static const std::regex laterEnd("Ends in (\\d+d|[12]\\d:|0[1-9]:|00:[1-5])");
        if (hasEnded() || secondsLeft() > lastMinutes - 10) return;
        const std::string shown = reading(onTop<Text>());
        EXPECT_FALSE(std::regex_search(shown, laterEnd)) << shown;
    }

    // Some count elsewhere.
    std::string scores() const {
        // The result is one string of values that is only compared with a later one. The three
        // paths and the Reusable state are read for whichever event is played, so an event that
        // scores outside the standings is covered as well.
        const Value account = court().account(), reusable = court().state("Reusable");
        std::string all = told("Score");
        for (const char* path : {"ShowCrossActivity.3.Score", "Naval.Score", "AllianceWar.SiegeDamage"})
            all += practicePaths::valueAt(account, path).text() + " ";
        return all + reusable["Cross"]["Earned"].text() + " " + reusable["Normal"]["Earned"].text();
    }

    // As its page shows it.
    std::string ranking() {
        comeTo(event.wayToPrize.front());
        // The last step would open the rewards, so it is left out: {"Ranking", "Rank Rewards"}
        // stops at the ranking. A way of one step presses nothing and reads the page on which that
        // step is seen.
        take({event.wayToPrize.begin(), std::prev(event.wayToPrize.end())});
        const std::string shown = textsButClocks();
        backToPalace();
        return shown;
    }

    // The first text in sight that fits this pattern and can be tapped, but for what led nowhere just now.
    std::shared_ptr<Text> inSight(const std::string& label) const {
        // The pattern must fit the whole text, so "OK" does not find a longer sentence, and signs
        // with a meaning in patterns need a backslash, as in "No\\. .*". Tabs, grey buttons and
        // texts in fruitless are passed over.
        const std::regex pattern(label);
        for (const auto& text : onTop<Text>()) {
            if (!std::regex_match(text->text(), pattern) || around<ActivityTab>(*text)) continue;
            const auto* button = around<Button>(*text);
            if (!(button && button->isGray()) && !fruitless.contains(text->text())) return text;
        }
        return nullptr;
    }
    std::shared_ptr<Text> offered(const std::string& label) const {
        std::shared_ptr<Text> found;
        search([&] { return bool(found = inSight(label)); });
        return found;
    }

    static std::string textsButClocks() {
        // Running countdowns change by themselves and would make a useless tap look like a
        // success, so times of the form 12:34:56 are cut out before texts are compared.
        return std::regex_replace(reading(onTop<Text>()), std::regex("\\d\\d:\\d\\d:\\d\\d"), "");
    }

    // Whether anything has come of it.
    bool hasTapped(const Text& text) {
        const int before = answers;
        const std::string shown = textsButClocks();
        // Kept as a copy before the tap, because the page may have changed by the time it is
        // needed.
        last = text.text();
        isTired = false;
        tapInSight(text);
        do passTime(600);
        while (reading(onTop<Text>()).empty());    // while something moves
        // A tap was in vain if the player was too tired, or if neither an answer came nor the
        // texts changed. Its label is then skipped until some other tap succeeds, which clears the
        // whole set since the page may offer something new.
        if (isTired || (answers == before && textsButClocks() == shown)) return fruitless.insert(last), false;
        fruitless.clear();
        return true;
    }

    bool hasMoved() {
        constexpr int mostInVain = 12;
        const int before = answers;
        if (!event.move()) return false;
        // An answer from the server sets the count back to 0. Eleven moves in a row may go without
        // one; the twelfth returns false, and so do later ones until an answer comes. A move that
        // is not possible at all has returned earlier and is not counted.
        movesInVain = answers > before ? 0 : movesInVain + 1;
        return movesInVain < mostInVain;
    }

    bool doesSomething() {
        // The order is the priority: "OK" stands near the front so that a box is closed before
        // play goes on. An empty label calls the event's move, so an entry with "" among its deeds
        // must have one. A vain tap falls through to the next label.
        for (const std::string& label : event.deeds)
            if (label.empty()) {
                if (hasMoved()) return true;
            } else if (const auto deed = offered(label); deed && hasTapped(*deed)) return true;
        return false;
    }

    void playToTheEnd() {
        constexpr int mostTurns = 600, mostInVain = 4;
        open(event.start);
        backToPalace();
        std::int64_t before = secondsLeft();
        for (int turn = 0, inVain = 0; turn < mostTurns && inVain < mostInVain && !hasEnded(); turn++) {
            // Taken anew before each turn, so that after the loop it holds the time left when the
            // last turn began. More than the last minutes there means that the event ended early.
            before = secondsLeft();
            if (isAtPalace()) open(event.way);
            refusals = "";
            // The three branches are progress, the wait for the end, and a step back. Waiting is
            // allowed only after three vain turns in a row within the last minutes. A fourth vain
            // turn before then stops the loop with the event still on, which fails below.
            if (doesSomething()) inVain = 0;
            else if (secondsLeft() <= lastMinutes && inVain == mostInVain - 1 && awaitsTheEnd()) inVain = 0;
            else {
                inVain++;
                fruitless.insert(last);
                back();
                // At the hub the event's page has been left, so the player returns to the palace,
                // from where the next turn goes in again by event.way.
                if (sees("Cross-Server")) backToPalace();
            }
            ASSERT_EQ(refusals, "") << "after " << last;
            expectKnownEnd();
        }
        EXPECT_TRUE(hasEnded()) << "it goes on, whatever the player does: " << reading(onTop<Text>());
        if (!endingWithADeed.contains(event.name)) EXPECT_LE(before, lastMinutes) << "it was cut short";
    }

    // Whoever plays well is the first of his ranking, and that may bring him more.
    void takeWhatTheChampionGets() {
        // Counted before the first claim, so that the final reward must add something by itself.
        // The second claim is proved by the request sent and not by the holdings.
        const Holdings before = Holdings::of(court());
        press("Final Reward");
        press("Claim");
        EXPECT_FALSE(Holdings::of(court()) == before) << "he has not won";
        passTime(2000);
        press("Claim");
        EXPECT_EQ(timesSent(13553), 1) << "the garment of his choice";
    }

    // GoogleTest sets the parameter before it creates the fixture, so it can be read here.
    const Event event = GetParam();
    std::string refusals, last;
    // Texts that brought nothing since the last success; inSight skips them.
    std::set<std::string> fruitless;
    int answers = 0, movesInVain = 0;
    bool isTired = false;    // what he tried takes more stamina than he has left
};
}

// A suite of its own, as suites run side by side.
namespace {
class EventEndPlayTest : public EventPlayTest {};
}

TEST_P(EventPlayTest, WhoeverPlaysItComesToItsPrize) {
    court().give(
        Value::parse("[[203, 0, 1000000]]"));    // for what is dug up, bought and drawn, though not for stamina
    enter();
    passTime(600);
    playToTheEnd();
    // An ASSERT inside playToTheEnd leaves only that method, so the test has to stop here itself.
    if (HasFatalFailure()) return;
    // The argument is a set of characters, not a word. "false 0 " has nothing outside it and
    // passes, whereas "true " or "12 " does and shows that a game was still on when the event
    // ended.
    EXPECT_EQ(told("While").find_first_not_of("false 0"), std::string::npos) << "a game was cut off";

    backToPalace();
    passTime(95'000);    // until each sync has told of the end
    comeTo(event.wayToPrize.front());
    EXPECT_TRUE(seesDot()) << "no mark leads to the prize";
    take(event.wayToPrize);
    const auto claim = inSight("Claim");
    ASSERT_TRUE(claim) << reading(onTop<Text>());
    // Counted just before the tap, so that the difference comes from this claim and not from play
    // or earlier gifts.
    const Holdings before = Holdings::of(court());
    tapInSight(*claim);
    EXPECT_FALSE(Holdings::of(court()) == before);
    if (crowning.contains(event.name)) takeWhatTheChampionGets();
    backToPalace();

    waitForSyncs();
    expectTrueMarks([this] { comeIn(); }, [this] { return isMarked(); });
    waitForSyncs();
    expectAllClaimed([this] { comeIn(); }, [this] { return isMarked(); });
    if (winnable.contains(event.name)) EXPECT_EQ(unreachedGoals(), "") << "the event is too short for this";
    backToPalace();

    // Both are taken after the claims, then the player goes back in and tries the same deeds
    // again. Neither score nor ranking may differ afterwards.
    const std::string scored = scores(), ranked = ranking();
    open({});
    for (const std::string& step : event.way)
        if (sees(step)) press(step);
    for (int turn = 0; turn < 12 && !isAtPalace(); turn++)
        if (!doesSomething()) back();
    backToPalace();
    EXPECT_EQ(scores(), scored) << "it still counts what is done";
    EXPECT_EQ(ranking(), ranked);
}

// By time alone, with the game open.
TEST_P(EventEndPlayTest, WhatIsOpenAtItsEndSaysSoAndCountsNoMore) {
    constexpr int deeds = 8, seconds = 60, lateDeeds = 12;
    // The record that holds the end time and the name of its field there, which the practice clock
    // needs to run this one event out.
    const auto [record, end] = practicePaths::placeIn(court().account(), event.end);
    for (const auto& [name, standing] : court().state("Standings").fields()) standing.remove("Hours");
    practiceClock::begin(record, end);
    court().give(Value::parse("[[203, 0, 1000000]]"));
    enter();
    passTime(600);
    open(event.start);
    // With an empty way the event is played on the page where the start left off. Otherwise the
    // player comes in again from the palace.
    if (!event.way.empty()) {
        backToPalace();
        open(event.way);
    }
    // A few deeds first bring a game into progress, then up to a minute passes with it open. Both
    // loops stop at the end of the event and check the shown time before each step.
    for (int deed = 0; deed < deeds && !hasEnded(); deed++) {
        expectToSeeTheTimeLeft();
        doesSomething();
    }
    for (int second = 0; second < seconds && !hasEnded(); second++) {
        expectToSeeTheTimeLeft();
        passTime(1000);
    }
    passTime(2000);                        // what was open may be settled
    // Without this the first late request could settle the standings, and that change would look
    // like a deed that still counted.
    practiceStandings::update(court());    // as the next request would do

    const std::regex news("Rewards end in|has ended|is over|Event Over|closed for good");
    const std::string scored = scores();
    bool isTold = false;
    const auto listen = [&] {
        const std::string heard = reading(onTop<Text>()) + lastToast();
        // Once heard it stays true, since a toast or box may be gone by the next look.
        isTold = isTold || std::regex_search(heard, news);
    };
    listen();
    // The late deeds are tried on the page that was open at the end, with a step back where
    // nothing can be done. Reaching the palace ends them, as the event's page is then closed.
    for (int deed = 0; deed < lateDeeds && !isAtPalace(); deed++) {
        if (!doesSomething()) back();
        listen();
    }
    EXPECT_TRUE(isTold) << reading(onTop<Text>());
    EXPECT_EQ(scores(), scored) << "it still counts what is done";
}

namespace {
// These lists must stand above the table, because objects of one source file are initialized in
// the order of their definition and the entries copy them.
const Labels inRewards{"Rewards", "Ranking", "Rank Rewards"}, inTotal{"Total Score", "Rank Rewards"},
    inRanking{"Ranking", "Rank Rewards"};
constexpr bool onMap = false;

// One minister after another, each until his strength is used up.
const Labels searching{"OK", "Fight", "Open", "Secure Points", "Search", "Qin Shu", "Wen Kai", "Song Yi", "Bai Jun",
    "Mu Qing", "Han Shuo", "He Miao", "Ye Fang", "Square 2"};

// Entries follow the order of the fields in Event, and what is left out at the end takes its
// default: no move, the way through "Ranking", in the hub. A nullptr stands where a later field is
// given but there is no move.
const Event events[] = {
    {"Celadon Kiln", "CrossCeladonActivity.EndTime", {}, {"To the Kiln"}, {"OK", "Fight", "Dig", "Open", "Build"}},
    {"Tower Climb", "CrossTowerActivity.EndTime", {}, {"Climb"},
        {"OK", "Fight", "Open", "Play", "Draw a Lot", "Take It", "Collect", "Claim", "Go On", "Secret Floor", "Go Up",
            "Go"}},
    {"Fortune Board", "CrossMonopoly.ActivityData.EndTime", {}, {"To the Board"},
        {"OK", "Choose", "Draw", "Claim", "Spend Stamina", "Go Alone", "Walk On", "Finish This Stop", "Throw"}},
    {"Team Climb", "CrossChessActivity.EndTime", {}, {"Climb"}, {"OK", "Attack", "Go Up", "Search"}},
    {"Island", "CrossIslandActivity.EndTime", {}, {"Enter"}, {"OK", "Attack", "No\\. .*"}},
    {"Match Three", "CrossClearanceActivity.EndTime", {"Choose", "Yuan Zhi"}, {}, {"OK", "", "Settle", "Start"},
        swapTiles},
    {"Naadam", "CrossNaadamActivity.EndTime", {"Send Minister", "Yuan Zhi"}, {}, {"OK", "Fight", "Search"}},
    {"Ancient Ruins", "CrossRuinsData.Activity.EndTime", {"Square 2", "Wei Lan"}, {"My Square"}, searching},
    {"Ruins", "RuinsActivityData.RuinsActivityData.EndTime", {"Square 2", "Wei Lan"}, {"My Square"}, searching, nullptr,
        inRanking, onMap},
    {"Academy Contest", "CrossContendActivity.EndTime", {"Village School 1", "Move In", "OK"}, {"Study"},
        {"OK", "Collect", ""}, studyOn, inRewards},
    {"Patrol", "CrossPatrolActivity.EndTime", {}, {"Quests"}, {"OK", "Collect", ""}, patrolOn, inRewards},
    {"Conquest", "CrossSiegelordActivity.EndTime",
        {"Teams", "New Attack Team", "Yuan Zhi", "Wei Lan", "Qin Shu", "Lin Yue", "Tang Ruo", "OK"}, {"Map"},
        {"OK", "Fight", "Attack", "\\d+, \\d+"}, nullptr, inRewards},
    {"City Siege", "CrossSiegeActivityData.CrossSiegeActivity.ThirdBattleEndTime",
        {"Sign Up", "Day 1|Deploy", "1,610", "OK", "OK", "Day 2|Deploy", "1,112", "OK", "OK", "Day 3|Deploy", "979",
            "OK", "OK", "City", "Build with Silver|Build", "OK", ""},
        {}, {"OK", "Attack", "Call Defender", "Buy", "Restore", "Besiege", "Battlefield", ""}, awaitNextBattle,
        {"Ranking", "Damage|Rewards"}},
    {"Fishing", "CrossFishActivity.EndTime", {}, {},
        {"OK", "Choose", "Next Stage", "End Trip", "Set Out", "Continue", ""}, castHook},
    {"Football", "CrossSoccerActivity.EndTime", {"Choose a Team", "Support", "OK", "Training", "Choose", "Lady Meilin"},
        {"Training"}, {"OK", "Train"}},
    {"Rehearsal", "CrossRehearseActivity.EndTime", {"Choose", "Yuan Zhi"}, {}, {"OK", "New Run", "", "Set Ladder"},
        layLadder},
    {"Imperial Feast", "CrossBanquetActivity.ActivityData.EndTime", {}, {"To the Table"}, {"OK", "Play Again", ""},
        serveDish, inTotal},
    {"Feast", "ManHanBanquet.EndTime", {}, {"To the Table"}, {"OK", "Play Again", ""}, serveDish, inTotal, onMap},
    {"Queen's Jewellery", "CrossQueenActivity.EndTime", {"Choose", "Lady Suyin"}, {}, {"OK", "", "New Game"},
        mergeJewels, inTotal},
    {"Jewellery", "QueenJewelryActivity.EndTime", {"Choose", "Lady Suyin"}, {}, {"OK", "", "New Game"}, mergeJewels,
        inTotal, onMap},
    {"Talent Showdown", "ShowCrossActivity.3.EndTime", {"Select", "Qin Shu"}, {}, {"OK", "Use"}},
    {"Sea Trade", "TradeSea.CrossTradeActivity.TradeOpenTime.2", {}, {"Sea"},
        {"OK", "Accept", "Reed Harbour", "Finish", "End Voyage", "Choose a Port", "Set Sail"}, nullptr, inRanking,
        onMap},
    {"Tournament", "CrossFightActivity.FourStageEndTime", {}, {"Battle"}, {"OK", "Attack", "Search"}, nullptr,
        inRanking, onMap},
    {"Dice Game", "MoonActivity.EndTime", {}, {}, {"OK", "Art of War", "Select Reward", "Throw"}, nullptr,
        {"Rank Rewards"}, onMap},
    {"Grand Lottery", "CrossLotteryActivity.ActivityData.EndTime", {"Prize Pools", "Choose"}, {},
        {"OK", "Draw Ten", "Draw Once", "Buy Ticket"}, nullptr, inRanking, onMap},
    {"Dumplings", "Dumplings.Activity.EndTime", {}, {}, {"OK", "Cook", "Free Stuffing", "Buy Stuffing"}, nullptr,
        inRanking, onMap},
    {"Naval Battle", "BattleshipActivity.EndTime", {}, {}, {"OK", "Fire"}, nullptr, {"Rewards"}, onMap},
    {"Hetu Ala", "AllianceWar.Siege.FightEndTime", {}, {}, {"OK", "Attack"}, nullptr, {"Siege Ranking", "Rank Rewards"},
        onMap},
    {"Beast Raid", "CrossReusableActivity.EndTime", {}, {"Enter"}, {"", "Enter"}, strikeTen, {"Rankings"}, onMap},
};
}

// Suites of their own, which run side by side.
const auto nameOf = [](const auto& info) { return std::regex_replace(info.param.name, std::regex("\\W"), ""); };
// The ranges exclude their last place, so this takes the first ten entries, up to the Academy
// Contest. nameOf strips what a test name may not contain: "Queen's Jewellery" becomes
// QueensJewellery, and names must stay unique within a suite.
INSTANTIATE_TEST_SUITE_P(First, EventPlayTest, testing::ValuesIn(events, events + 10), nameOf);
// Begins where the first range stopped, with Patrol, and ends with Queen's Jewellery. If the
// limits are moved, both neighbours must change together, or an event is played twice or not at
// all.
INSTANTIATE_TEST_SUITE_P(Second, EventPlayTest, testing::ValuesIn(events + 10, events + 19), nameOf);
// Takes the rest from Jewellery on, so an entry added at the end of the table is played without a
// change here.
INSTANTIATE_TEST_SUITE_P(Third, EventPlayTest, testing::ValuesIn(events + 19, std::end(events)), nameOf);

// The same table serves the second suite, so a new event needs start, way and deeds that also work
// when its clock is already running out.
INSTANTIATE_TEST_SUITE_P(All, EventEndPlayTest, testing::ValuesIn(events), nameOf);
