// The boxes that features share. Each runs `closed` once, however it goes, but not at a logout, and only then lets go of
// what it `holds`, such as a `PopupQueue::Shown`. Their texts are shown as they are. The ranking box is in tabs.h.
#pragma once
#include "scene/page/Page.h"

namespace page {
struct Box {
    std::string title = {}, text = {};    // no title: a common one
    Value awards = {};                    // they are shown, never saved
    Callback<> closed = {};
    std::shared_ptr<void> holds = {};
};
Handle notice(Box box);    // with nothing to show there is no box, and `closed` runs at once
inline Handle awardBox(Box box) { return notice(std::move(box)); }
Done withAwardBox(const Done& done, const char* field = "AwardList");    // first shows these awards of the reply
Handle fightBox(bool isWon, Box box);
Handle newcomerBox(const Icon& who, Box box);    // a minister, a consort or a thing; `text` is the name
Handle storyBox(const Value& lines, Box box);    // {role, content} each, as a `Story` has them

// Runs `confirm` or `cancel`, never both, and then `closed`.
struct Question {
    std::string title = {}, text = {};
    Callback<> confirm = {}, cancel = {}, closed = {};
    std::string confirmLabel = {}, cancelLabel = {};
    // Either gives the box the tick "not again today". The first tells of every change. Under the second the answer counts
    // for the day: `confirm` runs unasked, until it costs more.
    Callback<bool> notAgainToday = {};
    std::string silencedAs = {};
    Value cost = {};    // an item with its count
    std::shared_ptr<void> holds = {};
};
Handle question(Question asked);

// Some lines and rows to choose from. A row closes the box with `done.thenClose()`. Where the rows change while it is
// open, use `openBox`.
struct Choice {
    std::string title = {}, text = {};
    std::vector<Row> rows = {};
    Callback<> closed = {};
    std::shared_ptr<void> holds = {};
};
Handle choiceBox(Choice choice);

// The player waits, and can touch nothing, as long as somebody holds this.
[[nodiscard]] std::shared_ptr<void> waitingMask();
}
