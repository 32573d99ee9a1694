/*
 * Loads the contest's main data and the part of the map in view, and keeps the map's points up to
 * date. Main data has to come first, as it brings the activity, the player's records and the day
 * they belong to. Moving the map asks for the academies around its middle; each one in the reply
 * is adjusted to the opening hours, marked on its point and announced by events. An end of study
 * told by such a reply goes to `ContendLeaveMod`.
 */
#include "modules/expeditions/crossContend/ContendMapMod.h"

#include "engine/Timer.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossContend/ContendLeaveMod.h"
#include "modules/expeditions/crossContend/ContendRedMod.h"
#include "modules/expeditions/crossContend/calendar.h"
#include "modules/expeditions/crossContend/tables.h"
#include "modules/player/role/RoleMod.h"
#include "scene/SceneManager.h"
#include "tools/time.h"

using namespace crossContend;

void ContendMapMod::enterMainScene(Callback<> entered) {
    const std::int64_t closedBefore = activity()["RefreshConfig"]["CrossContendRefreshCountdown"].integer();
    // `since` is negative before a refresh. With 300 for `closedBefore`, -120 keeps the player out
    // and shows 120, while -400 lets him in.
    if (const auto next = getCrossContendAcademyFreshTime(); next && next->since < 0 && -next->since <= closedBefore)
        return toast("CROSS_CONTEND", "CROSS_CONTEND_UPDATING", {{"{time}", -next->since}});
    if (entry.isOpen()) return;
    getCrossContendMainSceneData(entry.answer([this, entered] {
        visit->isOnMap = true;
        if (sceneManager().current() != scene) sceneManager().goTo(scene);    // opened over itself it would leave
        entered();
    }));
}

void ContendMapMod::leaveMainScene(Callback<> left) {
    constexpr const char* mainMap = "scene.placeMap.placeMapScene";
    if (sceneManager().current() != mainMap) sceneManager().goTo(mainMap);
    visit->isOnMap = false;
    left();
}

Callback<> ContendMapMod::leaving() {
    return life.whileAlive([this] { visit->isOnMap = false; });
}

void ContendMapMod::getCrossContendMainSceneData(Callback<> done) {
    send(18101, {}, [this, done](const Value& reply) {
        crossContendMod().updateCrossContendActivity(reply["ActivityData"]);    // first, as it may be another event's
        visit->actorName = reply["ActorName"];
        const Value levelRed = reply["StudyLvProcessRed"];
        // A missing flag is stored as false, so that an earlier red point doesn't stay lit.
        contendRedMod().setCorssContendRedT("StudyLvProcessRed", levelRed ? levelRed : Value(false));
        tell("update_cross_contend_role_red");
        if (visit->actorName) takeOwnMainData(reply);
        else route(reply);
        done();
    });
}

void ContendMapMod::takeOwnMainData(const Value& reply) {
    if (const Value fighter = reply["FightRoleData"]; fighter.isTable()) {
        // The line-up at loading is the first to compare with; without it every minister would
        // count as added.
        if (const Value ids = fighter["MinisterIdList"]) fighter.set("oldMinisterIdList", ids);
        if (const Value infos = fighter["MinisterInfoList"]) fighter.set("oldMinisterInfoList", infos);
        reply.set("ContendFightRole", fighter);
    }
    // Outside the opening hours nobody studies, so the own academy is emptied before the records
    // take it over.
    if (!isOpenNow()) reply.set("AcademySelf", Value::table());
    ContendLeaveMod::noteStudyTime(reply);
    reply.set("AllMinisterData", reply["MinisterData"]);
    route(reply);
    // After `route`, so that these values hold whatever the reply brought. A settlement in
    // progress no longer bars a new one.
    role().merge({{"uiPopupNum", 0}, {"died", false}});
    contendRedMod().updateAll();
    if (const Value name = reply["AllianceName"]) visit->allianceName = name;
    visit->day = dataMod().getNowTime();
    crossContendMod().takeAllianceRank(reply["AllianceRankData"]);
    seasonMod().takeSecondStage(CrossContendMod::activityType,
        {{"SecondAwardStatus", reply["SecondAwardStatus"]}, {"MeditationCount", reply["RoleData"]["MeditationCount"]}},
        "MeditationCount");
}

// Without a loaded day this is false, so nothing is treated as outdated before the first load.
bool ContendMapMod::isFromAnotherDay() const { return visit->day && !isToday(visit->day); }

// Looks at the square of points up to `reach` away on each side; a reach of 2 would make 5 by 5.
// The ids are sent grouped by type, and `places` remembers where each academy lies for when the
// reply comes.
void ContendMapMod::getCrossContendMapMoveInfoData(Place middle, Callback<> done) {
    const Value idsByType = Value::record({});
    Places places;
    for (std::int64_t y = middle.y - reach; y <= middle.y + reach; y++)
        for (std::int64_t x = middle.x - reach; x <= middle.x + reach; x++) {
            const Value point = getPoint({x, y});
            if (!isAcademy(point)) continue;
            idsByType.make(point["Type"].text()).push(point["Id"]);
            places[{point["Type"].integer(), point["Id"].integer()}] = {x, y};
        }
    const std::int64_t asked = saturated(timer().uptime() / 1000);
    send(18102, {{"AcademyInfo", idsByType.json()}}, [this, places, asked, done](const Value& reply) {
        // Drops a reply to an older view, `done` included: if the view asked for at 12 has been
        // answered, one from 10 would bring back old data. Equal times pass.
        if (asked < visit->lastViewAsked) return;
        visit->lastViewAsked = asked;
        if (contendLeaveMod().takeEnd(reply)) {
            contendLeaveMod().crossContendLeaveAcademyFunc();
        } else {
            ContendLeaveMod::noteStudyTime(reply);
            route(reply);
        }
        for (const Value& academy : reply["AcademyData"].items())
            if (academy.isTable()) takeAcademy(academy, places);
        tell("update_cross_contend_map_time");
        done();
    });
}

void ContendMapMod::takeAcademy(const Value& academy, const Places& places) {
    // Evaluated anew at each use, because `showByHours` can empty the occupant. The first check
    // has to come before that call, or the head of the player would stay on the map after closing
    // time.
    const auto isOwn = [&] { return isSameId(academy["OccupantId"], roleMod().getRid()); };
    if (!isOpenNow() && isOwn()) tellOf(academy, "update_cross_contend_map_head", false);
    showByHours(academy);
    const bool isHeld = !academy["OccupantId"].text().empty();
    if (isHeld) academy.set("AllianceStatus", crossContendJudgeRelation(academy));
    if (const auto asked = places.find({academy["AcademyType"].integer(), academy["AcademyId"].integer()});
        asked != places.end()) {
        const Place place = asked->second;
        academy.merge({{"X", place.x}, {"Y", place.y}});
        if (isHeld) markPoint(place, academy["OccupantId"], academy["AllianceStatus"]);
        else markPoint(place, {}, {});
        updateCrossContendMap(place, "Wisdom", academy["Wisdom"]);
    }
    if (isHeld) tellOf(academy, "update_cross_contend_Time", academy.copy());
    tellOf(academy, "update_cross_contend_building", academy.copy());
    if (isOwn()) {
        tellOf(academy, "update_cross_contend_map_head", true);
        tell("cross_contend_close_learn_update_endTime", true);
    }
    // An academy without an occupant or without wisdom left can have no study going on.
    if (!isHeld || academy["Wisdom"] == 0) tellStudyOver(academy);
}

ContendMapMod::Relation ContendMapMod::crossContendJudgeRelation(const Value& academy) {
    const Value occupant = academy["OccupantId"];
    // The alliance is compared first, so `player` and `ally` are both possible only for an
    // occupant of the player's own alliance.
    if (!isSameId(crossContendMod().getCrossContendOccupantDict(occupant)["AllianceId"], role()["AllianceId"]))
        return stranger;
    return isSameId(occupant, roleMod().getRid()) ? player : ally;
}

void ContendMapMod::showByHours(const Value& academy) {
    const auto hour = getMainEntranceCurrentStage();
    // Outside the opening hours each academy is shown as free, whatever occupant the reply names.
    // In preparation it also gets a wisdom of 1, so it doesn't look exhausted.
    if (hour != entrance::ACTIVITY_OPEN) academy.set("OccupantId", "");
    if (hour == entrance::ACTIVITY_PREPARTION) academy.set("Wisdom", 1);
}

Value ContendMapMod::getCrossContendMap() {
    // Copied on first use, since occupants and wisdom are written into the points and the
    // configuration must stay as it is.
    if (points->size() == 0) *points = configTable("TcContendMap").copy();
    return *points;
}

void ContendMapMod::markPoint(Place place, const Value& occupantId, const Value& relation) {
    updateCrossContendMap(place, "OccupantId", occupantId);
    updateCrossContendMap(place, "AllianceStatus", relation);
}

bool ContendMapMod::isAcademy(const Value& point) {
    constexpr int ground = 0, scenery = 4;
    return point["Id"] && point["Type"].integer() != ground && point["Type"].integer() != scenery;
}

std::optional<ContendMapMod::Place> ContendMapMod::placeOf(const Value& academy) {
    if (!academy["AcademyType"]) return std::nullopt;
    // Searches all points and takes the first that matches by type and id, as an id alone doesn't
    // identify an academy.
    for (const Value& point : getCrossContendMap().items())
        if (isSameId(point["Type"], academy["AcademyType"]) && isSameId(point["Id"], academy["AcademyId"]))
            return Place{point["X"].integer(), point["Y"].integer()};
    return std::nullopt;
}
