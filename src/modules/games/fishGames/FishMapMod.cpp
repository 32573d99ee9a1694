/*
 * Lists the maps of the event, keeps the one in play and carries it through its stages to the end.
 * getChooseMapData turns the server's OpenMapDict into the sorted OpenMapList that lookups read.
 * chooseMap must come before enterSecondScene, which sends the recorded MapId;
 * fishGamesEnterNextLevel then moves on by one stage, and getFishGamesGamesOver closes the map.
 * Entering, advancing and ending each forget a pending blast, as it belongs to the board left
 * behind.
 */
#include "modules/games/fishGames/FishMapMod.h"

#include "configs/CfgManager.h"
#include "enum/FISH_GAMES.h"
#include "modules/games/fishGames/FishBoardMod.h"
#include "modules/games/fishGames/tables.h"
#include "modules/timed/lateReplies.h"
#include "tools/firstOf.h"
#include "tools/time.h"
#include "value/lists.h"

#include <tuple>

using namespace fishGames;
using namespace FISH_GAMES::MAP_TYPE;

namespace {
const AwardFields ofStages{
    {{21307}, {"SceneAwardList", "StageAwardList"}}, {{21317}, {"PassMapAwardList", "StageAwardList"}}};

// One {from, to} range that holds the present moment is enough; an empty list is never open.
bool isOpenNow(const Value& openDays) {
    for (const Value& days : openDays.items())
        if (isNowBetween(days[1], days[2], Edges::opening)) return true;
    return false;
}

std::string dayText(const Value& moment) {
    const Value date = dateRecord(moment), words = cfgManager().contents("DATE");
    return date["month"].text() + words["MONTH"].text() + date["day"].text() + words["DAY"].text();
}

// `countOf` finds the count in an entry, since own catches are plain numbers while those of allies
// keep it in third place. Counts of 0 are left out: 2 of element 5 and 0 of element 7 give only
// the pair {5, 2}.
template <class CountOf> Value caught(const Value& byElement, CountOf countOf) {
    const Value pairs = Value::table();
    for (const auto& [id, entry] : byElement.fields())
        if (countOf(entry).number() > 0) pairs.push(Value::list({id.integer(), countOf(entry)}));
    return pairs;
}
}

void FishMapMod::getChooseMapData(Reply done) {
    sendAndApply(21302, withServer({}), [this, done](const Value& reply) {
        role().merge(picked(reply, {"ActivePersonScore"}));    // the season is not told of this one
        // Merging keeps a field that the reply lacks, so an old stopped pull has to be cleared by
        // hand; otherwise spentOn would go on deducting its power.
        if (!reply["CurHookElement"]) activity().set("CurHookElement", {});
        // Comes last because describeMap needs the score, the played maps and the open days of
        // this reply.
        initFishGamesOpenMapDict();
        done(reply);
    });
}

void FishMapMod::initFishGamesOpenMapDict() {
    const Value maps = Value::table();
    for (const auto& [mapId, entry] : activity()["OpenMapDict"].fields())
        if (entry.size() > 0) maps.push(describeMap(mapId, entry));
    sortBy(maps, [](const Value& map) {
        // A map without a sortId goes to the end. Ties fall to openId, then typeSort, then the id
        // compared as text, where "10" stands before "2".
        return std::tuple(map["sortId"].integer(largestInteger), map["openId"].integer(), map["typeSort"].integer(),
            map["MapId"].text());
    });
    activity().set("OpenMapList", maps);
}

Value FishMapMod::describeMap(const Value& mapId, const Value& entry) const {
    // Works on a copy, so the added fields stay out of OpenMapDict and the list can be rebuilt
    // from it.
    const Value map = entry.copy(), row = getFishGamesCfg("TcCrossFishMapType", mapId), type = row["MapType"];
    const bool isOpen = isOpenNow(entry["OpenDay"]), isPlayed = containsId(activity()["RoleMapIdList"], mapId);
    // The score limit concerns quick maps alone; other types pass whatever the score.
    const bool hasScore = type != QUICK_MAP ||
                          role()["ActivePersonScore"].number() >= getFishGamesConstantValue("MAP_SCORE_LIMIT").number();
    map.merge({{"MapId", mapId.text()}, {"Name", row["Name"]}, {"MapType", type}, {"openId", 1},
        {"typeSort", type == 2   ? 2
                     : type == 1 ? 3
                                 : 1}});
    if (hasScore) map.set("scoreLimitFlag", true);

    if (type == LIMIT_TIME_MAP) {
        // A limited map has a status even when shut, and having been played outranks its being
        // open.
        const MapStatus status = isPlayed                      ? played
                                 : isOpen                      ? open
                                 : entry["OpenDay"].size() > 0 ? notOpenNow
                                                               : neverOpen;
        map.merge({{"mapStatus", status}, {"sortId", isPlayed || isOpen ? 1 : 2}});
    } else if (isOpen) {
        // Here a short score outranks having been played, and the openId of 2 puts such a map
        // behind the other open ones.
        map.merge({{"mapStatus", !hasScore  ? scoreShort
                                 : isPlayed ? played
                                            : open},
            {"sortId", 1}, {"openId", hasScore ? 1 : 2}});
    }
    return map;
}

Value FishMapMod::getFishGamesOpenMapDict(const Value& mapId) const {
    const Value maps = tableOr(activity()["OpenMapList"]);
    return firstOf({findRecord(maps, {{"MapId", mapId.text()}}), maps});
}

FishMapMod::OpenDays FishMapMod::getFishGameMapShowTime(const Value& openDays) {
    const Value from = openDays[1][1], to = openDays[1][2];
    if (!from) return {};
    // With several ranges only the first days of the first two are named, and isOneDay stays
    // false.
    if (openDays.size() > 1) return {dayText(from) + "、" + dayText(openDays[2][1])};
    if (isTheSameDay(from, to)) return {dayText(from), true};
    return {dayText(from) + "-" + dayText(to)};
}

void FishMapMod::chooseMap(std::int64_t mapId) {
    // Choosing the same map again keeps its story and its half finished pull.
    if (activity()["MapId"].integer() != mapId) leaveMap();
    activity().set("MapId", mapId);
}

void FishMapMod::leaveMap() {
    for (const char* ofTheMap : {"StoryId", "CurHookElement", "SnapshotMapInfo"}) activity().set(ofTheMap, {});
}

void FishMapMod::enterSecondScene(Reply done) {
    sendAndApply(21303, withServer({{"MapId", activity()["MapId"].integer()}}), [done](const Value& reply) {
        fishBoardMod().forgetBlast();
        // SnapshotMapInfo is not among the fields that applyFishGamesReply picks, so it is stored
        // here; a reply without one clears the old value.
        activity().set("SnapshotMapInfo", reply["SnapshotMapInfo"]);
        done(reply);
    });
}

void FishMapMod::fishGamesEnterNextLevel(Reply done, Callback<> failed) {
    const auto agreed = [this, done](const Value& reply) {
        apply(reply);
        fishBoardMod().forgetBlast();
        save(reply["SceneAwardList"]);
        save(reply["StageAwardList"]);
        done(reply);
    };
    // Only the request names the next stage. The recorded StageId is not raised here, so a refusal
    // leaves the player on the present one.
    play(21307, onMap({{"NextStageId", activity()["StageId"].integer() + 1}}), agreed, std::move(failed));
}

void FishMapMod::getFishGamesGamesOver(Reply done, Callback<> failed) {
    const auto agreed = [this, done](const Value& reply) {
        // Comes before apply, so that whatever the closing reply sets is not wiped again.
        leaveMap();
        apply(reply);
        fishBoardMod().forgetBlast();
        reply.set("newOwnHookDict", caught(reply["OwnHookDict"], [](const Value& count) { return count; }));
        reply.set("newAlliesHookDict", caught(reply["AlliesHookDict"], [](const Value& entry) { return entry[2]; }));
        save(reply["PassMapAwardList"]);
        save(reply["StageAwardList"]);
        done(reply);
    };
    play(21317, onMap({}), agreed, std::move(failed));
}

FishMapMod::StageResult FishMapMod::getFishGamesGameOverStatus() const {
    const std::int64_t map = activity()["MapId"].integer(1), stage = activity()["StageId"].integer(1),
                       score = activity()["CurScore"].integer(1),
                       target = getFishGamesTcCrossFishStageTask(map, stage)["TargetScore"].integer();
    // Reaching the target exactly is enough. With a target of 300 and 5 stages, 250 points miss
    // it, 300 at stage 3 win the stage, and 300 at stage 5 clear the map.
    const auto outcome = score < target                                  ? StageResult::targetMissed
                         : getFishGamesMapStageList(map).size() <= stage ? StageResult::mapCleared
                                                                         : StageResult::stageWon;
    return {outcome, target, score, stage};
}

bool FishMapMod::getFishGamesMapLastStage() const { return activity()["StageId"] == getFishGamesMapStageList().size(); }

Value FishMapMod::getFishGamesAdvanceBonusPreview() const {
    return findRecord(getCrossFishGamesTbData("TbCrossFishStageAwardCfg"),
        {{"MapId", activity()["MapId"].integer()}, {"StageId", activity()["StageId"]}})["AwardList"];
}

Value FishMapMod::getFishGamesHookPreview(const Value& reply) const {
    // The new elements are those of the stage in the activity record, not of a stage named in the
    // reply.
    const Value newIds = getFishGamesTcCrossFishStageTask(activity()["MapId"], activity()["StageId"])["AddElementList"];
    const Value kinds = Value::table();
    for (const Value& element : reply["FishMapRole"]["MapInfo"].items()) {
        const Value id = element["Id"];
        // Three elements of the same id become one entry with a num of 3; an element without an id
        // is skipped.
        if (const Value known = findRecord(kinds, {{"id", id}})) known.add("num", 1);
        else if (id)
            kinds.push({{"id", id}, {"num", 1}, {"newFlag", int(containsId(newIds, id))},
                {"addScore", getFishGamesTcCrossFishElement(id)["AddScore"]}});
    }
    // Negated keys give a descending order: a new element worth 10 stands before a known one worth
    // 50.
    sortBy(kinds, [](const Value& kind) { return std::pair(-kind["newFlag"].integer(), -kind["addScore"].number()); });
    return kinds;
}
