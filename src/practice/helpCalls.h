// Calls for help within the alliance, alike in the events that have them: an affair that was called for is its own mark.
// It has `AssistInfo`, {NickName, LastAssistTime} by the id of each who has helped, and `AffairStatus` 1 once it is over.
#pragma once
#include "practice/Court.h"

namespace practiceHelp {
// Soon an ally comes and deals with the affair. `arrived` gets the mark as it stands then, to tell the client, unless the
// player was quicker.
void call(const Court& court, const Value& affair, const Callback<Value>& arrived);
// Lets those allies be done whose time has come. Whoever tells of such affairs, or ends one, asks for this first.
void catchUp(const Court& court, const Value& affairs);

// The affair of this id, if allies have dealt with it. Without an id it is any of them, by which a mark finds the claim.
Value dealtWith(const Court& court, const Value& affairs, const Value& affairId);

// On the fortune board and at the naadam the player goes on meanwhile, and allies take longer: whether they are there who
// were called then.
bool haveCome(const Value& calledAt);
void whenTheyCome(const Callback<>& then);    // those who are called now

inline bool isCalledFor(const Value& affair) { return bool(affair["AssistInfo"]); }
inline bool isOver(const Value& affair) { return affair["AffairStatus"] == 1; }
}
