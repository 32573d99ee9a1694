/*
 * Keeps the state of the travels. Replies are merged into one record by update, which initData,
 * applyEvent and applySteps all go through. The strength and awards of an event wait in two caches
 * until they are saved, while its gold and beauties are passed on at once. The strength lives in
 * the travel record and in the role data, and getHpData brings it up to date from the first that
 * has it.
 */
#include "modules/family/travel/TravelMod.h"

#include "enum/GIVING_GIFTS_TB_TASK_ID.h"
#include "enum/ITEMTYPE.h"
#include "enum/TRAVEL_EVENT_TYPE.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "modules/timed/regeneration.h"

namespace {
// The hyphen keeps pairs apart: type 1 with id 12 gives "1-12", type 11 with id 2 gives "11-2".
std::string keyOf(const Value& event) { return event["EventType"].text() + "-" + event["EventId"].text(); }
}

// Fields outside this list are ignored, so a whole reply can be passed in.
void TravelMod::update(const Value& changes) {
    if (changes["HPData"]) login.waitingStrength = {};    // it is older
    mergeInto(login.data,
        picked(changes, {"HPData", "HasGetTravelAward", "CurrentPoint", "TravelProgress", "MaxProgressAwardCfg",
                            "EventData", "EventCount", "ToPointStat", "BeautyData"}));
}

void TravelMod::initData(const Value& reply) {
    cleanNewVisitConcubineList();
    update(reply);
}

void TravelMod::clean() {
    // Both caches are saved before the reset, which would drop them. The strength also needs the
    // travel record, as saveHpData does nothing without one.
    saveHpDataCache();
    saveAwardCache();
    // Copies the refreshed strength to the role data, where getHpData looks for it once the record
    // is gone.
    updateRoleEmperorHp();
    login = {};
}

Value TravelMod::getTrappedEventId() const {
    const Value last = login.data["EventData"];
    return last["EventType"] == TRAVEL_EVENT_TYPE::TRAPPED ? last["EventId"] : Value();
}

// A beauty has been met if she is new in this step or already in the harem. Otherwise an event of
// this person must carry a mark in EventCount, and `isBeauty` decides whether beauty events or the
// others are searched.
bool TravelMod::checkVisitNpc(const Value& npcId, bool isBeauty) const {
    if (isBeauty && (checkConcubineNewVisit(npcId) || haremMod().getConcubineInfo(npcId))) return true;
    for (const Value& event : filtered(dataMod().getTcData("TcTravelEventAll"), {{"NpcId", npcId}}).items())
        if ((event["EventType"] == TRAVEL_EVENT_TYPE::BEAUTY) == isBeauty && login.data["EventCount"][keyOf(event)])
            return true;
    return false;
}

std::optional<int> TravelMod::getCurTravelAwardProgressNum() const {
    // Goes upwards: with 10 claimed and both 20 and 30 claimable, the answer is 20.
    for (const int award : {10, 20, finalAward})
        if (getTravelAwardStatus(award) == claimable) return award;
    return std::nullopt;
}

void TravelMod::addNewVisitConcubine(const Value& concubineId) {
    if (checkConcubineNewVisit(concubineId)) return;
    login.newBeauties.push(concubineId);
    eventManager().dispatchEvent("travel_visit_new_concubine");
}

bool TravelMod::checkConcubineNewVisit(const Value& concubineId) const {
    return containsId(login.newBeauties, concubineId);
}

Value TravelMod::getHpData() {
    const Value strength =
        tableOr(login.data["HPData"] ? login.data["HPData"] : dataMod().getRoleData("Emperor")["Hp"]);
    // Without the settings, 5 are gained for each period of 1800, with MaxRounds as the full
    // amount.
    regenerate(strength, {.full = strength["MaxRounds"].integer(),
                             .period = dataMod().getEnvCfg("EmperorHpCooldown").integer(1800),
                             .gain = dataMod().getEnvCfg("EmperorHpRecover").integer(5),
                             .strict = true});
    updateRoleEmperorHp(strength);
    return strength;
}

void TravelMod::updateRoleEmperorHp(const Value& strength) {
    if (!strength) getHpData();    // which comes back here
    else if (const Value role = dataMod().getTbData()["RoleData"]) role.make("Emperor").set("Hp", strength);
}

void TravelMod::saveHpData(const Value& strength) {
    // An empty cache ends here as well, so saveHpDataCache may be called when nothing waits.
    if (!login.data || !strength) return;
    updateRoleEmperorHp(strength);
    update({{"HPData", strength}});
    eventManager().dispatchEvent("travel_update_hp_data");
}

// The cache is emptied as it is read, so a second call has nothing left to save.
void TravelMod::saveHpDataCache() { saveHpData(std::exchange(login.waitingStrength, {})); }

// Awards add up while they wait, unlike the strength, where a newer value replaces the older one.
void TravelMod::setAwardCache(const Value& awards) { login.waitingAwards = joined({login.waitingAwards, awards}); }

void TravelMod::saveAwardCache() { itemMod().saveAwardList(std::exchange(login.waitingAwards, {})); }

void TravelMod::applyEvent(const Value& event, const Value& details) {
    // Between two travels there is no record, and the lines below need a table to write to.
    login.data = tableOr(login.data);
    const Value type = event["EventType"];
    if (type && event["EventId"]) {
        login.data.set("EventData", picked(event, {"EventType", "EventId"}));
        // A mark, not a tally: meeting the same event twice leaves 1.
        login.data.make("EventCount").set(keyOf(event), 1);
    }
    for (const Value& award : details["AwardList"].items())
        if (ItemMod::getItemInfoDict(award)["ItemType"] == ITEMTYPE::CONCUBINE)
            eventManager().dispatchEvent("set_auto_travel", false);
    setAwardCache(details["AwardList"]);
    roleMod().updateResource("Golds", details["GameGold"]);
    takeBeauty(details["BeautyData"]);
    // The strength waits for a later save, except after a treasure or a businessman, when it is
    // saved at once.
    if (const Value strength = details["HPData"]) {
        setHpDataCache(strength);
        if (type == TRAVEL_EVENT_TYPE::DIG_TREASURE || type == TRAVEL_EVENT_TYPE::BUSINESSMAN) saveHpDataCache();
    }
    update({{"CurrentPoint", details["NextPoint"]}});
    // The point that was reached may hold an event of its own. It is applied after this one, so
    // EventData ends with the later event, and the awards of both wait together.
    if (const Value next = details["CurrentPointEventData"]) applyEvent(next, next["Extra"]);
    checkFavourGifts();
}

void TravelMod::applySteps(const Value& reply) {
    reply.set("AwardList", commonMod().mergeAwardList({}, reply["AwardList"]));
    // Saved at once, where the awards of applyEvent wait in the cache.
    itemMod().saveAwardList(reply["AwardList"]);
    // Has to be read before initData replaces it. From 28 down to 4, GoAllProgress is 28; from 4
    // up to 9, or with no progress in the reply, it is 0.
    const std::int64_t before = getTravelProgress().integer();
    // Progress that has fallen tells that a cycle was completed.
    reply.set("GoAllProgress", reply["TravelProgress"].integer(before) < before ? before : 0);
    // Empties the list of new beauties, so takeBeauty has to come after it.
    initData(reply);
    for (const Value& beauty : reply["BeautyDataList"].items()) takeBeauty(beauty);
    checkFavourGifts();
}

// One who comes with an intimacy is a consort by now.
void TravelMod::takeBeauty(const Value& beauty) {
    const Value id = beauty["CfgId"];
    if (!id) return;
    Value favourability = beauty["Favorability"];
    // Her favourability is then taken as full: the maximum comes from the reply if it has one,
    // otherwise from her configuration.
    if (beauty["IntimateLv"] && beauty["Intimate"]) {
        haremMod().takeIntimacy(id, beauty);
        favourability = (beauty["FavorabilityMax"] ? beauty : haremMod().getConcubineCfg(id))["FavorabilityMax"];
    }
    // Checked before the favourability is stored. Afterwards it would no longer be 0, and a first
    // meeting would go unnoticed.
    if (getBeautyFavoriteNum(id) == 0 && !haremMod().getConcubineInfo(id)) addNewVisitConcubine(id);
    if (favourability) login.data.make("BeautyData").set(id, favourability);
}

void TravelMod::checkFavourGifts() const {
    givingGiftsMod().checkNamedThings(GIVING_GIFTS_TB_TASK_ID::CONCUBINE_FAVORABILITY,
        [this](const Value& consort) { return getGivenFavorConcubine(consort); });
}
