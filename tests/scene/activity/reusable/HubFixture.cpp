/*
 * Brings a test into the boss hub and presses what is written there. visit must come first,
 * because openHub and mod go by the edition that it sets.
 */
#include "scene/activity/reusable/HubFixture.h"

#include "configs/CfgManager.h"
#include "engine/display/Stage.h"
#include "ui/shown.h"
#include "value/lists.h"

#include <numeric>

namespace {
// Between the pieces of a coloured text blanks are only distances.
std::string withoutBlanks(std::string text) {
    std::erase(text, ' ');
    return text;
}
}

Value HubFixture::itemRow(int itemId, bool isCross) {
    return findRecord(
        court().tables()[isCross ? "TcItemCrossReusableActivity" : "TcItemReusableActivity"], {{"ItemId", itemId}});
}

void HubFixture::visit(int theme, const std::string& language) {
    isCross = theme == cross;
    // cross is 0, so the court is given theme 1 for it; theme 5 stays 5.
    setup().set("Theme", std::max(theme, 1));
    enter(language);
    openHub();
}

void HubFixture::openHub() const { press(cfgManager().contents("ENTRANCES")[isCross ? "CROSS_BOSS" : "BOSS"].text()); }

void HubFixture::press(const std::string& text, int fromTop) {
    auto found = textsIn(*stage().whole());
    std::erase_if(found, [&](const auto& shown) { return shown->text() != text; });
    // A failed assertion leaves press but not the calling test. It keeps back() and the index off
    // a list that is too short: fromTop 2 needs two matches and takes index 1.
    ASSERT_GE(std::ssize(found), std::max(fromTop, 1)) << "nothing says " << text;
    tap(fromTop == 0 ? *found.back() : *found[std::size_t(fromTop - 1)]);
    passTime(700);
}

void HubFixture::pressAt(Point point) {
    tapAt(point.x, point.y);
    passTime(700);
}

// The pieces "My Rank: " and "4" are joined to "MyRank:4", which is how "Rank: 4" is found across
// them.
bool HubFixture::shows(const std::string& text) {
    const auto texts = shownTexts();
    return withoutBlanks(std::accumulate(texts.begin(), texts.end(), std::string())).find(withoutBlanks(text)) !=
           std::string::npos;
}

int HubFixture::count(const std::string& text) { return int(timesShown(text)); }
