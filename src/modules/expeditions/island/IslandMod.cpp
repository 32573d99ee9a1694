/*
 * Keeps the island event's records for the other island modules, in four tables that start empty
 * with each login and event. The sync block gives the outline of the event, and the reply that
 * begins a visit fills in the rest. Both are merged into what is known, so a field that is left
 * out keeps its value unless it is set outright. Finds that others paid for can be told more than
 * once, and each is compared with the one last known before it is saved. A sync or reply ends by
 * choosing the push group again, since it may have changed the alliance.
 */
#include "modules/expeditions/island/IslandMod.h"

#include "configs/CfgManager.h"
#include "enum/ACTIVITY_TYPE.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/expeditions/island/IslandBossMod.h"
#include "modules/expeditions/island/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/lateReplies.h"
#include "runtime/Runtime.h"
#include "tools/displayNames.h"
#include "tools/text.h"
#include "value/lists.h"

namespace {
// What the player earned while he was away, as others bought the treasures that he had found. `paid` is the record for
// which he was paid last, as a reply may tell the same twice.
Value finderAwards(const Value& found, const Value& paid) {
    // Only the content counts: the same record told again gives nothing, one that differs in any
    // field gives its awards in full.
    if (found["ResAwardList"].size() == 0 || found.sameContent(paid)) return {};
    return joined({found["ResAwardList"], found["IsRefreshSeason"] ? found["SeasonAwardList"] : Value()}).copy();
}

// Follows the two steps of `getIslandMainData`: the find in the role record, then the one beside
// it if it differs. When both tell the same, the awards count once.
const AwardFields ofFinders({19301}, [](const Value& reply) {
    const Value inRecord = reply["IslandRoleRecord"]["TreasureFindAward"];
    return joined({finderAwards(inRecord, {}), finderAwards(reply["TreasureFindAward"], inRecord)});
});
}

void IslandMod::init() {
    login = {};
    syncIslandData(dataMod().getRoleData("CrossIslandActivity"));
    followPushGroup();
}

void IslandMod::forgetEvent() {
    // Has to be kept before `login` is emptied; `unpaidFinds` uses it to recognise a late reply
    // that repeats the last find of the event before.
    lastFinds = login.role["TreasureFindAward"];
    login = {};
}

void IslandMod::mergeIslandActivityData(const Value& changes) {
    const Value wasOnRoster = login.activity["IsOnRoster"];
    login.activity.merge(changes);
    // The merge may have overwritten the mark with an empty one; then the earlier one comes back.
    if (!login.activity["IsOnRoster"]) login.activity.set("IsOnRoster", wasOnRoster);
}

void IslandMod::syncIslandData(const Value& block) {
    // Without an event the activity is emptied, so `eventId` is none and the temporary group is
    // given up as well.
    if (!block["ActivityId"]) {
        login.activity = Value::table();
        return followTemporaryGroup();
    }
    noteEvent(block["ActivityId"]);
    // Set outright, so that a block without `ShowRed` clears the old mark, which a merge would
    // keep.
    login.activity.set("ShowRed", block["ShowRed"]);
    login.role.merge(picked(block, {"AlliesNo", "CountryId", "AlliesId"}));
    if (Value rank = block["FinalRank"]) login.role.set("Rank", rank);
    if (Value rank = block["FinalAlliesRank"]) login.role.set("CountryRank", rank);
    mergeIslandActivityData(block);
    followTemporaryGroup();
}

// The group of a real country is joined by the allies' module.
void IslandMod::followTemporaryGroup() {
    const Value allies = login.role["AlliesId"], country = login.role["CountryId"];
    const bool isWanted = eventId() && allies && country && checkAlliesIsTemp();
    // Alliance 12 and country 3 give the label "12_3". If any condition fails, an empty label
    // takes the place of the one held.
    login.temporaryGroup = pushMod().addPushLabel(isWanted ? Value(allies.text() + "_" + country.text()) : Value());
}

void IslandMod::setIslandRoleBloodData(const Value& hp, const Value& maxHp, const Value& lifeNum) {
    // `LifeNum` orders the messages: with 5 on record, one with 4 is late and is dropped, while
    // another with 5 still updates the health. One without a number is dropped too.
    if (lifeNum && lifeNum.integer() >= login.role["LifeNum"].integer())
        setIslandRoleData({{"RoleHp", hp}, {"RoleMaxHp", maxHp}, {"LifeNum", lifeNum}});
}

void IslandMod::takeIslandReply(const Value& reply) {
    mergeIslandActivityData(reply["ActivityCfg"]);
    // Has to come before `setIslandRoleData`, which overwrites the stored find. Compared after
    // that, each find would look paid already.
    updateAward(reply["IslandRoleRecord"]["TreasureFindAward"], login.role["TreasureFindAward"]);
    setIslandRoleData(reply["IslandRoleRecord"]);
    seasonMod().takeSecondStage(ACTIVITY_TYPE::ISLAND, reply["IslandRoleRecord"], "VitUseCount");
    applyRemainItem(reply["RemainItemList"][1]);
    login.tables.merge(
        picked(reply["ActivityTbCfg"], {"ShopCfg", "AchieveCfg", "CashGiftCfg", "GoldBuffCfg", "ScoreStageCfg"}));
    followTemporaryGroup();
}

void IslandMod::applyRemainItem(const Value& left) const {
    constexpr int silver = 200, gold = 203;
    // Silver or gold without `GameGold` is passed over; any other item is taken with or without
    // it.
    if (left["GameGold"] || (left["ItemType"] != silver && left["ItemType"] != gold)) takeLeft(left);
}

// For a player who has not set foot on the island the server leaves these out.
void IslandMod::resetIslandRoleDefaults() {
    const Value full = island::vitRow(island::byTime)["InitVit"];
    setIslandRoleData({{"SceneId", 1}, {"VitData", {{"Remaining", full}, {"MaxRounds", full}}},
        {"DebrisData", Value::table()}, {"RedDict", Value::table()}});
}

// The marks of earlier events go with the first one of this.
void IslandMod::setThisActivityData(Key mark, Value value) {
    // `events` is the archive's own table for this player, keyed by event, so clearing it clears
    // the archive. This happens only while the current event has no entry yet; its later marks
    // stay side by side.
    const Value events = archiveMod().getLocalData()["Island_Data"][runtime().rid.text()];
    if (eventId() && events.isTable() && !events[eventId().text()]) events.clear();
    marks("Island_Data").set(mark, std::move(value));
}

// The next visit shows them.
void IslandMod::updateAward(const Value& found, const Value& paid) {
    const Value awards = finderAwards(found, paid);
    if (!awards) return;
    itemMod().saveAwardList(awards, itemsId());
    // Appended, so that several finds add up until they are shown.
    login.local.set("FinderAwards", joined({login.local["FinderAwards"], awards}));
}

// Only tells: nothing is saved or noted as paid, and asking again gives the same answer.
Value IslandMod::unpaidFinds(const Value& found) const {
    return found.sameContent(lastFinds) ? Value() : finderAwards(found, login.role["TreasureFindAward"]);
}

void IslandMod::getIslandMainData(Callback<> done) {
    send(19301, {}, [this, done](const Value& reply) {
        // The defaults go in before the reply is taken, or they would overwrite what it says. With
        // them, remains of an earlier visit don't pass for the state of a player whose reply lacks
        // these fields.
        resetIslandRoleDefaults();
        islandBossMod().resetBossAwardInfo();
        if (const Value claimed = reply["SecondAwardStatus"])
            seasonMod().setSecondStageStatus(ACTIVITY_TYPE::ISLAND, "secondAwardStatus", claimed);
        takeIslandReply(reply);
        // These stand beside the role record in the reply and win over what it has just set. An
        // empty one leaves the known value.
        for (const char* name :
            {"Rank", "Score", "CountryRank", "CountryScore", "CaptureList", "MinisterList", "TreasureFindAward"})
            if (reply[name]) login.role.set(name, reply[name]);
        for (const char* name : {"CountryRankList", "PersonRankList", "IsOnRoster"})
            if (reply[name]) login.activity.set(name, reply[name]);
        login.role.set("RedDict", tableOr(reply["RedDict"]));
        // Compared with the reply's own record, as the loop above has already stored the new find
        // in `login.role`.
        updateAward(reply["TreasureFindAward"], reply["IslandRoleRecord"]["TreasureFindAward"]);
        if (reply["IsBossAward"]) islandBossMod().getBossAtkAward();
        done();
    });
}

bool IslandMod::checkAlliesIsTemp(const Value& alliesNo) const {
    return isSameId(alliesNo ? alliesNo : login.role["AlliesNo"], dataMod().getEnvCfg("CrossIslandNoAlliesTempNo"));
}

// No alliance gives an empty text. The number 7 in a zone text "Zone #{num}#" and a country "Wu"
// give "[Zone 7]Wu" with `GetType` 1, otherwise "[Zone 7 Wu]". A temporary alliance takes its
// country's name from the table and its zone from a fixed text.
std::string IslandMod::getAlliesName(const Value& alliance) const {
    if (alliance.size() == 0) return {};
    const Value texts = cfgManager().contents("ISLAND"), id = alliance["CountryId"];
    const bool isTemp = checkAlliesIsTemp(alliance["AlliesNo"]);
    const Value country = isTemp ? siegeLord::getCrossTcSiegeLordCfg("TcCrossSiegelordCountryName", id)["CountryName"]
                                 : getAlliesCountryName(alliance["NameChangeTimes"], id, alliance["CountryName"]);
    const std::string zone = extraStringGsub(
        isTemp ? texts["TEMP_WARZONE"].text() : alliance["ZoneNameText"].text(texts["WAR_ZONE_NAME"].text()),
        {{"#{num}#", alliance["AlliesNo"].text()}});
    return alliance["GetType"] == 1 ? "[" + zone + "]" + country.text() : "[" + zone + " " + country.text() + "]";
}
