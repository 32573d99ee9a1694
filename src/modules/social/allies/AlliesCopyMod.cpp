/*
 * Keeps the player's day in the daily copy: the teams at each level, the applications, the
 * ministers sent out and the state of the awards. askAlliesTaskSceneData wipes the day and fills
 * it from the reply; after that, pushes and the small update methods change single entries. Teams,
 * applications and awards sit in `day.record`, reached for writing through writable(), while the
 * list of sent ministers belongs to the role record in alliesMod(). Award states are derived from
 * the teams, so initAwardStatus must run after these are known.
 */
#include "modules/social/allies/AlliesCopyMod.h"

#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "modules/social/allies/AlliesTaskMod.h"
#include "modules/social/allies/AlliesTeamMod.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/replaceEvery.h"
#include "tools/time.h"

#include <tuple>

namespace {
enum Weekday { monday = 1, friday = 5, saturday, sunday };

// getDayOfWeek gives 0 for Sunday, but the opening days are looked up with 7 for it.
int today() { return getDayOfWeek() == 0 ? sunday : getDayOfWeek(); }
Value sentMinisters() { return alliesMod().getAlliesRoleData()["CopyDailyMinisterList"]; }

void removeAll(const Value& entries, const char* field, const Value& id) {
    entries.removeIf([&](const Value& entry) { return isSameId(entry[field], id); });
}
}

void AlliesCopyMod::askAlliesTaskSceneData(Reply done) {
    // redo is taken when the request leaves and runs once the reply is stored, so that a push
    // arriving in between is not lost under an older answer. The awards follow it, because they
    // are read from the teams it may change.
    ask(18760, {}, [=, this, redo = pushed.fromNow()](const Value& reply) {
        cleanAlliesDailyCopyData();
        alliesMod().updateAlliesCountryData(reply["AlliesCountryDict"]);
        alliesMod().updateAlliesRoleData(reply["AlliesRoleDict"]);
        updateAlliesDailyData(reply["CopyDailyInfoDict"]);
        redo();
        initAwardStatus(ownTeams());
        alliesMod().setAlliesRedPointStatus("CopyTeamRed", reply["CopyTeamRed"]);
        done(reply);
    });
}

// Makes sure that a table is there and hands out that same one, so what callers add to it lands in
// the day.
Value AlliesCopyMod::writable() { return day.record = tableOr(day.record); }
void AlliesCopyMod::updateAlliesDailyData(const Value& changes) { writable().merge(tableOr(changes)); }

void AlliesCopyMod::cleanAlliesDailyCopyData() {
    day = {};
    alliesTeamMod().clean();
    alliesTaskMod().clean();
}

bool AlliesCopyMod::checkEnterDailyCopyStatus() const {
    return containsId(alliesMod().getAlliesData()["CopyDailyOpenInfo"]["DateList"], today());
}

Value AlliesCopyMod::getCopyCfgWithLv(const Value& level) const {
    const Value levels = day.record["CopeDailyCfg"];
    return firstOf({levels[level], levels[1]});
}

Value AlliesCopyMod::getChooseTaskData() const {
    return day.chooseCopyLv ? getCopyCfgWithLv(day.chooseCopyLv) : Value();
}

AlliesCopyMod::Unlock AlliesCopyMod::getCopyUnlockList(const Value& level) const {
    const Value opening = filter(alliesMod().getAlliesTcData("TcCrossAlliesCountryAuthLv"),
        [&](const Value& row) { return containsId(row["CopyList"], level); });
    // The first row whose CopyList names this copy gives the level that opens it; without such a
    // row it is 5. If that is level 3, a country at level 4 has reached it.
    const std::int64_t needed = opening[1]["AuthLv"].integer(5);
    return {needed, needed <= alliesMod().getAlliesCountryData()["CountryLv"].integer()};
}

std::string AlliesCopyMod::getDailyCopyName(const Value& level) const {
    return texts("COPY_LEVEL_NAME")[firstOf({level, day.chooseCopyLv})].text();
}

std::string AlliesCopyMod::getDailyCopyPlot(const Value& level, std::optional<int> weekday) const {
    const int asked = weekday.value_or(today());
    // Monday to Friday have their plots by copy level and day, while Saturday and Sunday have one
    // text each, whatever the level.
    if (asked >= monday && asked <= friday)
        return texts("COPY_DAY_PLOT_TEXT")[firstOf({level, day.chooseCopyLv})][asked].text();
    return texts(asked == saturday ? "SATURDAY_PLOT_TEXT" : "SUNDAY_PLOT_TEXT").text();
}

Value AlliesCopyMod::getCopyLvTeamInfo(const Value& level) const {
    return tableOr(findById(day.record["CopeDailyDict"]["TeamInfoDict"]["TeamOpenList"], "CopyLv", level));
}

void AlliesCopyMod::updateTeamOpenList(const Value& team) {
    replaceEvery(
        ownTeams(), "CopyLv", {{"CopyDailyTeamId", team["CopyDailyTeamId"]}, {"CopyLv", team["CopyLv"].integer()}});
    announce({"allies_task_update_go_btn_show"});
}

void AlliesCopyMod::deleteTeamOpenList(const Value& teamId) {
    removeAll(ownTeams(), "CopyDailyTeamId", teamId);
    announce({"allies_task_update_go_btn_show"});
}

void AlliesCopyMod::initAwardStatus(const Value& teams) {
    writable().set("GetAwardStatus", Value::table());
    const Value end = day.record["CopeDailyDict"]["TimeList"][2];
    const bool isOver = end && end != "" && calDataSomeTime(end) >= 0;
    for (const Value& team : teams.items()) {
        const Value level = team["CopyLv"], award = team["AwardStatus"];
        const bool isDue = isOver || team["IsFinish"] == 1;
        // Once the day is over even an unfinished team is due: AwardStatus 0 becomes claimable and
        // 1 claimed. Any other AwardStatus leaves no entry, and getCopyFinishStatus then reports
        // the level as open.
        if (isDue && (award == 0 || award == 1)) setAwardStatus(level, award == 0 ? claimable : claimed);
        else if (!isDue && team["IsFinish"] == 0) setAwardStatus(level, unfinished);
    }
}

void AlliesCopyMod::setAwardStatus(const Value& level, AwardStatus status) {
    writable().make("GetAwardStatus").set(level.integer(), status);
}

AlliesCopyMod::LevelStatus AlliesCopyMod::getCopyFinishStatus(const Value& level) const {
    if (!checkEnterDailyCopyStatus()) return LevelStatus::closedToday;
    // A status can outlive its team, as deleteTeamOpenList leaves it in place, so it counts only
    // where a team is still listed.
    const Value award = getCopyLvTeamInfo(level)["CopyDailyTeamId"] ? getAwardStatus(level) : Value();
    return award == claimable ? LevelStatus::awardWaits
           : award == claimed ? LevelStatus::awardClaimed
                              : LevelStatus::open;
}

void AlliesCopyMod::updateMinisterApplying(const Value& application) {
    // First the minister's applications at other levels go, then the one at this level is
    // replaced. Minister 7 moving from level 1 to 2 loses the first and takes the place of whoever
    // had applied at 2.
    applications().removeIf([&](const Value& old) {
        return isSameId(old["MinisterId"], application["MinisterId"]) &&
               !isSameId(old["CopyLv"], application["CopyLv"]);
    });
    replaceEvery(applications(), "CopyLv", application);
}

void AlliesCopyMod::deleteMinisterApplyData(const Value& ministerId) {
    removeAll(applications(), "MinisterId", ministerId);
}

Value AlliesCopyMod::getMinisterApplying(const Value& ministerId) const {
    return findById(day.record["CopeDailyDict"]["ApplyInfoList"], "MinisterId", ministerId);
}

Value AlliesCopyMod::getAlliesDeployMinisterInfo() const {
    const Value roster = ministerMod().getMinisterList();
    for (const Value& minister : roster.items())
        minister.set("useStatus", containsId(sentMinisters(), minister["Id"]) ? sent : idle);
    sortBy(roster, [](const Value& minister) {
        // Idle is 1 and sent 3, so the idle come first; the negated power puts the stronger ahead,
        // and the id settles ties.
        return std::tuple(minister["useStatus"].integer(), -minister["FightPower"].number(), minister["Id"].integer());
    });
    return roster;
}

Value AlliesCopyMod::getLocalMinisterInfo(const Value& ministerId) const {
    const Value snapshot = picked(ministerCfgMod().getMinisterCfg(ministerId), {"Rarity", "Special"});
    snapshot.merge(picked(ministerMod().getMinisterInfo(ministerId), {"FightPower", "Rank"}));
    snapshot.set("TotalAptitude", ministerAttributeMod().getMinisterAptitudeTotalAdd(ministerId));
    const Value costume = ministerCfgMod().getMinisterCurrentCostumeId(ministerId).first;
    snapshot.set("CurrentCostume", costume ? Value::record({{costume.text(), 1}}) : Value::record({}));
    return snapshot;
}

void AlliesCopyMod::addSendMinister(const Value& ministerId) {
    if (!ministerId || containsId(sentMinisters(), ministerId)) return;
    alliesMod().updateAlliesRoleData(
        {{"CopyDailyMinisterList", joined({sentMinisters(), Value::list({ministerId.integer()})})}});
}

void AlliesCopyMod::deleteSendMinister(const Value& ministerId) {
    // Without a list this works on a passing empty table and changes nothing.
    tableOr(sentMinisters()).removeIf([&](const Value& id) { return isSameId(id, ministerId); });
}

void AlliesCopyMod::updataJoinTeamDataByPush(const Value& data) {
    // redo may run these steps again, so each must bear repeating: the team is replaced by level,
    // a minister already listed is skipped and a missing application is ignored.
    pushed.make([=, this] {
        updateTeamOpenList(data);
        addSendMinister(data["MinisterId"]);
        deleteMinisterApplyData(data["MinisterId"]);
    });
}

void AlliesCopyMod::updataQuitTeamDataByPush(const Value& data) {
    pushed.make([=, this] {
        deleteTeamOpenList(data["CopyDailyTeamId"]);
        deleteSendMinister(data["MinisterId"]);
        deleteMinisterApplyData(data["MinisterId"]);
    });
}

void AlliesCopyMod::addCreateTeamData(const Value& fields) {
    if (day.teamData) day.teamData.merge(fields);
    else day.teamData = fields;
}
