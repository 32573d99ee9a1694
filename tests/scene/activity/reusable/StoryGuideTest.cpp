/*
 * Plays the tree's story in theme 6 and checks which plot is due, that it is saved as seen, and
 * when the callback after it runs. Each visit sets the day, the stored progress and the phase
 * before starting the guide, since the guide decides from these. The tests answer the save request
 * themselves, which lets them look at the moment before the answer.
 */
#include "scene/activity/reusable/inside/storyGuide.h"
#include "enum/REUSABLE_ACTIVITY_GUIDE_SCENE.h"
#include "modules/player/guide/GuideMod.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/InsideFixture.h"

namespace {
class StoryGuideTest : public InsideFixture {
protected:
    static constexpr int saveProgress = 10110;

    void visit(const char* now, const Value& progress = {}, ReusablePhase phase = ReusablePhase::open) {
        open({.theme = 6, .now = now});
        // Leaves the scene and grants the saves still open, so that a later count of requests
        // concerns the new guide alone.
        leave();
        while (asked(saveProgress) > 0) agree(saveProgress);
        if (progress) guideMod().setSceneGuideId(progress, "reusableActivityGuide");
        normalEdition().mod().setReusableActivityStatus(phase);
        isDone = false;
        createMainGuidePolt(REUSABLE_ACTIVITY_GUIDE_SCENE::GUIDE_SECOND_SCENE, [this] { isDone = true; });
    }

    void readToTheEnd() {
        // Taps until the save is asked for, at most ten times, so a stuck story cannot loop
        // forever.
        for (int taps = 0; taps < 10 && asked(saveProgress) == 0; taps++) {
            passTime(300);
            tapAt(568, 320);
        }
    }

    static Value stored() { return Value::parse(guideMod().getSceneGuideId("reusableActivityGuide").text()); }

    bool isDone = false;
};
constexpr const char *secondDay = "2026-05-02 12:00:00", *lastDay = "2026-05-03 12:00:00";
constexpr const char *firstSeen = R"({"9": {"guide_second_scene": [1, 0]}})",
                     *bothSeen = R"({"9": {"guide_second_scene": [1, 1]}})";
}

TEST_F(StoryGuideTest, EachPlotIsSavedAsSeenBeforeWhatFollows) {
    const struct {
        const char* now;
        Value before;
        // On the last day without progress the first plot still comes first; the second is due
        // once the first has been seen.
        const char* after;
    } cases[] = {{secondDay, {}, firstSeen}, {lastDay, {}, firstSeen}, {lastDay, firstSeen, bothSeen}};
    for (const auto& [now, before, after] : cases) {
        visit(now, before);
        readToTheEnd();
        // Reading alone is not enough: the callback waits for the save to be granted.
        EXPECT_FALSE(isDone);
        agree(saveProgress);
        passTime(100);
        EXPECT_TRUE(isDone);
        EXPECT_TRUE(same(stored(), after));
    }
}

TEST_F(StoryGuideTest, WithoutADuePlotWhatFollowsRunsAtOnce) {
    for (const auto& [now, progress] :
        {std::pair{secondDay, firstSeen}, {lastDay, bothSeen}, {lastDay, R"({"8": {}})"}, {lastDay, "{damaged"}}) {
        visit(now, progress);
        EXPECT_TRUE(isDone) << progress;
        EXPECT_FALSE(guideMod().isRunning());
    }
}

TEST_F(StoryGuideTest, NothingFollowsOutsideTheOpenHoursOrAfterARefusedSave) {
    visit(secondDay, {}, ReusablePhase::closedForToday);
    EXPECT_FALSE(isDone || guideMod().isRunning());
    visit(secondDay);
    readToTheEnd();
    // A status other than 0 refuses the save, so the callback must stay away.
    answer(saveProgress, {{"Stat", 1}, {"Info", "No"}});
    passTime(100);
    EXPECT_FALSE(isDone || guideMod().isRunning());
    EXPECT_EQ(stored(), 1);
}
