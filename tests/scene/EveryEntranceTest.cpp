// On the practice server every feature is running.
#include "WalkTest.h"
#include "engine/Loop.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "scene/SceneManager.h"
#include "scene/page/words.h"
#include "scene/placeMap/Entrance.h"

namespace {
class EveryEntranceTest : public WalkTest {
protected:
    // A red dot outside has its cause marked inside, unless coming puts it out.
    void expectToArrive(const std::function<void()>& go, const std::function<bool()>& isLit) {
        const auto before = shownTexts();
        const std::size_t toastsBefore = toasts().size();
        go();
        passTime(600);
        EXPECT_NE(shownTexts(), before) << "nothing has opened";
        EXPECT_EQ(toasts().size(), toastsBefore) << lastToast();
        EXPECT_FALSE(sees(page::common("NOT_LOADED")));
        EXPECT_TRUE(!isLit() || seesDot()) << "the red dot outside has no cause here";
    }
};
}

TEST_F(EveryEntranceTest, EachOfTheMainScreenOpensAndTheBackKeyLeadsOut) {
    const auto arrive = [this] {
        enter();
        for (int second = 0; second < 90; second++) loop().advance(1000);    // until every sync has come
    };
    court().block("TbRoleDungeon").set("Progress", 40101);    // travels begin in the fourth chapter
    arrive();
    for (const Entrance& entrance : allEntrances()) {
        SCOPED_TRACE(entrance.name());
        if (entrance.name() == "Downloads") continue;    // it is there while something can be fetched
        EXPECT_TRUE(entrance.isThere());
        EXPECT_EQ(entrance.lock(), "");
        expectToArrive([&] { entrance.enter(); }, [&] { return entrance.hasNews(); });
        if (entrance.name() == "Couplets") arrive();    // only its button closes it
        else backToPalace();
    }
}

TEST_F(EveryEntranceTest, EachEventOfTheHubOpensAndTheBackKeyLeadsOut) {
    for (const auto& [type, name] : page::textsOf("CROSS_SET")["NAME"].fields()) {
        SCOPED_TRACE(name.text());
        visit("Cross-Server");
        const auto go = [this, event = name.text()] {
            press(event);
            if (event == "City Siege") back();    // its rules lie above the page
        };
        expectToArrive(go, [activityType = type.integer()] {
            return std::ranges::any_of(CrossSetMod::getCrossEntries(),
                [&](const HubEntry& entry) { return entry.activityType == activityType && entry.isRed; });
        });
        EXPECT_FALSE(sees(page::words("CROSS_SET", "TITLE")));
    }
    const auto entries = CrossSetMod::getCrossEntries();
    EXPECT_TRUE(std::ranges::is_sorted(entries, {}, &HubEntry::stage));
    for (const HubEntry& entry : entries) {
        if (!page::textsOf("CROSS_SET")["NAME"][entry.activityType]) continue;    // a ranking
        EXPECT_NE(entry.stage, HubEntry::Stage::absent) << entry.activityType;
    }
}
