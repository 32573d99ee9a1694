// What the rankings' rows are made of.
#pragma once
#include "scene/activity/award/keys/RankAwardKey.h"

#include <map>

namespace rankAwardRows {
using Page = RankAwardKey::Page;
using Answer = const Value&;

inline constexpr int boardLength = 99;

inline int kindOf(Page page) { return isFirstList(page) ? 1 : 2; }
Value boardRequest(std::int64_t rankType);
Value mainBoard(int page, const Value& rows);
// The same from a reply with two lists. The first is always that of the players.
inline Value mainBoard(Page page, const Value& reply, const char* second) {
    return mainBoard(kindOf(page), reply[isFirstList(page) ? "PersonRankList" : second]);
}
std::function<std::string(Page)> bySubKind(const char* prefix, const char* extension = ".jpg");    // a banner
std::function<Value(Page)> titles(std::map<std::string, int> idsBySubKind, Value otherwise = {});
}
