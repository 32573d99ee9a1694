/*
 * Sends the requests that change a country and its members: joining, leaving, renaming, notices,
 * applications and posts. What follows depends on the server's answer: some methods mirror the
 * change in alliesMod(), others tell the views by event or toast, and a few just hand the reply to
 * the caller. changePost is the common path for appointing, replacing and retiring; these three
 * add their own test for when a refusal calls for a refresh. The two getters at the end turn a
 * rank into its title or its settings.
 */
#include "modules/social/allies/AlliesCountryMod.h"

#include "enum/ALLIES_AUTHLV.h"
#include "enum/CHAT.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "modules/social/chat/ChatMod.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

namespace {
enum ManagerText { king = 1, viceroy, elite, citizen = 21, itIsDone = 35, expelled };

void stopFigures() { eventManager().dispatchEvent("_stop_personnel_manager_role_spine", false); }

void rename(const Value& countryId, const Value& name) {
    AlliesMod& allies = alliesMod();
    const Value row = findById(allies.getAlliesData()["AlliesCountrys"], "CountryId", countryId);
    // The count in the country's own record goes first and that of its row in the list is the
    // fallback. From 0 it becomes 1, and both places then get the same name and count.
    const Value before = firstOf({allies.getAlliesCountryData()["NameChangeTimes"], row["NameChangeTimes"]});
    const Value changes = {{"CountryName", name}, {"NameChangeTimes", before.integer() + 1}};
    allies.updateAlliesCountryData(changes);
    if (row) row.merge(changes);
}
}

void AlliesCountryMod::askJoinCountry(const Value& countryId, Reply done, Reply failed) {
    const auto agreed = [=](const Value& reply) {
        // An accepted request need not make the player a member. Without IsJoinCountry the country
        // stays as it was, but done still runs.
        if (reply["IsJoinCountry"]) {
            alliesMod().setCountry(countryId);
            announce({"allies_campaign_view_flash_map", "allies_campaign_view_flash_name_head"});
        }
        done(reply);
    };
    ask(18729, {{"CountryId", countryId}}, agreed, failed);
}

void AlliesCountryMod::initiativeExitAllies(Reply done) {
    ask(18735, {}, [=](const Value& reply) {
        // Runs before the records are cleaned, so the caller can still read the country that the
        // player is leaving.
        done(reply);
        alliesMod().cleanerAlliesTbData();
        alliesMod().setAlliesAutoChooseFlag("exitAlliesStatus", true);
        alliesMod().setCountry({});
        announce({"is_kickOut_allies_by_manager"});
        eventManager().dispatchEvent("allies_close_all_show_view", true);
        toast(texts("ALLIES_MANAGER")[itIsDone].text());
        chatMod().cleanChannelMsg(Value::list({CHAT::ALLIES}));
    });
}

void AlliesCountryMod::askChangeAlliesName(const Value& name, const Value& isFree, Reply done) {
    // Read before the request, so the row renamed in the list is that of the country the player
    // was in when the name was sent.
    const Value countryId = alliesMod().checkIsJoinAlliesCountry();
    ask(renameCountry, {{"CountryName", name}, {"IsFree", isFree}}, [=](const Value& reply) {
        // The server's form of the name wins over the typed one, which serves where the reply has
        // none.
        const std::string given = reply["NewCountryName"].text(name.text());
        eventManager().dispatchEvent("update_allies_name", given);
        eventManager().dispatchEvent("update_allies_name_in_allies_scene", given);
        rename(countryId, given);
        done(reply);
        roleMod().updateResource("Golds", reply["LeftItemList"][1]["GameGold"]);
    });
}

void AlliesCountryMod::askChangeAlliesNotice(const Value& notices, Reply done) {
    ask(18726, {{"ModifyMsgDict", notices}}, [=](const Value& reply) {
        // The times go into a copy, so the caller's table stays as it was sent. A field named X
        // gets XChangeTime beside it.
        const Value changes = notices.copy();
        for (const auto& [name, notice] : notices.fields())
            changes.set(name.text() + "ChangeTime", dataMod().getNowTime());
        alliesMod().updateAlliesCountryData(changes);
        done(reply);
    });
}

void AlliesCountryMod::askPersonnelManagerData(Reply done) {
    ask(18727, {}, [=](const Value& reply) {
        alliesMod().setAlliesAutoChooseFlag("personnel_manager_apply_red", reply["RedPoint"]);
        eventManager().dispatchEvent("personnel_manager_apply_red", reply["RedPoint"]);
        done(reply);
    });
}

void AlliesCountryMod::askPersonnelList(int page, Reply done, int action) {
    ask(action, {{"PageSize", 20}, {"Page", page}}, done);
}

void AlliesCountryMod::acceptAndRejectApply(const Value& applicant, int action, Reply done, Reply failed) {
    ask(action, {{"ApplyRid", applicant}}, done, failed);
}

void AlliesCountryMod::askKickOutPlayer(const Value& member, Reply done) {
    const auto agreed = [=](const Value& reply) {
        done(reply);
        toast(texts("ALLIES_MANAGER")[expelled].text());
    };
    ask(18736, {{"KickOutRid", member}}, agreed, [=](const Value& reply) {
        // A member who has already quit is gone either way, so the caller updates as after a
        // success, but without the toast.
        if (reply["IsQuit"]) done(reply);
    });
}

void AlliesCountryMod::changePost(int action, const Value& fields, Reply done, Reply failed) {
    const auto agreed = [=](const Value& reply) {
        if (done) stopFigures();
        done(reply);
        toast(texts("ALLIES_MANAGER")[itIsDone].text());
    };
    ask(action, fields, agreed, failed);
}

void AlliesCountryMod::appointmentPlayer(const Holder& member, const Value& post, Reply done, Callback<> refresh) {
    const Value fields = {{"AppointRid", member.roleId}, {"AppointAuth", post}, {"CurAuth", member.authLv}};
    changePost(18737, fields, done, [=](const Value& reply) {
        // A refusal with neither flag leaves the view as it is, and so does a caller that gave no
        // refresh.
        if (!refresh || !(reply["IsRefresh"] || reply["IsQuit"])) return;
        stopFigures();
        refresh();
        stopFigures();
    });
}

void AlliesCountryMod::askReplacePlayer(
    const Holder& appointed, const Holder& replaced, Reply done, Callback<> refresh) {
    const Value fields = {{"AppointRid", appointed.roleId}, {"AppointAuth", appointed.authLv},
        {"ReplaceRid", replaced.roleId}, {"ReplaceAuth", replaced.authLv}};
    changePost(18738, fields, done, [=](const Value& reply) {
        // Either of the two members may have left, so each has its own flag beside IsRefresh.
        if (!(reply["IsRefresh"] || reply["IsAppointQuit"] || reply["IsReplaceQuit"])) return;
        stopFigures();
        refresh();
    });
}

void AlliesCountryMod::askRetiringPlayer(const Holder& member, Reply done, Callback<> refresh) {
    changePost(18739, {{"ResignRid", member.roleId}, {"ResignAuth", member.authLv}}, done, [=](const Value& reply) {
        if (!refresh || !reply["IsRefresh"]) return;
        stopFigures();
        refresh();
    });
}

std::string AlliesCountryMod::getIslandAuthName(const Value& authLv) const {
    if (!authLv) return {};
    const Value titles = texts("ALLIES_MANAGER");
    switch (authLv.integer()) {
    case ALLIES_AUTHLV::KING: return titles[king].text();
    case ALLIES_AUTHLV::S_KING: return titles[viceroy].text();
    case ALLIES_AUTHLV::ELITE: return titles[elite].text();
    // A rank that is not named above reads as a citizen, while no rank at all has already given an
    // empty title.
    default: return titles[citizen].text();
    }
}

Value AlliesCountryMod::getAlliesAuthLvCfg(const Value& authLv) const {
    return findById(dataMod().getTcData("TcCrossAlliesCountryPosition"), "AuthLv", authLv);
}
