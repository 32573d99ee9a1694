/*
 * Gives the island's code its configuration rows, constants and limits by name. Rows are found
 * through a map from table to id field; constants are fixed here or read from the server's
 * settings, with a fallback for a missing one. The limits and the choice of a redemption row build
 * on these lookups.
 */
#include "modules/expeditions/island/tables.h"

#include "tools/lists.h"
#include "tools/time.h"

namespace island {
namespace {
std::int64_t setting(const char* name, std::int64_t otherwise) { return dataMod().getEnvCfg(name).integer(otherwise); }

// A table must be entered here before a row can be found by id; otherwise the lookup gives none,
// even if the table has rows.
constexpr std::pair<std::string_view, const char*> keyFields[] = {{"TcCrossIslandScene", "SceneId"},
    {"TcCrossIslandDebris", "DebrisId"}, {"TcCrossIslandBuff", "BuffId"}, {"TcCrossIslandBuffType", "BuffType"},
    {"TcCrossIslandNpcAffair", "NpcId"}, {"TcCrossIslandBossAffair", "BossId"},
    {"TcCrossIslandDestinyAffair", "DestinyId"}, {"TcCrossIslandChestAffair", "ChestId"},
    {"TcCrossIslandTreasureAffair", "TreasureId"}, {"TcCrossIslandPvpAffair", "PvpId"},
    {"TcCrossIslandPvpChange", "ChangeNum"}, {"TcCrossIslandRedemption", "RedemptionId"},
    {"TcCrossIslandBossCost", "AtkNum"}};
}

Value getTcCrossIslandCfg(std::string_view table) { return dataMod().getTcData(table); }

Value getTcCrossIslandCfg(std::string_view table, const Value& id) {
    for (const auto& [name, field] : keyFields)
        if (name == table) return findById(getTcCrossIslandCfg(table), field, id);
    return {};
}

Value getIslandConstant(std::string_view name) {
    if (name == "pvp_npc_showId") return getTcCrossIslandCfg("TcCrossIslandPvpAffair", pvpNpc)["ImageId"];
    if (name == "fight_cd") return setting("CrossIslandFightCd", 7200);
    // Kept as text, unlike the numbers around it, and compared with the result of `kindOf` when a
    // gift is recognised.
    if (name == "gift_product_id") return "12";
    if (name == "boss_clean_cd") return 300;
    // Has to be greater than "back_ask_award_sec": `getIslandStage` subtracts that from it, and
    // with no positive difference the boss awards would not be asked for while time is left.
    if (name == "boss_force_close") return setting("CrossIslandBossRunDeleteTime", 300);
    if (name == "back_ask_award_sec") return setting("CrossIslandBossSentAwardTime", 60);
    // Read by position, so both parts must keep their places.
    if (name == "compass_icon") return Value::list({3, 99});
    if (name == "compass_use_vit") return 10;
    return {};
}

std::int64_t getIslandPvpAssistLimit() { return setting("CrossIslandPvpAssistLimit", 10); }
std::int64_t getIslandAssistRedemptionCount() { return setting("CrossIslandAssistRedemptionCount", 10); }
std::int64_t getIslandRedemptionHelpNum() { return setting("CrossIslandRedemptionHelpNum", 3); }
std::int64_t getIslandtDayLimit() { return setting("CrossIslandListDayLimit", 14); }
std::int64_t getIslandtRoleNumLimit() { return setting("CrossIslandListRoleNumLimit", 500); }

Value getIslandCaptureMinisterLimit() {
    return getTcCrossIslandCfg("TcCrossIslandPvpAffair", pvpNpc)["CaptureMinisterLimit"];
}

Value getIslandTreasureAffairDayLimitCount() {
    // The limit is taken from the row with id 1, so that row must exist and speaks for the
    // treasures as a whole.
    return getTcCrossIslandCfg("TcCrossIslandTreasureAffair", 1)["DayLimitCount"];
}

// The third part of the first consumed item is the amount of gold.
Value getIslandGoldAssistNeedGold() { return assistVitRow(forGold)["ConsumeItemList"][1][3]; }
std::int64_t getIslandGoldAssistLimit() { return assistVitRow(forGold)["LimitCount"].integer(999); }
std::int64_t getIslandAssistFightVitAdd() { return assistVitRow(byTime)["VitAdd"].integer(1); }

Value getIsLandRedempCfg(const Value& fightPower) {
    const Value rows = getTcCrossIslandCfg("TcCrossIslandRedemption");
    for (const Value& row : rows.items())
        if (const Value range = row["FightPowerRange"];
            range[1].number() <= fightPower.number() && fightPower.number() <= range[2].number())
            return row;
    // Lists count from 1, so the length is the index of the last row.
    return rows[rows.length()];
}

std::optional<std::int64_t> getIslandFightRecoverTime(const Value& moment) {
    const std::int64_t recovered = dateToSec(moment) + getIslandConstant("fight_cd").integer();
    // With the usual 7200 seconds, a fight at 1000 recovers at 8200. At 8199 that time is
    // returned; at 8200 the result is already none, so a caller can take a value to mean that the
    // wait goes on.
    return recovered > dataMod().getNowTime() ? std::optional(recovered) : std::nullopt;
}
}
