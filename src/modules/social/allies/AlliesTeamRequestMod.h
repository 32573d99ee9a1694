// Founding, finding, joining and leaving the teams of the daily copy. The parameters are records of the requests' own
// fields; where they have no `CopyLv`, it is the chosen level. A reply changes the open team only if it was about it.
#pragma once
#include "modules/social/allies/AlliesRequests.h"

class AlliesTeamRequestMod : public AlliesRequests {
public:
    enum ApplyStatus { accept = 1, withdraw = 3 };

    // Looking. A list is asked for at `Page`, or else at its next page.
    void askAlliesTaskTeamRoomData(const Value& params, Reply done);
    void askSearchAlliesTeam(const Value& params, Reply done, Callback<> failed = {});    // {TeamNo}
    void askAlliesDailyRoomInfo(const Value& params, Reply done) { askAlliesTeamRequest(18774, {}, params, done); }
    void askAlliesTaskTeamData(const Value& params, Reply done);    // opens {CopyDailyTeamId, CopyLv, PassWord}

    // Leading
    void askAlliesTaskCreateTeam(const Value& info, Reply done);
    void changeAlliesTaskTeamInfo(const Value& info, Reply done);
    void askAlliesDailyTaskJoinTeamApplyList(const Value& params, Reply done);    // of the seat `CopyIndex`
    // {CopyDailyTeamId, ApplyRoleGuid, ApplyStatus}; who is accepted joins the team as `AddMinisterInfo`.
    void askAlliesDailyTaskJoinTeamApply(const Value& params, Reply done);
    void askAlliesLeaderKick(const Value& params, Reply done);    // {CopyDailyTeamId, CopyIndex, CopyRoleGuid}
    void askAlliesDisbandTeam(const Value& params, Reply done, Callback<> failed = {});

    // Taking a seat: {CopyDailyTeamId, CopyIndex, MinisterId}
    void askAlliesTaskSendMinister(const Value& params, Reply done);    // at once
    void askAlliesDailyJoinTeam(const Value& params, Reply done);       // by an application, worth `ShowCopyScore`
    struct Withdrawal {
        Callback<> teamGone = {}, alreadyAccepted = {}, notPending = {}, withdrawn = {};
    };
    void cancelMyApply(const Value& params, const Withdrawal& outcomes);    // {CopyDailyTeamId, CopyLv, MinisterId}
    void askAlliesQuitTeam(const Value& params, Reply done);                // what they lack is the open team's
    void askAlliesDailyAward(const Value& params, Reply done);

private:
    // When the copy has closed, or the team is gone and `params` have no `PassCheck`, the views close in place of `agreed`.
    void askAlliesTeamRequest(int action, Value fields, const Value& params, Reply agreed, Callback<> failed = {});
    static void toastTip(int entry) { toast(texts("ALLIES_TIPS_TEXT")[entry].text()); }
};

inline AlliesTeamRequestMod& alliesTeamRequestMod() { return module<AlliesTeamRequestMod>(); }
