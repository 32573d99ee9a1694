/*
 * Keeps the teams that replies bring in one Day record and works out how the player stands in a
 * team. Maps of teams are merged into `day.teams`, and the first team of a map can become the open
 * one. Seating or removing a member ends in checkTeamInfoStatus, which derives seats, score,
 * leadership and award anew from `TeamRoleList`, so a derived field written by hand holds only
 * until its next run. A Value works as a handle on a shared table: writing through a const team
 * changes the team itself.
 */
#include "modules/social/allies/AlliesTeamMod.h"

#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/social/allies/AlliesCopyMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
Value firstTeam(const Value& teamMap) {
    for (const Value& team : teamMap.items())
        if (team.isTable()) return team;
    return {};
}

Value ownEntry(const Value& team) { return findById(team["TeamRoleList"], "RoleGuid", roleMod().getRid()); }
bool isEmptyPlace(const Value& entry) { return entry.size() == 0; }
}

void AlliesTeamMod::updateAlliesTeamData(const Value& teamMap) { mergeInto(day.teams, tableOr(teamMap)); }

Value AlliesTeamMod::getCopyLvDetailTeamInfo(const Value& level) const {
    const AlliesCopyMod& copy = alliesCopyMod();
    return getAlliesTeamData(copy.getCopyLvTeamInfo(firstOf({level, copy.getChooseCopyLevel()}))["CopyDailyTeamId"]);
}

Value AlliesTeamMod::getCopyIndexMinisterInfo(const Value& seat, const Value& team) const {
    return findById(team["TeamRoleList"], "CopyIndex", seat);
}

int AlliesTeamMod::countMembers(const Value& team) {
    return filter(team["TeamRoleList"], [](const Value& entry) { return !isEmptyPlace(entry); }).size();
}

// Without `applyMap` the stored applications become empty, so those of the team opened before do
// not stay behind.
void AlliesTeamMod::saveAlliesOpenTeamData(const Value& teamMap, const Value& applyMap) {
    day.open = firstTeam(teamMap);
    day.applications = firstTeam(applyMap);
    checkTeamInfoStatus();
}

void AlliesTeamMod::setAlliesOpenTeamData(const Value& fields) { mergeInto(day.open, fields); }
bool AlliesTeamMod::isOpen(const Value& teamId) const { return isSameId(day.open["CopyDailyTeamId"], teamId); }

Value AlliesTeamMod::checkTeamInfoStatus(Value team, Value applications) const {
    if (!team) team = day.open;
    if (!team.isTable()) return {};
    // The stored applications belong to the open team alone; another team passed without its own
    // gets no `MyApplyInfo` from them.
    if (!applications && team == day.open) applications = day.applications;
    const Value seated = Value::table();
    std::int64_t score = 0;
    for (int seat = 1; seat <= seats; seat++) {
        // A vacant seat is pushed as an empty table to keep positions equal to seat numbers: with
        // seats 1 and 3 taken, entry 3 is still seat 3.
        seated.push(tableOr(getCopyIndexMinisterInfo(seat, team)));
        score += seated[seat]["CopyScore"].integer();
    }
    // `AwardStatus` counts only in a finished team where the player has an entry: 0 gives
    // claimable, 1 claimed. Otherwise the award stays empty and the result is nothingToClaim.
    const Value own = ownEntry(team), award = team["IsFinish"] == 1 ? own["AwardStatus"] : Value();
    const MyAwardStatus status = award == 0 ? claimable : award == 1 ? claimed : nothingToClaim;
    team.merge({{"SortTeamRoleList", seated}, {"TotalScore", score}, {"IsMyTeam", bool(own)},
        {"IsLeader", own && isSameId(team["RoleGuid"], roleMod().getRid())}, {"MyAwardStatus", status},
        {"ShowRed", status == claimable}});
    team.set("MyCopyIndex", own["CopyIndex"]);
    team.set("MyApplyInfo", own ? Value() : ownEntry(applications));
    return team;
}

Value AlliesTeamMod::agreeMinisterUpdate(const Value& team, const Value& member) const {
    kickMinisterUpdate(team, member["CopyIndex"], member["RoleGuid"]);    // a newer list may have the member already
    const Value places = team.make("TeamRoleList");
    for (const auto& [position, entry] : places.fields()) {
        // An empty place is filled before the list grows. Returning right after the write ends the
        // walk over the list that was just changed.
        if (!isEmptyPlace(entry)) continue;
        places.set(position, member);
        return checkTeamInfoStatus(team);
    }
    places.push(member);
    return checkTeamInfoStatus(team);
}

Value AlliesTeamMod::kickMinisterUpdate(const Value& team, const Value& seat, const Value& roleId) const {
    team.make("TeamRoleList").removeIf([&](const Value& member) {
        // Seat and role must both match, so the same role in another seat stays.
        return isSameId(member["CopyIndex"], seat) && isSameId(member["RoleGuid"], roleId);
    });
    return checkTeamInfoStatus(team);
}

void AlliesTeamMod::applySucceedAddMinister(const Value& member, const Value& level) {
    if (!day.open || !member.isTable()) return;
    member.set("CopyMaster", 0);
    // With four members seated, the fifth makes the count 5, which is no longer below `seats`, and
    // the team is finished.
    if (countMembers(agreeMinisterUpdate(day.open, member)) < seats) return;
    finish(firstOf({level, alliesCopyMod().getChooseCopyLevel()}));
    // Written after agreeMinisterUpdate, whose status check would otherwise replace
    // `MyAwardStatus` and `ShowRed`.
    day.open.merge({{"MyAwardStatus", claimable}, {"ShowRed", true}, {"IsFinish", 1}});
}

void AlliesTeamMod::finish(const Value& level) const {
    alliesCopyMod().setAwardStatus(level, AlliesCopyMod::claimable);
    alliesMod().setAlliesRedPointStatus("CopyTeamRed", true);
}

Value AlliesTeamMod::getApplyInfoFromLocal(const Value& seating) const {
    const Value application = picked(seating, {"MinisterId", "CopyIndex", "CopyScore"});
    application.merge(picked(day.open, {"CountryId", "CopyDailyTeamId"}));
    application.merge({{"MinisterInfo", alliesCopyMod().getLocalMinisterInfo(seating["MinisterId"])}, {"CopyMaster", 0},
        {"RoleGuid", roleMod().getRid()}, {"ServerId", loginMod().getData("sid")},
        {"NickName", roleMod().getNickName()}, {"AlliesId", alliesMod().getAlliesId()}, {"ApplyStatus", 0},
        {"CreatedAt", secToDate(dataMod().getNowTime())}});
    return application;
}

bool AlliesTeamMod::getDailyTaskApplyRed(const Value& seat) const { return containsId(day.askedSeats, seat); }
