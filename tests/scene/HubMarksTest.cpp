// An event behind the hub or on the world map is marked from the login on while something waits in it, and each mark on
// the way leads on to that. Once the player has followed them all, and claimed what they led to, only those are left that
// call for more.
#include "MarkWalk.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "practice/clock.h"
#include "scene/activity/ActivityTab.h"
#include "scene/page/words.h"
#include "scene/placeMap/Entrance.h"
#include "tools/time.h"
#include "topLayer.h"
#include "ui/widgets/RedDot.h"

namespace {
// Must agree with the suites at the end, which pass 0, 1 and 2. With 4 here, the walks numbered 3,
// 7 and so on would run in none of them.
constexpr int shares = 3;

// Each suite walks through its own third of the events. For each event the court is made anew and
// prepared before the login, so no claim or mark is carried over from the one before.
class HubMarksTest : public MarkWalk, public testing::WithParamInterface<int> {
protected:
    HubMarksTest() { followsMarks = true; }

    static bool isLit(const Value& activityType) {
        return std::ranges::any_of(CrossSetMod::getCrossEntries(),
            [&](const HubEntry& entry) { return activityType == entry.activityType && entry.isRed; });
    }

    void walkThroughEvents(
        void (*prepare)(Court&), const std::function<void(const Way& open, const Ask& isMarked)>& look) {
        int number = 0;
        const auto walk = [&](const std::string& name, const Way& open, const Ask& isMarked) {
            // Counts skipped events too, so the numbers are the same in each suite: parameter 1
            // takes 1, 4, 7 and so on.
            if (number++ % shares != GetParam()) return;
            SCOPED_TRACE(name);
            court() = Court();
            prepare(court());
            enter();
            look(open, isMarked);
        };
        for (const auto& [type, name] : page::textsOf("CROSS_SET")["NAME"].fields()) {
            const auto open = [this, event = name.text()] {
                visit("Cross-Server");
                press(event);
            };
            walk(name.text(), open, [activityType = type.integer()] { return isLit(activityType); });
        }
        // The numbering runs on from the events of the hub, so these are shared out in the same
        // round.
        for (const Entrance& entrance : allEntrances())
            if (entrance.way == Entrance::world)
                walk(
                    entrance.name(), [&] { entrance.enter(); }, [&] { return entrance.hasNews(); });
    }

    void followMarks(void (*prepare)(Court&)) {
        // The marks are followed first and the claims made afterwards, each once the syncs are
        // through, so that a late sync does not change a mark in between.
        walkThroughEvents(prepare, [this](const Way& open, const Ask& isMarked) {
            waitForSyncs();
            expectTrueMarks(open, isMarked);
            waitForSyncs();
            expectAllClaimed(open, isMarked);
        });
    }
};

// Reads the tabs of the top layer alone. A dot counts as lit when it has children, and the names
// come in the order of the tabs, so two results can be compared as text.
std::string markedTabs() {
    std::string names;
    for (const auto& tab : onTop<ActivityTab>())
        if (!tab->dot->children().empty()) names += reading(textsIn(*tab)) + ", ";
    return names;
}

// As if the player had done this and that before he logged in.
void playEvents(Court& court) {
    for (const char* own : {"CrossTowerRole", "CrossMonopolyRole", "CrossCeladonRole", "IslandRole"})
        court.block(own).merge({{"VitUseCount", 10}, {"Score", 500}});
    court.block("MatchThreeRole").merge({{"MinisterId", 5}, {"TotalScore", 1000}, {"TaskData", {{"1", 5}}}});
    court.block("CrossFishRole").set("ActiveScore", 100);
    court.block("CrossFishCaught").merge({{"1", 2}, {"2", 2}});
    court.block("PatrolRole")["PersonalAchieveList"][1].set("AchieveData", 10);
    court.block("ConquestRole").set("PersonScore", 100);
    court.block("CrossRuinsGoal").set("TotalData", 10);
}

void endEvents(const Value& record) {
    // A record is ended only if it also has an AwardEndTime; one without it keeps its end, as it
    // has no time set for awards.
    for (const char* end : {"EndTime", "FourStageEndTime"})
        if (record[end] && record["AwardEndTime"]) practiceClock::begin(record, end);
    // Goes down into nested tables, so an event is found however deep in the account it lies.
    for (const auto& [name, part] : record.fields())
        if (part.isTable()) endEvents(part);
}

void playUntilTheEnd(Court& court) {
    playEvents(court);
    endEvents(court.account());
    // TradeOpenTime is not among the fields that endEvents looks for, so this entry is set by
    // hand.
    court.block("TradeSea")["CrossTradeActivity"]["TradeOpenTime"].set(2, secToDate(Court::now()));
}
}

TEST_P(HubMarksTest, EachLeadsToWhatWaitsInARunningEvent) { followMarks(playEvents); }
TEST_P(HubMarksTest, EachLeadsToTheAwardsOfAnEventThatIsOver) { followMarks(playUntilTheEnd); }

TEST_P(HubMarksTest, WhoLooksOnAsAnEventEndsIsLedToTheSameAwards) {
    // The page is first kept open for 90 seconds, then left and opened afresh. Both times the same
    // tabs must be marked, or one who watched the end would see other awards than one who came
    // later.
    walkThroughEvents(playUntilTheEnd, [this](const Way& way, const Ask&) {
        open(way);
        passTime(90'000);
        const std::string marked = markedTabs();
        backToPalace();
        open(way);
        passTime(3000);
        EXPECT_EQ(marked, markedTabs());
    });
}

// Suites of their own, which run side by side.
INSTANTIATE_TEST_SUITE_P(First, HubMarksTest, testing::Values(0));
INSTANTIATE_TEST_SUITE_P(Second, HubMarksTest, testing::Values(1));
INSTANTIATE_TEST_SUITE_P(Third, HubMarksTest, testing::Values(2));
