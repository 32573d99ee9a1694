/*
 * Sends the team requests and carries each agreed reply into the modules that hold the state.
 * Parameters are picked into the request's fields, askAlliesTeamRequest deals with teams that are
 * gone and copies that have closed, and the remaining replies reach the method's own handler. That
 * handler updates AlliesTeamMod, AlliesCopyMod and AlliesMod first and calls `done` last, so the
 * caller finds the new state in place. Since the player may open another team while a request is
 * under way, handlers look the open team up again by its id when the reply comes.
 */
#include "modules/social/allies/AlliesTeamRequestMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/allies/AlliesCopyMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "modules/social/allies/AlliesTeamMod.h"
#include "tools/firstOf.h"
#include "value/lists.h"

namespace {
// Counting on from 3, notPending is 4 and copyClosed is 5. A reply without `TeamStatus` is the
// plain success.
enum TeamStatus { gone = 1, alreadyAccepted = 3, notPending, copyClosed };
enum Tip { teamIsGone = 13, outOfTeam = 17, alreadySettled = 23, copyIsOver };

Value levelOf(const Value& params) { return firstOf({params["CopyLv"], alliesCopyMod().getChooseCopyLevel()}); }
Value teamMapOf(const Value& reply) { return reply["CopyDailyInfoDict"]["CopeDailyDict"]; }
void closeTeamView() { eventManager().dispatchEvent("allies_daily_task_detail_view_close", true); }

// The named parameters with the level.
template <std::size_t n> Value atLevel(const Value& params, const char* const (&names)[n]) {
    // The level is settled before sending. Handlers read it from these fields, so a level chosen
    // while the request is under way does not redirect the reply.
    const Value fields = picked(params, names);
    fields.set("CopyLv", levelOf(params));
    return fields;
}

// The turn of a page. It counts when it is asked for, and is taken back only if the page proves empty.
class PageTurn {
public:
    // `ifEmpty` has to be read before the body moves `pages.current`. With current at 3 and no
    // page named, page 4 is asked for, and a second call before the reply asks for 5. If page 4
    // proves empty, current goes back to 3; an empty page that was named sends it back to 1. As
    // current starts at 1, the first page has to be asked for by name.
    PageTurn(AlliesTeamMod::Pages& pages, const Value& named)
        : page(named.integer(pages.current + 1)), ifEmpty(named ? 1 : pages.current), isFirst(named == 1) {
        pages.current = page;
    }

    void take(AlliesTeamMod::Pages& pages, const Value& entries) const {
        if (entries.size() == 0) pages.current = ifEmpty;
        // Only a request that named page 1 replaces the stored first page, even with an empty
        // table; later pages reach the caller through the reply alone.
        if (isFirst) pages.first = tableOr(entries);
    }

    const std::int64_t page;

private:
    const std::int64_t ifEmpty;
    const bool isFirst;
};

// The player has seated a minister in the team of the reply. Gives that team.
Value takeSeat(const Value& reply, const Value& ministerId) {
    Value team;
    if (const Value teamMap = teamMapOf(reply)) {
        alliesTeamMod().updateAlliesTeamData(teamMap);
        // Opening the team also works out its status fields, so the team returned below already
        // has its seats and the player's place in it.
        alliesTeamMod().saveAlliesOpenTeamData(teamMap);
        team = alliesTeamMod().getAlliesOpenTeamData();
        if (team) alliesCopyMod().updateTeamOpenList(team);
    }
    alliesMod().updateAlliesRoleData(reply["AlliesRoleDict"]);
    // A seated minister no longer waits on an application, so its record goes.
    alliesCopyMod().deleteMinisterApplyData(ministerId);
    return team;
}

// The player is out of this team. Tells whether its view is to go: not if another team has been opened meanwhile.
bool leave(const Value& teamId) {
    alliesCopyMod().deleteTeamOpenList(teamId);
    // With another team open, the chosen level and the open team belong to that one and must stay.
    // With no team open, the code goes on and tells the caller to close the view.
    if (alliesTeamMod().getAlliesOpenTeamData()["CopyDailyTeamId"] && !alliesTeamMod().isOpen(teamId)) return false;
    alliesCopyMod().setChooseCopyLevel();
    alliesTeamMod().closeTeam();
    return true;
}

// The open team if it is this one.
Value openTeam(const Value& teamId) {
    // Gives the stored team itself, not a copy: merging into the result changes what the open view
    // reads.
    return alliesTeamMod().isOpen(teamId) ? alliesTeamMod().getAlliesOpenTeamData() : Value();
}
}

void AlliesTeamRequestMod::askAlliesTeamRequest(
    int action, Value fields, const Value& params, Reply agreed, Callback<> failed) {
    // Neither `agreed` nor `failed` runs when the team is gone or the copy has closed, so a caller
    // must not count on one of them being called. Other statuses, such as 3 and 4, do reach
    // `agreed`, which has to test them where they matter. `PassCheck` is read from `params` before
    // sending and lets a caller handle a missing team itself.
    const auto checked = [=, passesCheck = bool(params["PassCheck"])](const Value& reply) {
        if (reply["TeamStatus"] == gone && !passesCheck) {
            if (const Value teamId = fields["CopyDailyTeamId"]) alliesCopyMod().deleteTeamOpenList(teamId);
            toastTip(teamIsGone);
            closeTeamView();
        } else if (reply["TeamStatus"] == copyClosed) {
            toastTip(copyIsOver);
            closeTeamView();
            announce({"allies_daily_task_close_dialog"});
            alliesCopyMod().cleanAlliesDailyCopyData();
        } else {
            agreed(reply);
        }
    };
    ask(action, fields, checked, [=](const Value&) { failed(); });
}

void AlliesTeamRequestMod::askAlliesTaskTeamRoomData(const Value& params, Reply done) {
    // The turn is made before sending and copied into the handler, which needs the page's fallback
    // when the reply comes.
    const PageTurn turn(alliesTeamMod().rooms(), params["Page"]);
    const Value fields = {{"CopyLv", levelOf(params)}, {"Page", turn.page}, {"PageSize", 10}};
    askAlliesTeamRequest(18763, fields, params, [=](const Value& reply) {
        turn.take(alliesTeamMod().rooms(), teamMapOf(reply));
        done(reply);
    });
}

void AlliesTeamRequestMod::askSearchAlliesTeam(const Value& params, Reply done, Callback<> failed) {
    askAlliesTeamRequest(18773, atLevel(params, {"TeamNo"}), params, done, failed);
}

void AlliesTeamRequestMod::askAlliesTaskTeamData(const Value& params, Reply done) {
    const Value fields = picked(params, {"CopyLv", "CopyDailyTeamId"});
    fields.set("PassWord", params["PassWord"].text());
    askAlliesTeamRequest(18764, fields, params, [=](const Value& reply) {
        if (const Value teamMap = teamMapOf(reply)) {
            alliesTeamMod().updateAlliesTeamData(teamMap);
            // The second map holds the applications to this team; checkTeamInfoStatus finds the
            // player's own among them if the player has no seat.
            alliesTeamMod().saveAlliesOpenTeamData(teamMap, reply["CopyDailyApplyDict"]["CopeDailyDict"]);
        }
        alliesTeamMod().setDailyTaskApplyRed(reply["ApplyIndexList"]);
        done(reply);
    });
}

void AlliesTeamRequestMod::askAlliesTaskCreateTeam(const Value& info, Reply done) {
    const Value fields =
        picked(info, {"TeamName", "TeamMsg", "CopyIndex", "MinisterId", "CopyLv", "AffairId", "IsAutoEnter"});
    fields.set("PassWord", info["PassWord"].text());
    askAlliesTeamRequest(18761, fields, info, [=](const Value& reply) {
        takeSeat(reply, fields["MinisterId"]);
        // The seats asked for in the team seen before must not light up in the new one.
        alliesTeamMod().setDailyTaskApplyRed({});
        done(reply);
    });
}

void AlliesTeamRequestMod::changeAlliesTaskTeamInfo(const Value& info, Reply done) {
    const Value fields = picked(info, {"TeamName", "TeamMsg", "IsAutoEnter", "CopyDailyTeamId"});
    fields.set("PassWord", info["PassWord"].text());
    const Value changes = info.copy();    // the screen may go on writing into its record
    // The merge below takes the password in the same text form in which it was sent.
    changes.set("PassWord", fields["PassWord"]);
    askAlliesTeamRequest(18762, fields, info, [=](const Value& reply) {
        if (const Value team = openTeam(fields["CopyDailyTeamId"])) team.merge(changes);
        done(reply);
    });
}

void AlliesTeamRequestMod::askAlliesDailyTaskJoinTeamApplyList(const Value& params, Reply done) {
    const PageTurn turn(alliesTeamMod().applicants(), params["Page"]);
    const Value fields = atLevel(params, {"CopyIndex", "CopyDailyTeamId"});
    fields.merge({{"Page", turn.page}, {"PageSize", params["PageSize"].integer(10)}});
    askAlliesTeamRequest(18766, fields, params, [=](const Value& reply) {
        turn.take(alliesTeamMod().applicants(), reply["TeamApplyList"]);
        done(reply);
    });
}

void AlliesTeamRequestMod::askAlliesDailyTaskJoinTeamApply(const Value& params, Reply done) {
    const Value fields = atLevel(params, {"CopyDailyTeamId", "ApplyStatus", "ApplyRoleGuid"});
    fields.set("TeamStatus", params["TeamStatus"].integer(1));
    // Only an acceptance carries a member. A refusal or a withdrawal leaves this empty, and the
    // handler then changes no team.
    const Value member = params["ApplyStatus"] == accept ? params["AddMinisterInfo"] : Value();
    askAlliesTeamRequest(18767, fields, params, [=](const Value& reply) {
        // A reply with a `TeamStatus` can get here too, for an application that was settled
        // otherwise; seating the member then would show somebody who did not join through this
        // request.
        if (member && !reply["TeamStatus"] && openTeam(fields["CopyDailyTeamId"]))
            alliesTeamMod().applySucceedAddMinister(member, fields["CopyLv"]);
        done(reply);
    });
}

void AlliesTeamRequestMod::askAlliesLeaderKick(const Value& params, Reply done) {
    const Value fields = atLevel(params, {"CopyIndex", "CopyDailyTeamId", "CopyRoleGuid"});
    askAlliesTeamRequest(18769, fields, params, [=](const Value& reply) {
        // The seat and role come from the fields as sent, and both must fit the entry that is
        // removed.
        if (const Value team = openTeam(fields["CopyDailyTeamId"]))
            alliesTeamMod().kickMinisterUpdate(team, fields["CopyIndex"], fields["CopyRoleGuid"]);
        done(reply);
    });
}

void AlliesTeamRequestMod::askAlliesDisbandTeam(const Value& params, Reply done, Callback<> failed) {
    const Value fields = atLevel(params, {"CopyDailyTeamId"});
    const auto disbanded = [=](const Value& reply) {
        alliesMod().updateAlliesRoleData(reply["AlliesRoleDict"]);
        // The result is not needed: the view is left to `done`, unlike in askAlliesQuitTeam.
        leave(fields["CopyDailyTeamId"]);
        toastTip(outOfTeam);
        done(reply);
    };
    askAlliesTeamRequest(18770, fields, params, disbanded, failed);
}

void AlliesTeamRequestMod::askAlliesTaskSendMinister(const Value& params, Reply done) {
    const Value fields = atLevel(params, {"CopyIndex", "MinisterId", "CopyDailyTeamId"});
    fields.set("AffairId", firstOf({params["AffairId"], alliesCopyMod().getChosenAffair()}));
    // Without an affair nothing is sent and `done` is not called.
    if (!fields["AffairId"]) return;
    askAlliesTeamRequest(18768, fields, params, [=](const Value& reply) {
        const Value team = takeSeat(reply, fields["MinisterId"]);
        // The count comes from the team in the reply, so it includes the minister just seated:
        // five of five marks the award as waiting. The team's own level goes before the requested
        // one.
        if (AlliesTeamMod::countMembers(team) >= AlliesTeamMod::seats)
            alliesTeamMod().finish(firstOf({team["CopyLv"], fields["CopyLv"]}));
        done(reply);
    });
}

void AlliesTeamRequestMod::askAlliesDailyJoinTeam(const Value& params, Reply done) {
    const Value teamId = params["CopyDailyTeamId"];
    // Looked up before sending, since the name is still needed for the record of the application
    // if the view has closed by then. The open team goes before the stored one.
    const Value team = firstOf({openTeam(teamId), alliesTeamMod().getAlliesTeamData(teamId)});
    const Value fields = atLevel(params, {"CopyDailyTeamId", "CopyIndex", "MinisterId"});
    fields.merge({{"AffairId", alliesCopyMod().getChosenAffair()},
        {"PassWord", firstOf({params["PassWord"], team["PassWord"]}).text()}});
    if (!fields["AffairId"]) return;
    const Value seating = picked(params, {"MinisterId", "CopyIndex"});
    seating.set("CopyScore", params["ShowCopyScore"]);
    askAlliesTeamRequest(18765, fields, params, [=](const Value& reply) {
        alliesCopyMod().updateMinisterApplying({{"TeamName", team["TeamName"]}, {"CopyDailyTeamId", teamId},
            {"MinisterId", fields["MinisterId"]}, {"CopyLv", fields["CopyLv"]}});
        // The application is shown at once from local data, without asking for the team again.
        if (const Value open = openTeam(teamId))
            open.set("MyApplyInfo", alliesTeamMod().getApplyInfoFromLocal(seating));
        done(reply);
    });
}

void AlliesTeamRequestMod::cancelMyApply(const Value& params, const Withdrawal& outcomes) {
    // Two records: the request gets extra fields, while `application` stays as it is for
    // updataJoinTeamDataByPush. `PassCheck` makes a team that is gone come back here as a status;
    // it is not among the fields sent.
    const Value application = atLevel(params, {"CopyDailyTeamId", "MinisterId"}), request = application.copy();
    request.merge({{"ApplyStatus", withdraw}, {"ApplyRoleGuid", roleMod().getRid()}, {"PassCheck", true}});
    askAlliesDailyTaskJoinTeamApply(request, [=](const Value& reply) {
        const Value status = reply["TeamStatus"];
        if (status) toastTip(alreadySettled);
        // The leader was quicker: status 3 turns the withdrawal into a joined team, handled as if
        // the push had told of it.
        if (status == alreadyAccepted) {
            alliesCopyMod().updataJoinTeamDataByPush(application);
            return outcomes.alreadyAccepted();
        }
        // No status, 1 and 4 go on to drop the application and report their outcome. Another
        // status, such as 2, keeps the record and calls nothing; 5 has been dealt with in
        // askAlliesTeamRequest.
        if (status && status != gone && status != notPending) return;
        alliesCopyMod().deleteMinisterApplyData(application["MinisterId"]);
        (!status ? outcomes.withdrawn : status == gone ? outcomes.teamGone : outcomes.notPending)();
    });
}

void AlliesTeamRequestMod::askAlliesQuitTeam(const Value& params, Reply done) {
    const Value open = alliesTeamMod().getAlliesOpenTeamData();
    const Value teamId = firstOf({params["CopyDailyTeamId"], open["CopyDailyTeamId"]});
    const Value team = firstOf({openTeam(teamId), alliesTeamMod().getAlliesTeamData(teamId)});
    // The player's minister is found through `MyCopyIndex` before sending, because leave() closes
    // the team that this reads.
    const Value seated = alliesTeamMod().getCopyIndexMinisterInfo(team["MyCopyIndex"], team);
    const Value ministerId = firstOf({params["MinisterId"], seated["MinisterId"]});
    const Value fields = {{"CopyLv", firstOf({params["CopyLv"], team["CopyLv"]})}, {"CopyDailyTeamId", teamId},
        {"CopyIndex", params["CopyIndex"]}};
    askAlliesTeamRequest(18776, fields, params, [=](const Value& reply) {
        toastTip(outOfTeam);
        alliesCopyMod().deleteSendMinister(ministerId);
        if (leave(teamId)) closeTeamView();
        done(reply);
    });
}

void AlliesTeamRequestMod::askAlliesDailyAward(const Value& params, Reply done) {
    const Value fields = atLevel(params, {"CopyDailyTeamId"});
    fields.set("AffairId", alliesCopyMod().getChosenAffair());
    if (!fields["AffairId"]) return;
    askAlliesTeamRequest(18771, fields, params, [=](const Value& reply) {
        // If a different team is open by now, its award status is not touched; the level's own
        // status below is set in either case.
        if (!alliesTeamMod().getAlliesOpenTeamData() || openTeam(fields["CopyDailyTeamId"]))
            alliesTeamMod().setAlliesOpenTeamData({{"MyAwardStatus", AlliesTeamMod::claimed}});
        alliesCopyMod().setAwardStatus(fields["CopyLv"], AlliesCopyMod::claimed);
        itemMod().saveAwardList(reply["AwardList"]);
        // The dot follows the reply instead of being put out here, so it can stay lit after this
        // award is claimed.
        alliesMod().setAlliesRedPointStatus("CopyTeamRed", reply["CopyTeamRed"]);
        done(reply);
    });
}
