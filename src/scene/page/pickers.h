// Boxes in which the player chooses. `chosen` runs after the box has closed, and not at all if he backs out:
//     [](Done done) { pickMinister({}, [done](const Value& id) { teaMod().send(id, done); }); }
#pragma once
#include "scene/page/Page.h"

namespace page {
struct Picking {
    std::string title = {};
    std::string told = {};    // above them
    Value among = {};         // of ministers and consorts their ids; none: all that the player has
    std::function<bool(const Value&)> isOffered = {};           // of them only these, as they are at each moment
    std::function<std::string(const Value&)> noteOf = {};       // below the name; else a minister's level
    std::function<std::string(const Value&)> refusalOf = {};    // why this one cannot be chosen; empty if it can
    int least = 1, most = 1;                                    // where several are picked
    Value marked = {};                                          // those that are chosen at first
};
void pickMinister(Picking picking, Callback<Value> chosen);
void pickMinisters(Picking picking, Callback<Value> chosen);    // a list, in the order in which they were tapped
void pickConsort(Picking picking, Callback<Value> chosen);
// The same for anything else; `cellOf` gives its icon and label.
void pickOne(Picking picking, std::function<Cell(const Value&)> cellOf, Callback<Value> chosen);
void pickSeveral(Picking picking, std::function<Cell(const Value&)> cellOf, Callback<Value> chosen);

// What is counted, so that the box never shows a bare number: "Ministers" for "Ministers: 3", or a line of one's own,
// such as what so many cost.
class Counted {
public:
    Counted(const std::string& things);
    template <std::invocable<std::int64_t> Line> Counted(Line line) : lineOf(std::move(line)) {}
    std::string operator()(std::int64_t count) const { return lineOf(count); }

private:
    std::function<std::string(std::int64_t)> lineOf;
};

struct Counting {
    Counted counted;
    Icon icon = {};
    std::int64_t most = 1;
    std::string title = {};    // else a common one
};
void pickCount(Counting counting, Callback<std::int64_t> chosen);    // from 1

struct Typing {
    std::string title = {}, text = {}, placeholder = {}, typed = {};
    int mostLetters = 40;
};
void pickText(Typing typing, Callback<std::string> chosen);    // never a blank one
}
