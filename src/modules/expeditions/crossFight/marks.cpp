// The tournament's red dots, and which of its boxes this device has shown.
#include "configs/CfgManager.h"
#include "modules/expeditions/crossFight/CrossFightMod.h"
#include "value/lists.h"

using namespace CROSS_FIGHT_PVP::RED_POINT;

namespace {
constexpr const char* boxTopic = "crossFightNeedPopup";
}

// Changes RedList in place. An id already there is not added again, and without a list the call
// does nothing.
void CrossFightMod::setCrossFightRed(Red id, bool isOn) {
    const Value lit = activity["RedList"];
    if (!lit.isTable()) return;
    if (!isOn) lit.removeIf([id](const Value& one) { return isSameId(one, id); });
    else if (!containsId(lit, id)) lit.push(id);
}

bool CrossFightMod::isAnyRed(std::initializer_list<Red> ids) const {
    return std::ranges::any_of(ids, [this](Red id) { return containsId(activity["RedList"], id); });
}

bool CrossFightMod::getCrossFightRed(const std::string& key) const {
    constexpr std::pair<std::string_view, Red> single[] = {{"VIT_RED", VIT}, {"FIGHT_TO_DO", FIGHT_TO_DO},
        {"NEW_REPORT", REPORT}, {"FIGHT_REPORT", FIGHT_DOING}, {"SHOP_RED", SHOP}, {"VOTE_RED", VOTE},
        {"RANK_AWARD_RED", RANK_AWARD}, {"ACHIEVE_AWARD_RED", ACHIEVE_AWARD}, {"CLOTHES_RED", CLOTHES},
        {"TEMP_RED", WORSHIP_TEMPLE}};
    for (const auto& [name, id] : single)
        if (key == name) return isAnyRed({id});
    if (key == "HOURS_LIST_RED") return isAnyRed({CHEER, WORSHIP, HOUR_RANK});
    if (key == "MAIN_ENTER_RED") return isAnyRed({VIT, FIGHT_TO_DO, REPORT, FIGHT_DOING, CHEER, WORSHIP, HOUR_RANK});
    // Reads the stored IsRed, which setCrossFightSetBtnRed refreshes; a change of RedList does not
    // reach it by itself. A key unknown here gives false.
    return key == "WORLD_MAP_RED" && activity["IsRed"];
}

bool CrossFightMod::setCrossFightSetBtnRed() {
    // New reports, the shop and the vote do not count here.
    const bool isRed = isAnyRed(
        {VIT, FIGHT_TO_DO, FIGHT_DOING, CHEER, WORSHIP, RANK_AWARD, ACHIEVE_AWARD, CLOTHES, HOUR_RANK, WORSHIP_TEMPLE});
    activity.set("IsRed", isRed);
    return isRed;
}

void CrossFightMod::setCrossFightRedAskMainAction() {
    const Value shown = activity["ShowRedList"], lit = activity["RedList"];
    if (!shown.isTable()) return;
    // A lit id is gathered, and stays after its dot has gone out unless it is in
    // MAIN_ACTION_RED_LIST: of 3 and 5, both shown but unlit, with 5 alone in that list, 5 goes
    // and 3 stays.
    for (const Value& id : lit.items())
        if (!containsId(shown, id)) shown.push(id);
    const Value ofActions = cfgManager()["enum"]["CROSS_FIGHT_PVP"]["MAIN_ACTION_RED_LIST"];
    shown.removeIf([&](const Value& id) { return containsId(ofActions, id) && !containsId(lit, id); });
}

// True while the box is still to be shown: it has no mark at all, or, for a box of a stage, its
// list lacks that stage. Without a stage given, the current StageId counts.
bool CrossFightMod::getCrossFightPopupLocalData(Key box, bool ofStage, const Value& stage) const {
    const Value stages = marksOfRun(boxTopic).get(box);
    return !stages || (ofStage && !containsId(stages, stage ? stage : activity["StageId"]));
}

void CrossFightMod::setCrossFightPopupLocalData(Key box, bool ofStage, const Value& stage) {
    const Value stages = tableOr(marksOfRun(boxTopic).get(box)), shownIn = stage ? stage : activity["StageId"];
    if (ofStage && shownIn && !containsId(stages, shownIn)) stages.push(shownIn);
    // Stored even when no stage was added, since the getter asks first whether there is a list.
    marksOfRun(boxTopic).set(box, stages);
}
