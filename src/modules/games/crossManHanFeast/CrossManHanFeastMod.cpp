/*
 * Keeps the state of the cross-server feast on top of the shared feast logic. A sync block renews
 * the activity record and the times from which the button stage is worked out, while replies to
 * requests go through `updateData`, which also passes progress on to the season. The red dots and
 * the popup test read this state together with the level limit.
 */
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"

#include "modules/activities/season/SeasonMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

CrossManHanFeastMod::CrossManHanFeastMod() : Feast(feast::acrossServers) {}

void CrossManHanFeastMod::init() {
    forgetEvent();
    syncManHanData(dataMod().getRoleData("CrossBanquetActivity"));
}

void CrossManHanFeastMod::forgetEvent() {
    Feast::forgetEvent();
    cross = {};
}

void CrossManHanFeastMod::syncManHanData(const Value& block) {
    // An empty block ends the event: without times and activity there is nothing left to show, and
    // the red dots and rank are not touched here.
    if (block.size() == 0) {
        getManHanFeastActivity().clear();
        cross.times = {};
        return;
    }
    noteEvent(block["ActivityData"]["ActivityId"]);
    setManhanRedT("crossSetRed", block["ShowRed"]);
    getManHanFeastRoleDate().set("AllRank", block["ActiveRank"]);
    getManHanFeastActivity().set("FirstRankData", block["FirstRankData"][1]);
    updateManHanFeastActivity(block["ActivityData"]);
    // Has to follow the update of the activity, since the times are picked from that record.
    cross.times = picked(getManHanFeastActivity(), {"StartTime", "EndTime", "AwardEndTime"});
}

void CrossManHanFeastMod::updateData(const Value& reply) {
    Feast::updateData(reply);
    takeVitality(reply);
    if (const Value claimed = reply["SecondAwardStatus"])
        seasonMod().setSecondStageStatus(activityType, "secondAwardStatus", claimed);
    // Reads the progress from the feast's own data and not from the reply, so the base class must
    // have taken the reply in first.
    seasonMod().setSecondStageStatus(activityType, "nowProgressValue", getManHanFeastActiveFuncData()["ActiveValue"]);
}

bool CrossManHanFeastMod::checkActivityExist() const { return getCrossManHanBtnStage().stage != buttonStage::over; }

bool CrossManHanFeastMod::getManhanMainSceneRed() const {
    return (Feast::getManhanMainSceneRed() || getManhanRedT()["SecondSeason"]) && reachesLevelLimit();
}

void CrossManHanFeastMod::setManhanMainSceneRed() {
    // The hub's dot is worked out before the base class runs, from the state as it stands until
    // then.
    setManhanRedT("crossSetRed", getManhanMainSceneRed());
    Feast::setManhanMainSceneRed();
}

bool CrossManHanFeastMod::getShowMainScenePopups() const {
    return !cross.manScenePopupsFlag && getCrossManHanBtnStage().stage == buttonStage::open && reachesLevelLimit();
}
