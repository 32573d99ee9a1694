/*
 * Answers questions about the event from configuration tables. Rows are found through
 * getCrossTcSiegeLordCfg, which knows the key field of each table; the terrain helpers start at
 * terrainRow and follow the ids in it to the buff and NPC team tables. Named constants come from
 * the environment configuration or are fixed here. Rows are not kept between calls, so each
 * question looks them up again.
 */
#include "modules/expeditions/crossSiegeLord/tables.h"

#include "configs/CfgManager.h"
#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/members.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"
#include "modules/timed/vitality.h"
#include "runtime/Switches.h"

#include <algorithm>
#include <map>

namespace siegeLord {
using namespace SIEGE_LORD::TERRAIN_CFG;
using namespace SIEGE_LORD::TYPE_ITEM;

namespace {
Value npcTeamRow(const Value& teamId) { return getCrossTcSiegeLordCfg("TcCrossSiegelordNPCTeam", teamId); }
}

Value getCrossTcSiegeLordCfg(std::string_view table) { return dataMod().getTcData(table); }

Value getCrossTcSiegeLordCfg(std::string_view table, const Value& id) {
    // A table has to be listed with its key field before it can be searched by id; a name that is
    // not listed gives an empty value.
    static const std::map<std::string_view, const char*> keyFields{{"TcCrossSiegelordTerrain", "TerrainId"},
        {"TcCrossSiegelordBuff", "BuffId"}, {"TcCrossSiegelordRoyalAward", "Time"}, {"TcCrossSiegelordNpc", "NpcId"},
        {"TcCrossSiegelordNPCTeam", "TeamId"}, {"TcCrossSiegelordBuffType", "BuffType"},
        {"TcCrossSiegelordItem", "ItemId"}, {"TcCrossSiegelordCountryName", "CountryId"}, {"TcItemHead", "ItemId"},
        {"TcCrossSiegelordMinister", "Rank"}, {"TcGiftBag", "Id"}};
    const auto field = keyFields.find(table);
    return field == keyFields.end() ? Value() : findRecord(getCrossTcSiegeLordCfg(table), {{field->second, id}});
}

Value getCrossSiegeLordTbData(std::string_view table) { return serverTbDataMod().getServerTbDataWithTbName(table); }

Value getSiegeLordConstantValue(std::string_view name) {
    static const std::map<std::string_view, const char*> settings{
        {"CROSS_SIEGE_LORD_MAP_SIZE", "CrossSiegelordMapSize"},
        {"CROSS_SIEGE_LORD_TAG_LIMIT", "CrossSiegelordTagLimit"},
        {"CROSS_SIEGE_OPEN_CITY_TOTAL_PRESTIGE", "CrossSiegelordRoyalOpenPrestige"},
        {"CROSS_SIEGE_OUT_MINUTES", "CrossSiegelordOutMinutes"},
        {"CROSS_SIEGE_COUNTRY_SIGN_MIN_NUM", "CrossSiegelordCountrySignMinNum"}};
    // These names are settled by the environment configuration alone; there is no fallback to the
    // literals below.
    if (const auto setting = settings.find(name); setting != settings.end())
        return dataMod().getEnvCfg(setting->second);
    if (name == "PASS_CARD_UNLOCK") return Value::list({15, 16});
    if (name == "ACTIVITY_TYPE") return SIEGE_LORD::ACTIVITY_TYPE;
    if (name == "CROSS_SIEGE_COUNTRY_DEFEND_VIT") return 1;
    if (name == "LIMIT_CASH_PRODUCT_ID") return "21";
    if (name == "VIT_CFG_TYPE_ID") return Value::list({vitalityType, 1});
    // Names unknown up to here leave with an empty value, so a new literal has to be placed above
    // this line.
    if (name != "TAG_POINT_LENGTH") return {};
    // The length for the current language wins, and the general setting serves languages without
    // an entry.
    const Value ofLanguage = dataMod().getEnvCfg("CrossSiegelordTagPointTextLengthDict")[switches().LANGUAGE];
    return ofLanguage ? ofLanguage : dataMod().getEnvCfg("CrossSiegelordTagPointTextLength");
}

std::optional<int> getIsSpecial(const Value& itemType) {
    // The order is part of the result, which is the position counted from 1: ALLIANCE_POINT gives
    // 1 and PRESTIGE gives 3. Insert a new currency anywhere but at the end and the later ones
    // change their numbers.
    static constexpr int currencies[] = {ALLIANCE_POINT, ACTIVITY_POINT, PRESTIGE, PERSON_SCORE, EXCHANGE_COUPON};
    const int* found = std::ranges::find(currencies, itemType.integer());
    if (found == std::end(currencies)) return std::nullopt;
    return int(found - currencies) + 1;
}

Value terrainRow(const Value& terrainId) { return getCrossTcSiegeLordCfg("TcCrossSiegelordTerrain", terrainId); }
Value itemRow(const Value& itemId) { return getCrossTcSiegeLordCfg("TcCrossSiegelordItem", itemId); }
Value buffRow(const Value& buffId) { return getCrossTcSiegeLordCfg("TcCrossSiegelordBuff", buffId); }
Value getSiegeLordNpcCfg(const Value& npcId) { return getCrossTcSiegeLordCfg("TcCrossSiegelordNpc", npcId); }
Value getSiegeLordRecoverVit(const Value& vitId) { return getCommonVit(vitalityType, vitId); }

Value getSiegeLordTerrainSize(const Value& terrainId) { return terrainRow(terrainId)["TerrainSize"]; }

double getSiegeLordPlotScaleNum(const Value& terrainId) {
    // A terrain 2 wide gives 0.25 if the city is 8 wide; the height plays no part.
    return quotient(getSiegeLordTerrainSize(terrainId)[1].number(), getSiegeLordTerrainSize(CITY)[1].number());
}

Value getSiegeLordShowBaseCamp() {
    return Value::list({NORMAL_RODE, SENIOR_RODE, WIDE_FIELD, RESOURCES, BUFF_BUILDING});
}

std::int64_t getCrossSiegeLordFreeTimeNum(const Value& terrainId) {
    return terrainRow(terrainId)["FreeTime"].integer();
}

Value getCrossSiegeLordTerrainOut(const Value& terrainId) {
    const Value row = terrainRow(terrainId);
    // An unknown terrain gives an empty value, a known one always both entries, the alliance's
    // points first.
    if (!row) return {};
    return Value::list({Value::list({ALLIANCE_POINT, row["OutAlliesScore"].integer()}),
        Value::list({ACTIVITY_POINT, row["OutCoin"].integer()})});
}

Value getCrossSiegeLordAreBuffDes(const Value& terrainId) {
    const Value described = Value::table();
    for (const Value& id : terrainRow(terrainId)["Buff"].items())
        if (const Value buff = buffRow(id))
            described.push(Value::list({buff["Desc"].text(), buff["AddPercent"].number()}));
    return described;
}

Value getSiegeLordNpcData(const Value& terrainId) {
    // Two look-ups in a row: the terrain names its NPC team, and the team's row holds the head and
    // the name.
    const Value team = npcTeamRow(terrainRow(terrainId)["NpcTeamId"]);
    return team ? picked(team, {"SmallHeadId", "Name"}) : Value();
}

Value getSiegeLordOccupationName(const Value& team) {
    // Only NPC teams are named from the tables; for others this gives a fixed text that means
    // "occupier's nickname".
    return team["NpcTeamId"] ? npcTeamRow(team["NpcTeamId"])["Name"] : "占领者昵称";
}

// Texts are addressed by group and number, as with "TIPS" and 11 or 12 for the truce.
Value text(const char* group, int number) { return cfgManager().contents("CROSS_SIEGE_LORD")[group][number]; }
}
