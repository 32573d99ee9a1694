/*
 * Looks up the event's configuration: table rows by id, constants by name, and texts. Constants
 * come from environment settings, from calculations on live data or from fixed values, all through
 * one function, so callers need not know which. An unknown constant name, or a table without a
 * listed key field, gives an empty value.
 */
#include "configs/CfgManager.h"
#include "enum/ACTIVITY_TYPE.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossPatrol/Subject.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"
#include "value/lists.h"

namespace {
struct Named {
    std::string_view name;
    const char* field;
};

// Names the id field of each table; a table must be listed here before its rows can be found by
// id.
constexpr Named keyFields[] = {{"TcCrossPatrolSpot", "SpotId"}, {"TcCrossPatrolSpotType", "SpotType"},
    {"TcCrossPatrolTask", "TaskId"}, {"TcCrossPatrolQuestLv", "QuestLv"}, {"TcItemCrossPatrolFeature", "ItemId"},
    {"TcCrossPatrolShop", "ProductId"}, {"TcCrossPatrolTower", "FloorId"}, {"TcCrossPatrolStarLvUpgrade", "StarLv"},
    {"TcCrossPatrolLotteryPool", "PoolType"}, {"TcCrossPatrolRateLv", "RateLv"}, {"TcItemActivity", "ItemId"}};

constexpr Named settings[] = {{"COMMON_PROTECT_TIME", "CrossPatrolCommonProtectTimes"},
    {"COMMON_PROTECT_DISABLE_TIME", "CrossPatrolCommonProtectDisabledTimes"},
    {"ADVANCED_PROTECT_TIMES", "CrossPatrolAdvancedProtectTimes"}, {"QUEST_SORT", "CrossPatrolQuestSort"},
    {"ACCELERATOR_CAR_ADD", "CrossPatrolAcceleratorCardAdd"}, {"MERIT_CAR_ADD_RATIO", "CrossPatrolFeatCardAddRatio"},
    {"MINISTER_BASE_RATIO", "CrossPatrolMinisterBaseRatio"}, {"PVP_LV_LIMIT", "CrossPatrolPvpLvLimit"},
    {"RECEIVE_COUNT", "CrossPatrolReceiveCount"}, {"RANK_BUFF_LIMIT", "CrossPatrolMinisterFeatRankBuffLimit"},
    {"SHOP_REFRESH_SECOND", "CrossPatrolShopRefreshSecond"}, {"PVP_CD", "CrossPatrolPvpCD"}};

// Beyond the listed counts the price is that of the last key, and keys are ordered as texts: "9" comes after "10".
Value refreshCost() {
    const Value costs = dataMod().getEnvCfg("CrossPatrolPvpRefreshCost");
    // ClearTimes counts refreshes already made, so the next one is looked up: after 2 the key is
    // 3. With keys 1 to 3 and 5 refreshes made, key 6 is not listed and the price of "3" applies.
    if (const Value listed = costs[crossPatrolMod().getPvpRoleData()["ClearTimes"].integer() + 1]) return listed;
    std::string last;
    for (const auto& [count, cost] : costs.fields()) last = std::max(last, count.text());
    return costs[last];
}

Value leastRankedFeat() {
    const Value ratio = dataMod().getEnvCfg("CrossPatrolMinisterFeatRankMin");
    // A missing ratio gives an empty value rather than a limit of 0.
    if (!ratio) return {};
    // A ratio of 0.15 and a base of 1010 make 151.5, which becomes 152.
    return roundedUp(ratio.number() * crossPatrolMod().getActivityData()["ActivityFeatBase"].number());
}
}

namespace crossPatrol {
Value getCrossPatrolCfg(std::string_view table) { return dataMod().getTcData(table); }

Value getCrossPatrolCfg(std::string_view table, const Value& id) {
    for (const auto& [name, field] : keyFields)
        if (name == table) return findRecord(getCrossPatrolCfg(table), {{field, id}});
    return {};
}

Value getCrossPatrolTbData(std::string_view table) { return serverTbDataMod().getServerTbDataWithTbName(table); }

Value getCrossPatrolConstantValue(std::string_view name) {
    for (const Named& setting : settings)
        if (setting.name == name) return dataMod().getEnvCfg(setting.field);
    // This and FEAT_RANK_MIN depend on current pvp and activity data, so a result kept by the
    // caller can go stale.
    if (name == "PVP_REFRESH_COST") return refreshCost();
    if (name == "FEAT_RANK_MIN") return leastRankedFeat();
    if (name == "EXCHANGE_ITEM") return Value::list({ITEMTYPE::ITEM_ACTIVITY, 39, 1});
    if (name == "ACTIVITY_TYPE") return ACTIVITY_TYPE::CROSS_PATROL;
    if (name == "QUEST_BACK_TO_SHOW" || name == "RATE_IMG_NUM") return 5;
    if (name == "PASS_CARD_UNLOCK") return Value::list({29, 30});
    // The product ids are texts, not numbers.
    if (name == "SHOP_CASH_PRODUCT_ID") return "38";
    if (name == "LIMIT_CASH_PRODUCT_ID") return "39";
    return {};
}

Value texts(Key entry) { return cfgManager().contents("CROSS_PATROL")[entry]; }
}
