/*
 * Takes the player into, through and out of an alliance by sending requests and working their
 * replies into the shared state. The alliance and the member's record are held by `allianceMod()`;
 * kept here are the alliances last listed, the applications and a few facts about the last
 * founding and battle. Founding alone goes through `netProtocol().action`, because `takeFounding`
 * judges a refusal itself. Leaving is told by empty records, not by missing ones.
 */
#include "modules/social/alliance/AllianceMembershipMod.h"

#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "scene/Scene.h"
#include "scene/SceneManager.h"
#include "scene/alliance/AllianceUi.h"
#include "tools/lists.h"
#include "ui/GameUi.h"

namespace {
void showNotice(const char* tip) {
    gameUi().showConfirmDialog({.title = cfgManager().contents("MIAN_SCENCE")["TIPS"][4].text(),
        .body = cfgManager().contents("TIPS")[tip].text(),
        .hasCancel = false});
}

// Compares the former post with the one in `member`, which must already be the new record. From 2
// to 3 opens the promotion box, as does an unchanged level; from 4 to 1 the leader's notice
// appears, from 3 to 1 a toast.
void showChangeOfPost(const Value& params, const Value& member) {
    if (!params) return;
    const std::int64_t before = params["OldAuthLv"].integer();
    if (before <= member["AuthLv"].integer()) allianceUi().promoteBox(member);
    else if (before == AllianceMod::leader) showNotice("CHANGE_TIP");
    else Module::toast("TIPS", "DEMOTED");
}

void showNews(const Value& news) {
    enum Type { postChanged = 1, expelled, dismissed, admitted };
    switch (news["Type"].integer()) {
    case postChanged: return showChangeOfPost(news["Params"], allianceMod().getAllianceMember());
    case expelled: return showNotice("LEAVE");
    case dismissed: return showNotice("DISBANDED");
    case admitted:
        if (const Value alliance = allianceMod().getAlliance()) allianceUi().successJoinBox(alliance);
    }
}

// Tells whether the player was let in at once.
bool takeJoining(const Value& reply) {
    const Value member = reply["AllianceMember"], alliance = reply["Alliance"];
    allianceMod().setAllianceMember(member);
    if (member && reply["IsOwner"] == 1) allianceUi().promoteBox(member);
    // An application that has yet to be answered brings no alliance. The member's record is taken
    // all the same, and the held alliance stays.
    if (alliance.size() == 0) return false;
    allianceMod().setAlliance(alliance);
    allianceUi().successJoinBox(alliance);
    if (const auto scene = sceneManager().find("scene.alliance.allianceMapScene")) scene->init();
    return true;
}

// Empty tables are needed here: both setters ignore a value that is no table, so passing none
// would leave the old alliance in force.
void dropRecords() {
    allianceMod().setAlliance(Value::table());
    allianceMod().setAllianceMember(Value::table());
}
}

void AllianceMembershipMod::getAllianceInfo(Reply done) {
    send(13822, {}, [=, this](const Value& reply) {
        // `takeRecords` skips what a reply lacks, so a lost alliance has to be cleared first. The
        // member's record of the same reply is still taken afterwards.
        if (reply["Alliance"].size() == 0) dropRecords();
        allianceMod().takeRecords(reply);
        // Must follow `takeRecords`, since a change of post is judged by the member's new
        // `AuthLv`.
        showNews(reply["TbAllianceTips"]);
        if (const Value time = reply["AllianceBattleTime"]) login.battleTime = time;
        allianceUi().getSoldiersBox(reply, done);
        // `setAlliance` puts this flag out with each whole record, so it can only be raised after
        // `takeRecords`.
        if (reply["Alliance"]["MysteryBoxRed"] == 1) allianceMod().setMysteryBoxRed(true);
        if (const Value time = reply["LastCreateTime"]) kept->lastCreateTime = time;
        if (reply["DefenceAllianceLostPeople"]) login.hasLostPeople = true;
    });
}

void AllianceMembershipMod::getAllianceMemberInfo(Reply done) {
    send(13818, {}, [=](const Value& reply) {
        allianceMod().setAllianceMember(reply["AllianceMember"]);
        done(reply);
    });
}

void AllianceMembershipMod::getAllianceList(Callback<Value, Value> done, int page, Callback<> none) {
    send(13801, {{"Page", page}, {"PageSize", 10}}, [=, this](const Value& reply) {
        const Value alliances = reply["AllianceList"];
        if (!alliances) return none();
        // An empty page reaches `done` but does not replace the rows held. A page with rows does,
        // so the `row` of `setAllianceListData` counts within the last such page.
        if (alliances.size() > 0) kept->alliances = alliances;
        done(alliances, reply["AllianceRank"]);
    });
}

void AllianceMembershipMod::setAllianceListData(const Value& isApplied, int row) {
    if (const Value alliance = kept->alliances[row]; alliance.isTable()) alliance.set("IsApplied", isApplied);
}

void AllianceMembershipMod::searchAlliance(const Value& allianceNo, Reply done) {
    send(13809, {{"AllianceNo", allianceNo}}, done);
}

void AllianceMembershipMod::createAlliance(const Value& params, Reply done) {
    const Value fields = {{"AllianceName", params["AllianceName"]}, {"RandomApply", params["RandomApply"].integer(1)},
        {"InnerMsg", params["InnerMsg"].text()}, {"OuterMsg", params["OuterMsg"].text()}};
    netProtocol().action(foundAlliance, fields,
        life.whileAlive([=, this](const Value& reply) { takeFounding(reply, done); }),
        life.whileAlive([] { eventManager().dispatchEvent("alliance_show_item"); }));
}

void AllianceMembershipMod::takeFounding(const Value& reply, const Reply& done) {
    const Value last = reply["LastCreateTime"];
    const bool isAgreed = reply["Stat"] == 0, isFounded = isAgreed && reply["Alliance"];
    // The wait is looked at only when nothing was founded. It needs a `LastCreateTime`, lost
    // people as noted by `getAllianceInfo`, and the word of `allianceUi()`. It goes before the
    // server's own text: with `Stat` 0, no `Alliance` and all three given, the player sees the
    // waiting tip.
    const bool mustWait =
        !isFounded && last && login.hasLostPeople && allianceUi().defenceAllianceLostPeopleControl(last);
    if (mustWait || !isAgreed) {
        if (mustWait) toast(allianceUi().createAllianceCdTips(last));
        else toast(reply["Info"].text());
        // `done` is not called when founding fails; besides the toast, this event is the only
        // sign.
        return eventManager().dispatchEvent("alliance_show_item");
    }
    roleMod().updateResource("Golds", reply["GameGold"]);
    allianceMod().takeRecords(reply);
    eventManager().dispatchEvent("alliance_create");
    eventManager().dispatchEvent("cross_naadam_update_btn_data2");
    done(reply);
}

void AllianceMembershipMod::randomSignInAlliance(Reply done) {
    send(13808, {}, [=](const Value& reply) {
        takeJoining(reply);
        eventManager().dispatchEvent("cross_naadam_update_btn_data2");
        done(reply);
    });
}

void AllianceMembershipMod::applyForAlliance(const Value& allianceId, Reply done) {
    send(13810, {{"AllianceId", allianceId}}, [=](const Value& reply) {
        if (takeJoining(reply)) {
            const Value alliance = reply["Alliance"];
            eventManager().dispatchEvent("update_alliance_info",
                {{"data", Value::list({alliance["LeaderName"], alliance["FightPower"], alliance["MemberNum"]})}});
        }
        eventManager().dispatchEvent("cross_naadam_update_btn_data2");
        done(reply);
    });
}

void AllianceMembershipMod::cancelApplyForAlliance(const Value& allianceId, Reply done) {
    send(13824, {{"AllianceId", allianceId}}, done);
}

void AllianceMembershipMod::getApplyList(Reply done, const Value& page) {
    send(13811, {{"AllianceId", allianceMod().getAlliance()["Id"]}, {"Page", page}}, [=, this](const Value& reply) {
        const Value applications = reply["AllianceApply"];
        // Later pages go to `done` alone. If the reply has no list, a call without a page empties
        // the held applications, while page 1 leaves them as they are.
        if (!page || (page == 1 && applications)) kept->applications = tableOr(applications);
        done(reply);
    });
}

int AllianceMembershipMod::getNewAppyNum() const {
    return allianceMod().hasRight("HandleJoinApply") ? kept->applications.size() : 0;
}

void AllianceMembershipMod::deleteAllianceApply(const Value& applyId) {
    if (!applyId) return kept->applications.clear();
    const Value answered = findById(kept->applications, "Id", applyId);
    // An unknown id leaves `answered` without a record, and the test of it keeps the whole list.
    kept->applications.removeIf([&](const Value& application) { return answered && application == answered; });
}

void AllianceMembershipMod::acceptJoin(const Value& applyId, Reply done) {
    send(13812, {{"ApplyId", applyId}}, [=, this](const Value& reply) {
        toast("TIPS", "APPROVED");
        takeAnswer(reply, applyId);
        done(reply);
    });
}

void AllianceMembershipMod::refuseJoin(const Value& applyId, Reply done) {
    send(13820, {{"ApplyId", applyId}}, [=, this](const Value& reply) {
        takeAnswer(reply, applyId);
        done(reply);
    });
}

// `applyId` must be given: without one `deleteAllianceApply` would clear the applications that are
// still unanswered as well.
void AllianceMembershipMod::takeAnswer(const Value& reply, const Value& applyId) {
    allianceMod().setAlliance(reply["Alliance"]);
    deleteAllianceApply(applyId);
    eventManager().dispatchEvent("alliance_hall_opt");
}

void AllianceMembershipMod::setAllianceInfo(Info kind, const Value& fields, Reply done) {
    // The kind is the request number itself. Counting starts at 13804 for the name, so `msg` goes
    // out as 13805, `flag` as 13806 and `apply` as 13807; a kind put in between would shift those
    // after it.
    send(int(kind), fields, [=](const Value& reply) {
        allianceMod().setAlliance(reply["Alliance"]);
        roleMod().updateResource("Golds", reply["GameGold"]);
        done(reply);
    });
}

void AllianceMembershipMod::getAllianceMemberList(Reply done) { send(13802, {}, done); }

void AllianceMembershipMod::changeAuth(const Value& memberRid, const Value& newAuthLv, Reply done) {
    send(13813, {{"MemberRid", memberRid}, {"NewAuthLv", newAuthLv}}, [=](const Value& reply) {
        toast("TIPS", "CHANGE_SUCCESS");
        done(reply);
    });
}

void AllianceMembershipMod::evictAuth(const Value& memberRid, Reply done) {
    send(13815, {{"MemberRid", memberRid}}, [=](const Value& reply) {
        toast("TIPS", "OUT_SUCCESS");
        allianceMod().setAlliance(reply["Alliance"]);
        done(reply);
    });
}

void AllianceMembershipMod::leaderTransfer(const Value& memberRid, Callback<> done) {
    send(13823, {{"MemberRid", memberRid}}, [=](const Value&) {
        toast("TIPS", "TRANSFER");
        // The reply is not read here, so the leader's own step down from 4 to 1 is written into
        // the record by hand.
        allianceMod().setAllianceMember("AuthLv", AllianceMod::ordinary);
        done();
    });
}

void AllianceMembershipMod::newLeaderChangeCode(const Value& code, Reply done) {
    send(13821, {{"PassWord", code}}, [=](const Value& reply) {
        done(reply);
        toast("TIPS", "MODIFY");
    });
}

void AllianceMembershipMod::quitAuth(Reply done) {
    send(13814, {}, [=](const Value& reply) {
        showNotice("LEAVE");
        allianceMod().setAlliance(Value::table());
        // If the reply brings no member's record, the old one stays, whereas `dismissAlliance`
        // empties both.
        allianceMod().setAllianceMember(reply["AllianceMember"]);
        eventManager().dispatchEvent("alliance_quit");
        eventManager().dispatchEvent("cross_naadam_update_btn_data");
        done(reply);
    });
}

void AllianceMembershipMod::dismissAlliance(const Value& code, Reply done) {
    // The server spells the field otherwise here than when the code is changed.
    send(13816, {{"Password", code}}, [=](const Value& reply) {
        showNotice("DISBANDED");
        dropRecords();
        eventManager().dispatchEvent("alliance_dismiss");
        done(reply);
    });
}
