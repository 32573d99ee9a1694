// The teams of the daily copy that the client has seen, and the one that the player has open.
#pragma once
#include "modules/Module.h"

class AlliesTeamMod : public Module {
public:
    static constexpr int seats = 5;
    enum MyAwardStatus { claimable, claimed, nothingToClaim };

    // The server sends teams in maps, by their ids.
    void updateAlliesTeamData(const Value& teamMap);
    Value getAlliesTeamData(const Value& teamId) const { return day.teams[teamId]; }
    Value getCopyLvDetailTeamInfo(const Value& level = {}) const;    // the player's team at that or the chosen level
    Value getCopyIndexMinisterInfo(const Value& seat, const Value& team) const;    // the member who sits there
    static int countMembers(const Value& team);

    // The open team is the first of a map. The second map has the applications to it in place of its members.
    void saveAlliesOpenTeamData(const Value& teamMap, const Value& applyMap = {});
    Value getAlliesOpenTeamData() const { return day.open; }
    void setAlliesOpenTeamData(const Value& fields);
    bool isOpen(const Value& teamId) const;
    void closeTeam() { day.open = day.applications = {}; }

    // These write into the team how the player sees it, and give it back: `SortTeamRoleList` by seats, `TotalScore`,
    // `IsMyTeam`, `IsLeader`, `MyCopyIndex`, `MyAwardStatus`, `ShowRed` and `MyApplyInfo`.
    Value checkTeamInfoStatus(Value team = {}, Value applications = {}) const;    // without a team the open one
    Value agreeMinisterUpdate(const Value& team, const Value& member) const;
    Value kickMinisterUpdate(const Value& team, const Value& seat, const Value& roleId) const;

    void applySucceedAddMinister(const Value& member, const Value& level = {});    // to the open team
    void finish(const Value& level) const;    // the player's team there is full: its award waits
    // The player's application to the open team, from {MinisterId, CopyIndex, CopyScore}
    Value getApplyInfoFromLocal(const Value& seating) const;
    void setDailyTaskApplyRed(const Value& askedSeats) { day.askedSeats = askedSeats; }
    bool getDailyTaskApplyRed(const Value& seat) const;

    // A list that the server hands out page by page
    struct Pages {
        std::int64_t current = 1;
        Value first;
    };
    Pages& rooms() { return day.rooms; }
    Pages& applicants() { return day.applicants; }
    Value getAlliesTeamRoomData() const { return day.rooms.first; }
    Value getAlliesTeamApplyData() const { return day.applicants.first; }

    void clean() { day = {}; }

private:
    struct Day {
        Value teams, open, applications, askedSeats;
        Pages rooms, applicants;
    };

    void init() override { clean(); }

    Day day;
};

inline AlliesTeamMod& alliesTeamMod() { return module<AlliesTeamMod>(); }
