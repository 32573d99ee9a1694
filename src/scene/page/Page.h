// The one kind of page. A feature tells what it shows and what its buttons call; the page sees to the look, long lists,
// one request at a time, the back key and its own clean-up.
//
//     Row goodsRow(const Value& goods) {
//         const auto buy = [id = goods["Id"]](Done done) { teaMod().buy(id, done); };
//         return {.icon = Icon::item(goods), .title = itemName(goods), .actions = {{common("BUY"), buy}}};
//     }
//     void showGoods(Sheet& sheet) {
//         sheet.countdown(common("ENDS_IN"), teaMod().getEnd());
//         sheet.rows(teaMod().getGoods(), goodsRow);
//     }
//     Page teaPage() {
//         return {.title = words("TEA", "TITLE"),
//             .tabs = {{.show = showGoods}},
//             .fetch = [](Done done) { teaMod().enter(done); }};
//     }
//     const PageName name("scene.tea.teaScene", teaPage);
//
// Beside this header: words.h, boxes.h, pickers.h, and tabs.h for what events share. The way to a page is an `Entrance`
// of scene/placeMap. What the player chooses on a page lives in a `shared_ptr` that its functions capture.
#pragma once
#include "engine/Callback.h"
#include "scene/page/Sheet.h"
#include "scene/page/words.h"

#include <memory>

class Popup;

namespace page {
struct Tab {
    std::string label = {};    // the only tab of a page needs none
    std::function<void(Sheet&)> show = {};
    // Runs whenever the tab is chosen, which is blank until `done`. If that is dropped, the player may try again.
    Deed fetch = {};
    // Its dot leads to what the tab marks, else to what can be done there first. Where that would give an answer away,
    // mark the row of the question instead, and of a vote all candidates.
    std::function<bool()> hasDot = {};
    std::function<std::string()> locked = {};    // what unlocks it; empty once it is open
    std::function<bool()> isShown = {};
};

struct Page {
    std::string title = {};
    std::vector<Tab> tabs = {};
    int firstTab = 1;
    Deed fetch = {};          // once, before that of any tab
    Callback<> rules = {};    // of the "?" beside the title
    // The channel of those who play here. While the player is part of it a button beside the title opens it, and shows
    // what is unread.
    const char* chat = nullptr;

    // It is redrawn after every tap and reply, and each second. These events redraw it at once, fetch its tab again,
    // close it, or are handed on, as pushes are.
    std::vector<std::string> refreshOn = {}, fetchOn = {}, closeOn = {};
    std::vector<std::pair<std::string, Callback<Value>>> hears = {};
    std::function<bool()> isOver = {};    // it closes by itself
    // What the fetched data stand for beside the day, such as an event's phase. When either has changed, page and tab are
    // fetched anew; none: the page follows the days by itself.
    std::function<Value()> dependsOn = {};
    Callback<Callback<>> beforeLeaving = {};    // of a registered page: the way back goes on only if this calls

    Callback<> opened = {}, eachSecond = {};
    Callback<> cleanUp = {};             // once, by whatever road it goes, a logout too
    Callback<> closed = {};              // what follows; not after a logout, nor for a scene that another one replaces
    std::shared_ptr<void> holds = {};    // let go of after both: a `PushLabel`, a `PopupQueue::Shown`
};

// Of something that was opened; it may be kept or forgotten.
struct Handle {
    bool isOpen() const;
    void close() const;

    std::weak_ptr<Popup> shown;
};

// Above whatever is shown, such as another page, until it is closed or the scene changes.
Handle open(Page page);
Handle openBox(Page page);    // the same in a framed box; a page of several tabs gets the whole screen all the same

// Registers a page as the screen of this name, for `goTo` and `showOverlay` alike.
struct PageName {
    PageName(const char* name, Page (*make)());
    PageName(const char* name, Page (*make)(const Value& params));
};
}
