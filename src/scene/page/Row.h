// What stands on a page, told as plain data. Name the fields in the order in which they stand here. Every text is shown
// as it is, so it may come from another player; one that is too long shrinks, wraps or ends with "…".
#pragma once
#include "scene/page/Done.h"

#include <string>
#include <vector>

namespace page {
struct Icon {
    static Icon item(const Value& award) { return {Kind::item, award}; }    // {ItemType, ItemId, Count} or their list
    static Icon item(const Value& type, const Value& id) { return item(Value::list({type, id})); }
    static Icon picture(const std::string& name) { return {Kind::picture, name}; }    // "mark_chest", "glyph_mail"
    static Icon minister(const Value& id) { return {Kind::minister, id}; }
    static Icon consort(const Value& id) { return {Kind::consort, id}; }
    static Icon player(const Value& record) { return {Kind::player, record}; }    // {SmallHeadId, HeadFrameId}
    static Icon foe(const Value& name) { return {Kind::foe, name}; }              // "Pirate Captain", "Grey Wolf"
    static Icon named(const std::string& name) { return {Kind::named, name}; }    // by its words: "Silk", "Old Mill"

    enum class Kind { none, item, picture, minister, consort, player, foe, named } kind = Kind::none;
    Value what = {};
};

// A button.
struct Action {
    std::string label = {};
    Deed run = {};
    enum Style {
        main,
        plain,
        danger    // it spends, ends or attacks
    } style = main;
    std::string refusal = {};       // if there is one the button is grey, and a tap tells it
    std::string question = {};      // the player is asked this first
    std::string silencedAs = {};    // and may silence it for the day under this name, until it costs more
    Value cost = {};                // an item with its count, shown below the button
    bool hasDot = false;            // an action that cannot be taken has none
};
// What is the player's already is taken by these. Whoever can take it is led to it by red dots.
Action claimButton(Deed claim, bool canClaim = true);
Action claimAllButton(Deed claim, bool canClaim);

struct Progress {
    std::int64_t reached = 0, goal = 0;    // no goal: none is shown
};

struct Row {
    Icon icon = {};
    std::string title = {};
    Progress progress = {};     // behind the title: (3/5)
    std::string detail = {};    // below the title; it wraps
    std::string note = {};      // at the right: a score, a state, `timeLeft(end)`
    Value awards = {};
    std::vector<Action> actions = {};    // up to two
    Deed tap = {};                       // on the row itself
    std::int64_t place = 0;              // in a ranking
    bool isDone = false;                 // a stamp in place of its buttons
    bool isMarked = false;               // the player's own, or the chosen one
    bool hasDot = false;
};

// Of a grid.
struct Cell {
    Icon icon = {};
    std::string label = {}, note = {};    // two lines below the icon
    Deed tap = {};
    std::string refusal = {};    // if there is one the cell is dim, and a tap tells it
    bool isDone = false, isMarked = false, hasDot = false;
};

// A line to type in. What was typed stays until `done` is called, so a refusal loses nothing.
struct Input {
    std::string placeholder = {}, label = {};    // in the empty line; on its button, else "Send"
    std::function<void(const std::string& typed, Done done)> send = {};    // never a blank text
    int mostLetters = 200;
};
}
