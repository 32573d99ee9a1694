/*
 * Keeps the contest's records in step with the server's replies and answers queries from them.
 * Blocks enter through updateData(), or syncCrossContendData() at the start; both pass noteBlock()
 * first, which notices a new event before its data is stored. The stage queries rest on the
 * calendar's reckoning from `activity`, so they follow as soon as that record changes.
 */
#include "modules/expeditions/crossContend/CrossContendMod.h"

#include "modules/expeditions/crossContend/ContendMinisterMod.h"
#include "modules/expeditions/crossContend/calendar.h"
#include "modules/session/data/DataMod.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

#include <algorithm>

using namespace crossContend;

// Only the day's counters go; the other fields of both roles and the rest of the records stay.
void Records::beginDay() {
    for (const char* ofDay : {"StudyTime", "StudyProcessAwardStat"}) role.remove(ofDay);
    for (const char* ofDay : {"FightTimes", "FightProcessAwardStat"}) fightRole.remove(ofDay);
}

void CrossContendMod::init() {
    // Must come first: the fresh records take their poster flag from `activity`, even if the event
    // is the same as before.
    syncCrossContendData(dataMod().getRoleData("CrossContendActivity"));
    *records = {.posterFlag = activity["CrossContendJoinFlag"]};
}

void CrossContendMod::forgetEvent() {
    *records = {};
    kept.clear();
    // The other fields stay, among them ActivityId, which eventId() reads.
    for (const char* result : {"PersonRank", "ShowRed"}) activity.remove(result);
}

void CrossContendMod::noteBlock(const Value& block) {
    const Value id = block["ActivityId"];
    // The exchange stores the new id while comparing with the old one, so a block that repeats the
    // id, or has none, ends here.
    if (!id || isSameId(id, std::exchange(lastId, id))) return;
    noteEvent(id);
    records->posterFlag = block["CrossContendJoinFlag"];
}

void CrossContendMod::syncCrossContendData(const Value& block) {
    // Noted before the record is replaced, so that whatever forgetEvent() removes comes off the
    // old record and not off the new one.
    noteBlock(block);
    activity = tableOr(block);
}

void CrossContendMod::updateCrossContendActivity(const Value& changes) {
    noteBlock(changes);
    activity.merge(changes);
}

void CrossContendMod::updateData(const Value& reply) {
    // The event's own block goes first: should it bring another event, records cleared for that
    // must not take the rest of this reply with them.
    updateCrossContendActivity(reply["ActivityData"]);
    updateCrossContendRoleDate(reply["RoleData"]);
    updateFightRoleData(reply["ContendFightRole"]);
    updateCrossContendAcademy(reply["Academy"]);
    if (const Value ministers = reply["AllMinisterData"])
        contendMinisterMod().updateCrossContendMinisterDate(ministers);

    // Not in the table below, because the moment of telling has to be stored with it.
    if (const Value academy = reply["AcademySelf"]) updateCrossContendAcademySelfDate(academy);
    const std::pair<const char*, Value*> replaced[] = {{"RankBuffCfg", &records->rankBuffs},
        {"AcademyData", &records->academies}, {"OccupantDict", &records->occupants}, {"ActiveCfg", &records->passRows},
        {"StudyProcessCfg", &records->studySteps}, {"FightProcessCfg", &records->fightSteps},
        {"OfflineAward", &records->offlineAward}, {"AllianceRankData", &records->allianceRank},
        {"PersonRankData", &records->personalRank}, {"RankRed", &kept->rankReds}};
    // These blocks replace their store whole, where the role blocks above are merged; a block that
    // is not in the reply leaves its store alone.
    for (const auto& [block, store] : replaced)
        if (reply[block]) *store = tableOr(reply[block]);
    if (const Value isRed = reply["MasterworkRed"]) records->bookRed = isRed;
    if (const Value buff = reply["AcademyBuff"]) records->academyBuff = buff;
}

// Before the start the stage is an empty optional, which is unequal to ACTIVITY_END, so this
// holds; the three checks below then fail.
bool CrossContendMod::checkActivityExist() const { return getCrossContendActivityStage() != stage::ACTIVITY_END; }

bool CrossContendMod::checkActivityInApply() const {
    const auto now = getCrossContendActivityStage();
    return now == stage::ACTIVITY_BEFORE_PREPARTION || now == stage::ACTIVITY_PREPARTION;
}

bool CrossContendMod::checkActivityInProgress() const { return getCrossContendActivityStage() == stage::ACTIVITY_PLAY; }

bool CrossContendMod::checkActivityInAward() const { return getCrossContendActivityStage() == stage::ACTIVITY_AWARD; }

// Loading the main data sets the count to 0 under boxes that are open, whose closing then takes it below.
void CrossContendMod::crossContendUpdateUiNums(bool isOpened) {
    // A late closing can leave -1. Counting from 0 at least, the next opening gives 1; from -1 it
    // would give 0, and hasOpenPopups() would miss the box.
    const std::int64_t open = std::max<std::int64_t>(records->role["uiPopupNum"].integer(), 0);
    records->role.set("uiPopupNum", open + (isOpened ? 1 : -1));
}

void CrossContendMod::setCrossContendLastRecoverVitTime(const Value& remaining, const Value& time) {
    const Value vitality = tableOr(records->fightRole["Vit"]);
    if (remaining) vitality.set("Remaining", remaining);
    // Set back because `vitality` is a new table if there was no Vit before; its other fields are
    // kept.
    records->fightRole.set("Vit", vitality);
    if (time) records->fightRole.set("LastRecoverVitTime", time);
}

void CrossContendMod::updateCrossContendAcademySelfDate(const Value& academy) {
    records->ownAcademy = tableOr(academy);
    // ownStudyEnd() reckons from this moment, so it has to move whenever the wisdom does, as in
    // Subject::takeWisdomLeft().
    records->wisdomToldAt = dataMod().getNowTime();
}

Value CrossContendMod::getCrossContendAcademyData(const Value& occupantId) const {
    return findById(records->academies, "OccupantId", occupantId);
}

Value CrossContendMod::getCrossContendRankListRankData(int ranking) const {
    return ranking == personal ? records->personalRank : records->allianceRank;
}

void CrossContendMod::takeAllianceRank(const Value& standing) {
    records->allianceRank = tableOr(standing);
    // Looked up in the stored `rankBuffs`, so those have to be there already, or the bonus is 0.
    records->academyBuff = getCrossContendRankBuff(standing["AllianceRank"]);
}

Value CrossContendMod::getCrossContendRankBuff(const Value& rank) const {
    // A rank without a row gives 0 instead of an empty value.
    return firstOf({findById(records->rankBuffs, "Rank", rank.integer())["Ratio"], 0});
}
