/*
 * Holds the conquest's activity, role, config and fight records, and merges into them what the
 * login, the syncs and the replies bring. A reply enters through takeReply, which shares its
 * fields out among the four setters. Setting activity or role fields can also light red dots, send
 * events and update the season's second stage, so those fields should go through the setters when
 * the screens have to hear of them.
 */
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"

#include "enum/SIEGE_LORD.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTileMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
void tellOfRed(const char* key) {
    eventManager().dispatchEvent("update_cross_siege_lord_btn_red_point", {{"key", key}, {"upType", "red"}});
}
}

void CrossSiegeLordMod::init() {
    login = {};
    const Value block = tableOr(dataMod().getRoleData("CrossSiegelordActivity"));
    // The event is noted before the red boxes are stored, because those are kept per event.
    noteEvent(block["ActivityId"]);
    login.activity = block;
    // The record is the login's block itself, so the setter walks over a copy and does not write
    // to the table it is reading.
    setActivityData(block.copy());
    getRedBoxList(block["RedBoxList"]);
    followPushGroup();
}

// The event's record stays the block of the login, which the chat reads.
void CrossSiegeLordMod::forgetEvent() {
    // Emptied in place and then carried into the new Login, so those who hold the block see the
    // old fields go and the next ones come.
    login.activity.clear();
    login = {.activity = login.activity};
}

void CrossSiegeLordMod::syncSiegeLordData(const Value& block) {
    // An empty block drops the activity record, and with it the event id; role, config and fight
    // records stay.
    if (block.size() > 0) setActivityData(block);
    else login.activity = Value::table();
}

void CrossSiegeLordMod::setActivityData(const Value& changes, bool reset) {
    noteEvent(changes["ActivityId"]);
    if (reset) login.activity = Value::table();
    for (const auto& [name, value] : changes.fields())
        if (name != "PersonRank" && name != "FinalRank" && name != "AlliesRank" && name != "ShowRedList")
            login.activity.set(name, value);

    const Value personal = changes["PersonRank"], final = changes["FinalRank"];
    // A final rank above 0 wins, otherwise the personal rank stands in: final 0 and personal 5
    // give 5, final 3 and personal 5 give 3. The result is stored under both names, and if neither
    // came the old ranks stay.
    if (const Value rank = final.integer() > 0 || !personal ? final : personal) {
        login.activity.set("FinalRank", rank);
        login.role.set("PersonRank", rank);
    }
    login.role.merge(picked(changes, {"AlliesRank"}));
    noteRedList(changes["ShowRedList"]);
}

void CrossSiegeLordMod::noteRedList(const Value& reds) {
    // A list without these two leaves `LordRank1` as it was.
    for (const Value& red : reds.items())
        if (red == 7 || red == 8) {
            login.activity.set("LordRank1", true);
            tellOfRed("LordRank");
        }
}

void CrossSiegeLordMod::setRoleData(const Value& changes, bool reset) {
    if (reset) login.role = Value::table();
    for (const auto& [name, value] : changes.fields()) {
        login.role.set(name, value);
        // Told after the field is stored, so a listener reads its new value. Fields later in the
        // same changes may still be old.
        tellOfRoleField(name, value);
    }
}

void CrossSiegeLordMod::tellOfRoleField(const Value& name, const Value& value) {
    if (name == "PersonScore") tellOfRed("Active");
    if (name == "PersonScore" || name == "CommonCoin") eventManager().dispatchEvent("update_cross_siege_lord_top_num");
    if (name == "SecondAwardStatus")
        seasonMod().setSecondStageStatus(SIEGE_LORD::ACTIVITY_TYPE, "secondAwardStatus", value);
    if (name == "TotalVit") seasonMod().setSecondStageStatus(SIEGE_LORD::ACTIVITY_TYPE, "nowProgressValue", value);
    if (name == "Coin") {
        const Value plenty = dataMod().getEnvCfg("CrossSiegelordRedDotCoinNum");
        // With 100 configured, 100 coins set the flag and 99 take it away; without a configured
        // number it is false.
        login.activity.set("PlentyCoin", plenty && value.number() >= plenty.number());
        eventManager().dispatchEvent("cross_siege_lord_update_coin_red");
    }
}

void CrossSiegeLordMod::setCfgData(const Value& changes, bool reset) {
    if (reset) login.cfg = Value::table();
    login.cfg.merge(changes);
}

void CrossSiegeLordMod::setFightData(const Value& changes, bool reset) {
    if (reset) login.fight = Value::table();
    login.fight.merge(changes);
}

// The blocks come first: a value that also stands at the top of the reply ends as that one.
void CrossSiegeLordMod::takeReply(const Value& reply) {
    setActivityData(reply["SiegelordActivity"]);
    setRoleData(reply["SiegelordRole"]);
    // Tile states are handed on only if the reply has them; the tiles belong to their own module.
    if (const Value states = reply["PointStat"]) siegeLordTileMod().setPointData(states);
    setCfgData(reply["ActivityTbCfg"]);
    setRoleData(reply["RankInfo"]);

    setRoleData(
        picked(reply, {"PersonRank", "PersonScore", "AlliesRank", "AlliesScore", "AlliesRankList", "PersonRankList",
                          "SpecialType", "AtkTeams", "DefTeams", "HasRoleRoster", "IsSignUp", "DefTeam", "PreAtkTeam",
                          "PreDefTeam", "RoyalRank", "RoyalScore", "SiegelordCountryBuff", "SiegelordRoleBuff", "Coin",
                          "Prestige", "SeatId", "PointTags", "VitData", "OutCoin", "HaveOutCoin", "SelectBuff",
                          "HasRoyalAchieveAward", "SecondAwardStatus", "CommonCoin"}));
    setCfgData(picked(reply, {"AchieveCfg", "ScoreStageCfg", "Strongholds", "ResourcesPoints", "ActivityTbCfg",
                                 "TbCrossSiegelordRoyalAward", "BuildingPoints", "Royal", "LimitCashList"}));
    // `ShowRedList` has to pass through this setter, which lights the rank dot from it instead of
    // storing it.
    setActivityData(picked(reply,
        {"TotalSignNum", "CrossSiegelordCountrySuccessMaxNum", "CrossSiegelordCreateRosterTimeDelay", "TotalPrestige",
            "CountryResources", "CountryTerrainNum", "PointInfo", "ShowRedList", "AlliesCoinStatus", "ReportStatus"}));
    setFightData(
        picked(reply, {"AtkMinisters", "AtkMinistersResult", "DefMinisters", "DefMinistersResult", "DefMinisterData"}));
}

// Without a list the kept one is stored back, as a table even if there was none, so the caller can
// always walk the result.
Value CrossSiegeLordMod::getRedBoxList(const Value& list) { return *redBoxes = tableOr(list ? list : *redBoxes); }
