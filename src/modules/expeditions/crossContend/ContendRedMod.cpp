/*
 * Works out the red dots and keeps them as named flags in one table. The setters read awards,
 * records and the day's hours; the Entrance flag is built from other flags, and the dot in the hub
 * from Entrance and a few more. Flags are not linked, so a change in one reaches those built on it
 * when their own setter runs again.
 */
#include "modules/expeditions/crossContend/ContendRedMod.h"

#include "modules/expeditions/crossContend/ContendAwardMod.h"
#include "modules/expeditions/crossContend/ContendMapMod.h"
#include "modules/expeditions/crossContend/ContendMinisterMod.h"
#include "modules/expeditions/crossContend/calendar.h"
#include "modules/timed/joinLimit.h"

#include <algorithm>

bool ContendRedMod::isAnyOn(std::initializer_list<const char*> names) const {
    return std::ranges::any_of(names, [this](const char* name) { return bool(dots->flags[name]); });
}

// Without ShowRed there is no dot, and away from the map ShowRed alone is enough. On the map it
// also takes ten ministers of sufficient rank, the joining level and at least one lit flag.
bool ContendRedMod::getSetDialogRedStatus() const {
    constexpr int leastMinisters = 10;
    if (!activity()["ShowRed"]) return false;
    if (!contendMapMod().isOnMap()) return true;
    return ContendMinisterMod::getCrossContendRankMeetMinisterList().size() >= leastMinisters &&
           isMet({.level = joinLimit(CrossContendMod::activityType, {15, 0}).level, .ministers = 0}) &&
           isAnyOn({"Entrance", "ActiveRed", "RankAward", "StudyLvProcessRed", "SecondSeason"});
}

void ContendRedMod::endToldMark() const {
    if (!getSetDialogRedStatus()) activity().set("ShowRed", false);
}

void ContendRedMod::updateAll() {
    setCrossContendActiveRed();
    setStageAwardRedStatus();
    setFamousBookRedStatus();
    setGoldenTitleRedStatus();
    setRankAwardRedStatus();
    // Stays last: it reads StageAward, FamousBook and GoldenTitle, which would otherwise still
    // hold their earlier values.
    setEntranceRedStatus();
}

void ContendRedMod::setCrossContendActiveRed() {
    const int rows = ContendAwardMod::getActiveCfg().size();
    setCorssContendRedT("ActiveRed", hasPassAward(ContendAwardMod::card(), rows, ContendAwardMod::passUnlocks));
}

void ContendRedMod::setStageAwardRedStatus() {
    bool waits = false;
    for (const auto type : {ContendAwardMod::studyTime, ContendAwardMod::battles}) {
        const ContendAwardMod::Steps steps = ContendAwardMod::stepsOf(type);
        // Positions count from 1, and a single claimable step of either type lights the dot.
        for (int position = 1; position <= steps.rows.length(); position++) waits |= steps.canClaim(position);
    }
    setCorssContendRedT("StageAward", waits);
}

void ContendRedMod::setGoldenTitleRedStatus() {
    setCorssContendRedT("GoldenTitle", crossContend::isOpenNow() && fightRole()["Vit"]["Remaining"].number() > 0);
}

void ContendRedMod::setRankAwardRedStatus() {
    const Value reds = crossContendMod().rankReds();
    setCorssContendRedT("RankAward", reds[CrossContendMod::personal] || reds[CrossContendMod::alliance]);
}

void ContendRedMod::setEntranceRedStatus() {
    setCorssContendRedT("Entrance", isAnyOn({"StageAward", "FamousBook", "GoldenTitle", "StudyLvProcessRed"}));
}

// A flag that is told is stored in the records, not among the dots, so init() does not clear it.
void ContendRedMod::setFamousBookRedStatus(const Value& flag) {
    if (!flag.isNone()) records().bookRed = flag;
    setCorssContendRedT("FamousBook", records().bookRed);
}

void ContendRedMod::setChatShowRedStatus(const Value& flag) {
    if (!flag.isNone()) dots->chat = flag;
    setCorssContendRedT("chatRed", dots->chat);
}
