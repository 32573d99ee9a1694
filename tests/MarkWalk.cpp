#include "MarkWalk.h"

#include "configs/CfgManager.h"
#include "engine/Loop.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "scene/activity/ActivityTab.h"
#include "scene/page/view/LineView.h"
#include "scene/page/words.h"
#include "topLayer.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/FullScreen.h"
#include "ui/widgets/RedDot.h"
#include "ui/widgets/StackPopup.h"

#include <map>
#include <regex>

namespace {
bool isOn(const RedDot& dot) { return !dot.children().empty(); }

// The first button that gives something, those for all at once before any other.
std::shared_ptr<Text> findClaim() {
    std::shared_ptr<Text> found;
    for (const std::string& label : {page::common("CLAIM_ALL"), page::common("CLAIM")})
        if (search([&] {
                for (const auto& text : onTop<Text>())
                    if (const auto* button = around<Button>(*text);
                        button && text->text() == label && !button->isGray())
                        return found = text, true;
                return false;
            }))
            break;
    return found;
}

// The button of a page's chat, beside the title, belongs to none of its tabs.
bool isOfChat(const DisplayObject& mark) {
    std::vector<std::shared_ptr<Image>> pictures;
    collect<Image>(std::static_pointer_cast<Group>(mark.parent()->shared_from_this()), pictures);
    return std::ranges::any_of(pictures, [](const auto& image) { return image->picture().file == "glyph_chat"; });
}

// What stands beside a mark, and whether it is marked itself. Tabs do not count.
std::optional<std::string> findMarkedThing() {
    std::optional<std::string> found;
    const auto note = [&](const DisplayObject& mark) {
        if (around<ActivityTab>(mark) || isOfChat(mark)) return;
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

// Whether it shows rows of different kinds, by what can be done with them. Of a picker, a reward or a question there is
// none, and a list of applications has but one.
bool hasSeveralDeeds() {
    std::set<std::string> kinds;
    return search([&] {
        std::map<const page::LineView*, std::string> rows;
        for (const auto& button : onTop<Button>())
            if (const auto* row = around<page::LineView>(*button); row && !button->isGray())
                rows[row] += reading(textsIn(*button));
        for (const auto& [row, deeds] : rows) kinds.insert(deeds);
        return kinds.size() > 1;
    });
}

std::vector<std::shared_ptr<FullScreen>> allPages() {
    std::vector<std::shared_ptr<FullScreen>> pages;
    collect<FullScreen>(stage().whole(), pages);
    return pages;
}

// The next button with a mark, or the cell, and the way there. Those that were pressed are passed by.
struct MarkedDeed {
    std::shared_ptr<Text> label;
    std::string way;
};
MarkedDeed findMarkedDeed(const std::string& way, bool withTabs, const std::set<std::string>& followed) {
    MarkedDeed found;
    search([&] {
        for (const auto& mark : onTop<Image>()) {
            if (mark->picture().file != "red_dot" || (!withTabs && around<ActivityTab>(*mark))) continue;
            const Group* thing = around<Button>(*mark);
            if (const auto* dot = around<RedDot>(*mark); dot && !thing) thing = dot->parent();
            const auto texts = textsIn(thing ? *thing : *mark->parent());
            if (texts.empty()) continue;
            const auto* line = around<page::LineView>(*mark);
            found = {texts.front(),
                way + " / " + (line ? textsIn(*line).front()->text() + ": " : "") + texts.front()->text()};
            if (!followed.contains(found.way)) return true;
        }
        found = {};
        return false;
    });
    return found;
}
}

// A mere reminder may be unknown outside until the page has fetched what it shows.
void MarkWalk::expectMarksInside(bool wasLit, const Ask& isLit) {
    onEachTab([&](const std::string& name, bool wasMarked, const ActivityTab* tab) {
        SCOPED_TRACE(name);
        const std::optional<std::string> marked = findMarkedThing();
        if (tab && wasMarked && isOn(*tab->dot)) EXPECT_TRUE(marked) << "the mark of this tab leads to nothing";
        if (!marked) EXPECT_FALSE(findClaim()) << "what can be claimed is not marked";
        if (!marked) return;
        EXPECT_TRUE(wasMarked) << "the tab was dark, but this waits: " << *marked;
        EXPECT_TRUE(wasLit || (!findClaim() && isLit())) << "the way in was dark, but this waits: " << *marked;
    });
}

// What lies over a new page as it opens, such as a word of welcome, is closed.
void MarkWalk::open(const Way& way) {
    const auto before = allPages();
    way();
    passTime(600);
    const auto isNew = [&](const auto& page) { return std::ranges::count(before, page) == 0; };
    for (int boxes = 0; boxes < 5 && onTop<FullScreen>().empty() && std::ranges::any_of(allPages(), isNew); boxes++)
        back();
}

void MarkWalk::waitForSyncs() {
    for (int second = 0; second < 90; second++) loop().advance(1000);
}

void MarkWalk::goBackTo(const std::function<bool()>& isThere) {
    for (int steps = 0; steps < 5 && !isThere() && !isAtPalace(); steps++) back();
}

void MarkWalk::claimHere(int& claims) {
    const Place here;
    for (auto claim = findClaim(); claim && claims < mostClaims; claim = findClaim()) {
        claims++;
        tapInSight(*claim);
        passTime(600);
        if (!here.isOnTop()) claimHere(claims);    // this has only opened the box for it
        goBackTo([&] { return here.isOnTop(); });
    }
}

// Follows each mark once, through whatever it opens, and claims all that there is on the way.
void MarkWalk::followMarks(const std::string& way, int depth, Followed& followed) {
    constexpr int deepest = 3;
    const Place here;
    claimHere(followed.claims);
    while (followsMarks && !isAtPalace()) {
        const auto [deed, next] = findMarkedDeed(way, depth > 1, followed.ways);
        if (!deed) return;
        followed.ways.insert(next);
        open([&, label = deed] { tapInSight(*label); });
        if (here.isOnTop()) claimHere(followed.claims);
        else if (!isAtPalace()) {
            if (hasSeveralDeeds())
                EXPECT_TRUE(findMarkedThing() || seesDot()) << next << " is marked, but nothing in what it opens";
            if (depth < deepest) followMarks(next, depth + 1, followed);
        }
        goBackTo([&] { return here.isOnTop(); });
    }
}

// What is done on one tab may bring something on another, and may end at the main screen.
void MarkWalk::claimEverything(const Way& way) {
    constexpr int mostRounds = 30;
    Followed followed;
    const auto follow = [&](const std::string& tab, bool, const ActivityTab*) { followMarks(tab, 1, followed); };
    for (std::size_t round = 0, before = -1; round < mostRounds && before != followed.ways.size() + followed.claims;
         round++) {
        before = followed.ways.size() + followed.claims;
        if (isAtPalace()) open(way);
        onEachTab(follow);
    }
    EXPECT_LT(followed.claims, mostClaims) << "there is no end to what can be claimed";
}

void MarkWalk::expectTrueMarks(const Way& way, const Ask& isLit) {
    const bool wasLit = isLit();
    open(way);
    if (wasLit) EXPECT_TRUE(seesDot() || !isLit()) << "the mark outside leads to nothing";
    expectMarksInside(wasLit, isLit);
    claimEverything(way);
    if (followsMarks) {    // to something that is still going on there
        backToPalace();
        open(way);
    }
    bool isAnyLeft = false;
    onEachTab([&](const std::string&, bool, const ActivityTab*) { isAnyLeft |= findMarkedThing().has_value(); });
    backToPalace();
    if (!isAnyLeft) EXPECT_FALSE(isLit()) << "nothing waits there any more, but the way in is still lit";
}

void MarkWalk::expectAllClaimed(const Way& way, const Ask& isLit) {
    const bool isStillLit = isLit();
    open(way);
    if (isStillLit) EXPECT_TRUE(seesDot() || !isLit()) << "the mark outside stays, and leads to nothing";
    onEachTab([](const std::string& name, bool, const ActivityTab*) {
        EXPECT_FALSE(findClaim()) << name << " has something to claim anew";
    });
}

std::string MarkWalk::unreachedGoals() {
    const std::regex progress("\\((\\d+)/(\\d+)\\)");
    std::string goals;
    onEachTab([&](const std::string& tab, bool, const ActivityTab*) {
        std::set<std::string> here;
        search([&] {
            for (const auto& text : onTop<Text>()) {
                std::string plain = text->text();
                std::erase(plain, ',');
                if (std::smatch amounts; std::regex_search(plain, amounts, progress))
                    if (std::stoll(amounts[1]) < std::stoll(amounts[2])) here.insert(plain);
            }
            return false;
        });
        for (const std::string& goal : here) goals += tab + " " + goal + " ";
    });
    return goals;
}
