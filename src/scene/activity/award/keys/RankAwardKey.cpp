#include "scene/activity/award/keys/RankAwardKey.h"

#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"
#include "scene/activity/award/keys/rows.h"

#include <algorithm>

namespace rankAwardRows {
Value boardRequest(std::int64_t rankType) { return {{"RankType", rankType}, {"GetNum", boardLength}}; }

Value mainBoard(int page, const Value& rows) {
    return {{"key", "main_dialog_rank_" + std::to_string(page)}, {"rankList", rows}};
}

std::function<std::string(Page)> bySubKind(const char* prefix, const char* extension) {
    return [=](Page page) { return prefix + page.subKind.text() + extension; };
}

std::function<Value(Page)> titles(std::map<std::string, int> idsBySubKind, Value otherwise) {
    return [=](Page page) {
        const auto found = idsBySubKind.find(page.subKind.text());
        return roleMod().getTitleCfgWithTitleId(found == idsBySubKind.end() ? otherwise : found->second);
    };
}
}

const RankAwardKey& rankAwardKey(const std::string& name) {
    using namespace rankAwardRows;
    static const std::vector<RankAwardKey> tables[] = {activities(), expeditions(), games()};
    static const RankAwardKey unknown;
    const bool isMatchThree = cfgManager()["crossMatchThreeCfg"]["ACTIVITY_NAME_KEY"] == name;
    for (const auto& keys : tables) {
        const auto found =
            std::ranges::find(keys, isMatchThree ? matchThree : std::string_view(name), &RankAwardKey::name);
        if (found != keys.end()) return *found;
    }
    return unknown;
}

bool isFirstList(const RankAwardPage& page) {
    return page.subKind.text() == "1" || page.subKind == "role" || page.subKind == "oneScore";
}

bool isSecondList(const RankAwardPage& page) {
    return page.subKind == 2 || page.subKind == "server" || page.subKind == "allScore";
}
