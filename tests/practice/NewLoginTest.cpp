// The player does this and that, leaves, and comes back: each page, each mark on the way there and the main screen show what
// they showed before.
#include "EveryPage.h"
#include "RestlessFinger.h"
#include "engine/display/Image.h"
#include "moveDeviceClock.h"
#include "scene/activity/ActivityTab.h"
#include "scene/page/view/LineView.h"
#include "scene/placeMap/Entrance.h"
#include "tools/random.h"
#include "topLayer.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/Toast.h"

#include <regex>
#include <set>

namespace {
constexpr int shares = 6;

class NewLoginTest : public EveryPage, public testing::WithParamInterface<int> {
protected:
    using Looks = std::map<std::string, std::set<std::string>>;    // what can be read at each place

    NewLoginTest() { seedRandom(GetParam()); }

    std::vector<Way> ownShare() {
        std::vector<Way> all = waysToPages(), own;
        for (std::size_t at = 0; at < all.size(); at++)
            if (at % shares == std::size_t(GetParam())) own.push_back(all[at]);
        return own;
    }

    void play(const std::vector<Way>& ways) {
        RestlessFinger finger(GetParam());
        for (const Way& way : ways)
            for (int visits = 0; visits < 2 && way.open(); visits++)
                for (int taps = 0; taps < 20; taps++) {
                    finger.tapSomething();
                    passTime(finger.below(500));
                }
        passTime(3000);
    }

    static std::string withoutClocks(const std::string& text) {
        static const std::regex clock(R"((\d+d )?\d\d:\d\d(:\d\d)?)");
        return std::regex_replace(text, clock, "(time)");
    }

    // Each row as a whole, and what stands outside of rows.
    static void read(std::set<std::string>& look) {
        std::set<const Group*> rows;
        for (const auto& text : onTop<Text>()) {
            if (around<Toast>(*text)) continue;
            const Group* row = around<page::LineView>(*text);
            if (!row) look.insert(withoutClocks(text->text()));
            else if (rows.insert(row).second) look.insert(withoutClocks(reading(textsIn(*row))));
        }
        for (const auto& image : onTop<Image>())
            if (image->picture().file == "red_dot") {
                const Group* thing = around<page::LineView>(*image);
                if (!thing) thing = around<Button>(*image);
                if (!thing) thing = around<ActivityTab>(*image);
                look.insert("mark at " + withoutClocks(reading(textsIn(thing ? *thing : *image->parent()))));
            }
    }

    Looks lookAround(const std::vector<Way>& ways) {
        passTime(95'000);    // the syncs come round
        if (!isAtPalace()) backToPalace();
        Looks looks;
        for (const Entrance& entrance : allEntrances())
            if (entrance.isThere())
                looks["the main screen"].insert(entrance.name() + (entrance.hasNews() ? ", marked" : ""));
        const auto note = [&](const std::string& place) { search([&] { return read(looks[place]), false; }); };
        for (const Way& way : ways) {
            seedRandom(GetParam());    // a pet says one thing or another
            if (way.open()) onEachTab(way.name, note);
        }
        return looks;
    }
};

// What a new login may change, by the places where it stands.
struct Exception {
    const char *places, *text;
};
constexpr Exception exceptions[] = {
    // These remind the player once in each login,
    {"Anniversary", "mark at Exchange"}, {"Queen's Jewellery", "mark at Exchange"}, {"Naadam", "mark at Boss"},
    {"Naadam", "mark at Grey Wolf"},
    // this one with the day's first login,
    {"the main screen", "Welfare"},
    // and this one once he has looked at his palaces or at a banquet.
    {"the main screen", "Banquets"},
    // Meanwhile others apply, write and fight; the chat's history is short; and coins come in with each second.
    {"Friends", "Applications"}, {"Friends, Applications", ""}, {"Chat", ""}, {"Naval Battle, Battle", "an enemy ship"},
    {"Sea Trade, Cities", "1,"}};

bool isExpected(const std::string& place, const std::string& text) {
    return std::ranges::any_of(exceptions,
        [&](const Exception& one) { return place.starts_with(one.places) && text.find(one.text) != text.npos; });
}

// Each difference once, though it may be seen from all tabs of a page.
std::string differences(const std::string& place, const std::set<std::string>& before,
    const std::set<std::string>& after, std::set<std::string>& told) {
    std::string all;
    const auto tell = [&](const char* sign, const std::set<std::string>& ones, const std::set<std::string>& others) {
        const std::string page = place.substr(0, place.find(','));
        for (const std::string& one : ones)
            if (!others.contains(one) && !isExpected(place, one) && told.insert(page + sign + one).second)
                all += "\n" + place + sign + one;
    };
    tell(": gone is ", before, after);
    tell(": new is ", after, before);
    return all;
}
}

TEST_P(NewLoginTest, ShowsWhatWasThereBefore) {
    enter();
    const std::vector<Way> ways = ownShare();
    play(ways);
    lookAround(ways);    // so that nothing is new to him
    const std::int64_t left = Court::now();
    Looks before = lookAround(ways);
    constexpr int secondsToEnter = 3;
    moveDeviceClock(left - Court::now() - secondsToEnter);    // else what time brings would differ, too
    enter();
    Looks after = lookAround(ways);
    std::set<std::string> told;
    std::string all;
    for (const auto& [place, look] : before) all += differences(place, look, after[place], told);
    if (!all.empty()) ADD_FAILURE() << all;
    EXPECT_GT(before.size(), 10);
}

// Suites of their own, which run side by side.
INSTANTIATE_TEST_SUITE_P(First, NewLoginTest, testing::Values(0));
INSTANTIATE_TEST_SUITE_P(Second, NewLoginTest, testing::Values(1));
INSTANTIATE_TEST_SUITE_P(Third, NewLoginTest, testing::Values(2));
INSTANTIATE_TEST_SUITE_P(Fourth, NewLoginTest, testing::Values(3));
INSTANTIATE_TEST_SUITE_P(Fifth, NewLoginTest, testing::Values(4));
INSTANTIATE_TEST_SUITE_P(Sixth, NewLoginTest, testing::Values(5));
