#include "MarkWalk.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "scene/activity/ActivityTab.h"
#include "scene/page/view/LineView.h"
#include "scene/page/words.h"
#include "topLayer.h"
#include "ui/widgets/FullScreen.h"
#include "ui/widgets/RedDot.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/myWidget.h"

namespace {
bool isOn(const RedDot& dot) { return !dot.children().empty(); }

// Its faces come first: at rest, pressed, disabled.
bool isGrey(const Button& button) { return button.children().at(2)->isVisible; }

// The first button that gives something, those for all at once before any other.
std::shared_ptr<Text> findClaim() {
    std::shared_ptr<Text> found;
    for (const std::string& label : {page::common("CLAIM_ALL"), page::common("CLAIM")})
        if (search([&] {
                for (const auto& text : onTop<Text>())
                    if (const auto* button = around<Button>(*text); button && text->text() == label && !isGrey(*button))
                        return found = text, true;
                return false;
            }))
            break;
    return found;
}

// What stands beside a mark, and whether it is marked itself. Tabs do not count.
std::optional<std::string> findMarkedThing() {
    std::optional<std::string> found;
    const auto note = [&](const DisplayObject& mark) {
        if (around<ActivityTab>(mark)) return;
        const Group* thing = around<page::LineView>(mark);
        found = reading(textsIn(thing ? *thing : *mark.parent()));
    };
    search([&] {
        for (const auto& dot : onTop<RedDot>())
            if (isOn(*dot)) note(*dot);
        for (const auto& image : onTop<Image>())
            if (image->picture().file == "red_dot" && !around<RedDot>(*image)) note(*image);
        return found.has_value();
    });
    return found;
}

// Runs this on each tab that can be opened, with whether it was marked before; on a page without tabs once.
void onEachTab(const std::function<void(const std::string& name, bool wasMarked, const ActivityTab* tab)>& look) {
    const auto tabs = onTop<ActivityTab>();
    if (tabs.empty()) return look("the page", true, nullptr);
    for (const auto& tab : tabs) {
        const std::vector<std::shared_ptr<Text>> labels = textsIn(*tab);
        std::vector<std::shared_ptr<Image>> images;
        collect<Image>(tab, images);
        const auto isLock = [](const auto& image) { return image->picture().file == "lock"; };
        if (tab->isRemoved() || labels.empty() || std::ranges::any_of(images, isLock)) continue;
        const bool wasMarked = isOn(*tab->dot);
        tapInSight(*labels.front());
        look(labels.front()->text(), wasMarked, tab.get());
    }
}
}

void MarkWalk::expectMarksInside(bool wasLit) {
    onEachTab([&](const std::string& name, bool wasMarked, const ActivityTab* tab) {
        SCOPED_TRACE(name);
        const std::optional<std::string> marked = findMarkedThing();
        if (tab && wasMarked && isOn(*tab->dot)) EXPECT_TRUE(marked) << "the mark of this tab leads to nothing";
        if (!marked) EXPECT_FALSE(findClaim()) << "what can be claimed is not marked";
        if (!marked) return;
        const bool isReminder = !findClaim();
        EXPECT_TRUE(wasMarked) << "the tab was dark, but this waits: " << *marked;
        EXPECT_TRUE(wasLit || isReminder) << "the way in was dark, but this waits: " << *marked;
    });
}

// What is claimed on one tab may bring something on another.
void MarkWalk::claimEverything() {
    constexpr int mostRounds = 5, mostClaims = 60;
    int claims = 0;
    const auto claimOn = [&](const std::string&, bool, const ActivityTab*) {
        for (auto claim = findClaim(); claim && claims < mostClaims; claim = findClaim(), claims++) {
            const auto screens = onTop<FullScreen>();
            tapInSight(*claim);
            passTime(600);
            for (int boxes = 0; boxes < 5 && !screens.empty() && onTop<FullScreen>() != screens; boxes++) back();
        }
    };
    for (int round = 0, before = -1; round < mostRounds && before != claims; round++) {
        before = claims;
        onEachTab(claimOn);
    }
    EXPECT_LT(claims, mostClaims) << "there is no end to what can be claimed";
}

void MarkWalk::expectTrueMarks(const Way& open, const Ask& isLit) {
    const bool wasLit = isLit();
    open();
    passTime(600);
    if (wasLit) EXPECT_TRUE(seesDot() || !isLit()) << "the mark outside leads to nothing";
    expectMarksInside(wasLit);
    claimEverything();
    bool isAnyLeft = false;
    onEachTab([&](const std::string&, bool, const ActivityTab*) { isAnyLeft |= findMarkedThing().has_value(); });
    backToPalace();
    if (!isAnyLeft) EXPECT_FALSE(isLit()) << "nothing waits there any more, but the way in is still lit";
}

void MarkWalk::expectAllClaimed(const Way& open, const Ask& isLit) {
    const bool isStillLit = isLit();
    open();
    passTime(600);
    if (isStillLit) EXPECT_TRUE(seesDot() || !isLit()) << "the mark outside stays, and leads to nothing";
    onEachTab([](const std::string& name, bool, const ActivityTab*) {
        EXPECT_FALSE(findClaim()) << name << " has something to claim anew";
    });
}
