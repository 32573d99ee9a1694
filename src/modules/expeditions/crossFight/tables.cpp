// The tournament's tables and constants.
#include "modules/expeditions/crossFight/CrossFightMod.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"
#include "modules/timed/joinLimit.h"
#include "modules/timed/tableRows.h"

Value CrossFightMod::getCrossFightTcCfg(const std::string& table, const Value& id) {
    // Tables whose ids stand in a column other than Id; a table not listed here is searched by Id.
    constexpr std::pair<std::string_view, const char*> keys[] = {{"TcCrossFightMatch", "MatchId"},
        {"TcCrossBuff", "BuffId"}, {"TcCrossFightNpc", "NpcId"}, {"TcCrossFightNpcTeam", "TeamId"},
        {"TcItemSpecial", "ItemId"}};
    const auto known = std::ranges::find_if(keys, [&](const auto& key) { return key.first == table; });
    return configRowOrAll(table.c_str(), known == std::end(keys) ? "Id" : known->second, id);
}

Value CrossFightMod::getCrossFightTbData(const char* table) {
    return serverTbDataMod().getServerTbDataWithTbName(table);
}

// Gathers constants from three places: settings of the server, some under another name there,
// numbers fixed in the code, and the join limits, which are worked out on each call. A name
// unknown here gives an empty value.
Value CrossFightMod::getCrossFightConstantValue(const std::string& name) {
    constexpr int vitality = 15;
    constexpr std::pair<std::string_view, const char*> served[] = {{"CROSS_FIGHT_REVOLT_TIME", "CrossFightRevoltTimes"},
        {"CROSS_FIGHT_REPUTATION_ADD", "CrossFightHourRankCheerReputationAdd"},
        {"CROSS_FIGHT_HOUR_RANK_TIME_INTERVAL", "CrossFightHourRankTimeInterval"},
        {"CROSS_FIGHT_VOTE_ADD_NUM", "CrossFightHourRankVoteReputationAdd"}};
    for (const auto& [own, ofServer] : served)
        if (name == own) return dataMod().getEnvCfg(ofServer);
    if (name == "CrossFightGenerateRosterDiffTime" || name == "CrossFightServerOpenDay" ||
        name == "CrossFightRefreshTime")
        return dataMod().getEnvCfg(name);
    if (name == "VIT_CFG_TYPE") return vitality;
    if (name == "ACTIVITY_TYPE") return CROSS_FIGHT_PVP::ACTIVITY_TYPE;
    // Turns the remaining names away, so that the limits below answer to this one name.
    if (name != "CrossFightJoinConditions") return {};
    const JoinLimit limit = joinLimit(CROSS_FIGHT_PVP::ACTIVITY_TYPE, {15, 15});
    // Level first, ministers second: getCrossFightJoinQualification reads them as items 1 and 2.
    return Value::list({limit.level, limit.ministers});
}
