/*
 * Holds the island's state for one login and merges into it what the server sends. `init` starts
 * afresh from the stored block; later blocks come through `syncIslandData`, and full replies
 * through `takeIslandReply`. Both pass the activity through `mergeIslandActivityData`, which
 * protects the roster flag.
 */
#include "configs/CfgManager.h"
#include "enum/ACTIVITY_TYPE.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/expeditions/island/IslandMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/displayNames.h"
#include "tools/text.h"
#include "value/lists.h"

void IslandMod::init() {
    // Cleared first, so that nothing of an earlier login, such as built shop tiers, mixes with the
    // new data.
    login = {};
    syncIslandData(dataMod().getRoleData("CrossIslandActivity"));
}

void IslandMod::mergeIslandActivityData(const Value& changes) {
    // Read before the merge, which may overwrite it. A true flag thus survives changes that lack
    // it or bring false, and goes when the activity is emptied.
    const Value wasOnRoster = login.activity["IsOnRoster"];
    login.activity.merge(changes);
    if (!login.activity["IsOnRoster"]) login.activity.set("IsOnRoster", wasOnRoster);
}

void IslandMod::syncIslandData(const Value& block) {
    if (!block["ActivityId"]) {
        // Without an id there is no event: the activity is emptied, the role data stays, and the
        // push group is still brought up to date.
        login.activity = Value::table();
        return joinPushGroup();
    }
    noteEvent(block["ActivityId"]);
    login.activity.set("ShowRed", block["ShowRed"]);
    login.role.merge(picked(block, {"AlliesNo", "CountryId", "AlliesId"}));
    // The final ranks replace the held ones only if the block brings them.
    if (Value rank = block["FinalRank"]) login.role.set("Rank", rank);
    if (Value rank = block["FinalAlliesRank"]) login.role.set("CountryRank", rank);
    mergeIslandActivityData(block);
    joinPushGroup();
}

void IslandMod::setIslandRoleBloodData(const Value& hp, const Value& maxHp, const Value& lifeNum) {
    // Values from an earlier life are dropped: with life 3 held, a report for life 2 changes
    // nothing, while one for life 3 or 4 is taken. A report without a life is dropped too.
    if (lifeNum && lifeNum.integer() >= login.role["LifeNum"].integer())
        setIslandRoleData({{"RoleHp", hp}, {"RoleMaxHp", maxHp}, {"LifeNum", lifeNum}});
}

void IslandMod::takeIslandReply(const Value& reply) {
    mergeIslandActivityData(reply["ActivityCfg"]);
    setIslandRoleData(reply["IslandRoleRecord"]);
    seasonMod().takeSecondStage(ACTIVITY_TYPE::ISLAND, reply["IslandRoleRecord"], "VitUseCount");
    takeLeft(reply["RemainItemList"][1]);
    login.tables.merge(
        picked(reply["ActivityTbCfg"], {"ShopCfg", "AchieveCfg", "CashGiftCfg", "GoldBuffCfg", "ScoreStageCfg"}));
}

bool IslandMod::checkAlliesIsTemp(const Value& alliesNo) const {
    // Without an argument the question is about the player's own alliance.
    return isSameId(alliesNo ? alliesNo : login.role["AlliesNo"], dataMod().getEnvCfg("CrossIslandNoAlliesTempNo"));
}

std::string IslandMod::getAlliesName(const Value& alliance) const {
    if (alliance.size() == 0) return {};
    const Value texts = cfgManager().contents("ISLAND"), id = alliance["CountryId"];
    const bool isTemp = checkAlliesIsTemp(alliance["AlliesNo"]);
    const Value country = isTemp ? siegeLord::getCrossTcSiegeLordCfg("TcCrossSiegelordCountryName", id)["CountryName"]
                                 : getAlliesCountryName(alliance["NameChangeTimes"], id, alliance["CountryName"]);
    const std::string zone = extraStringGsub(
        isTemp ? texts["TEMP_WARZONE"].text() : alliance["ZoneNameText"].text(texts["WAR_ZONE_NAME"].text()),
        {{"#{num}#", alliance["AlliesNo"].text()}});
    // With zone Z and country C, type 1 gives "[Z]C", and other types "[Z C]".
    return alliance["GetType"] == 1 ? "[" + zone + "]" + country.text() : "[" + zone + " " + country.text() + "]";
}
