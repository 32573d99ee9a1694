// The texts of pages.
#pragma once
#include "value/value.h"

#include <string>

namespace page {
// A text of a table with its placeholders filled: words("TEA", "LEFT", {{"{num}", 5}}). The "#" around them go, and the
// "[s]" of "{num} cup[s]" becomes what the number asks for.
std::string words(const char* table, Key key, const Value& values = {});
std::string common(Key key, const Value& values = {});              // of the table PAGE, which has what many pages say
Value textsOf(const char* table);                                   // for a text that lies deeper,
std::string filled(const Value& text, const Value& values = {});    // and the same for it

std::string amount(const Value& number);       // 1,284,600; none is 0
std::string timeLeft(const Value& end);        // "2d 04:18:36", until a date-time text or seconds
std::string timeSpan(std::int64_t seconds);    // "30 s", "10 min", "2 h"; an odd one as `timeLeft` tells it
bool hasPassed(const Value& moment);           // an absent one has

std::string itemName(const Value& award);    // {ItemType, ItemId} or their list
std::string ministerName(const Value& id);
std::string consortName(const Value& id);

// What unlocks a scene, a feature or another function of `unlockMod`; empty once it is open.
std::string sceneLock(const char* id);
std::string featureLock(const char* id);
std::string otherLock(const char* id);
}
