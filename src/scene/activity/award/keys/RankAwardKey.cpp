/*
 * Keeps the registry of ranking keys and some of the pieces they are built from. Static
 * `RankAwardKeyOf` objects fill the registry, and `rankAwardKey` searches it by name when a popup
 * needs its key.
 */
#include "scene/activity/award/keys/RankAwardKey.h"

#include "modules/player/role/RoleMod.h"
#include "scene/activity/award/keys/rows.h"

#include <algorithm>

namespace {
// Filled before `main` begins, and not changed any more.
std::vector<RankAwardKey>& registeredKeys() {
    // Local to the function so that it is built on first use; the static objects that register
    // from other source files start in no fixed order.
    static std::vector<RankAwardKey> all;
    return all;
}
}

namespace rankAwardRows {
Value boardRequest(std::int64_t rankType) { return {{"RankType", rankType}, {"GetNum", boardLength}}; }

Value mainBoard(int page, const Value& rows) {
    return {{"key", "main_dialog_rank_" + std::to_string(page)}, {"rankList", rows}};
}

// The function returned keeps the two pointers, not copies of their text, so pass string literals.
std::function<std::string(Page)> bySubKind(const char* prefix, const char* extension) {
    return [=](Page page) { return prefix + page.subKind.text() + extension; };
}

// A sub-kind that is not in the map gets the title `otherwise`.
std::function<Value(Page)> titles(std::map<std::string, int> idsBySubKind, Value otherwise) {
    return [=](Page page) {
        const auto found = idsBySubKind.find(page.subKind.text());
        return roleMod().getTitleCfgWithTitleId(found == idsBySubKind.end() ? otherwise : found->second);
    };
}
}

RankAwardKeyOf::RankAwardKeyOf(RankAwardKey key) { registeredKeys().push_back(std::move(key)); }

const RankAwardKey& rankAwardKey(const std::string& name) {
    static const RankAwardKey unknown;
    // `nameInTables` is asked at each search rather than at registration, so the constants need
    // not be ready while static objects are built. If two keys share a name, the first registered
    // wins.
    const auto found = std::ranges::find_if(registeredKeys(),
        [&](const RankAwardKey& key) { return key.nameInTables ? key.nameInTables() == name : key.name == name; });
    return found == registeredKeys().end() ? unknown : *found;
}

bool isFirstList(const RankAwardPage& page) {
    return page.subKind.text() == "1" || page.subKind == "role" || page.subKind == "oneScore";
}

bool isSecondList(const RankAwardPage& page) {
    return page.subKind == 2 || page.subKind == "server" || page.subKind == "allScore";
}
