/*
 * Keeps the three lists of applications and the state of a ceremony for one login, fed by replies
 * and by records that the server pushes. A fetch replaces a list whole, so it takes `fromNow()`
 * when it is sent and afterwards repeats the changes made since; answers and pushes go through
 * `make()` so that they can be repeated. Entries are found again by id, as positions may have
 * shifted. Agreements have a change log of their own, and once both are given the lists are
 * emptied.
 */
#include "modules/social/love/LoveApplyMod.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/failingFirst.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/love/LoveFeastMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/entries.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

#include <algorithm>

namespace person = love::person;
using namespace loveCfg::APPLY_MENU_TYPE;
using namespace loveCfg::APPLY_TYPE;

namespace {
using List = LoveApplyMod::List;

int statusPlace(List list) { return list == CAN_APPLY_INFO ? person::candidateStatus : person::applyStatus; }
int timePlace(List list) { return list == CAN_APPLY_INFO ? person::candidateWeddingTime : person::weddingTime; }

// Writes through to the list that the entry came from. An entry that was not found is no table and
// is skipped, and a field missing from the record keeps its former value.
void change(const Value& entry, int place, const Value& value) {
    if (entry.isTable() && value) entry.set(place, value);
}

// The id is taken too, so that `takeEverywhere` can find a candidate by it once an application
// exists.
void takeAnswer(List list, const Value& entry, const Value& record) {
    change(entry, person::id, record["ApplyId"]);
    change(entry, statusPlace(list), record["ApplyStatus"]);
}

void takeNews(List list, const Value& entry, const Value& pushed) {
    takeAnswer(list, entry, pushed);
    change(entry, timePlace(list), pushed["WeddingStartTime"]);
}

// Sorts by state in the order given, then by the higher `candidateOrder`, then by role id. With
// orders 5 and 9 in one state the keys are -5 and -9, so 9 comes first. A state missing from the
// array sorts last. The array must stay static: iterators from separate calls are compared and
// have to point into the same one.
auto candidateOrder(const Value& entry) {
    static constexpr loveCfg::APPLY_TYPE::Type states[] = {CEREMONY, APPLYING, CAN_APPLY, REGECTED, HAS_EXPIRED};
    const auto state = std::ranges::find_if(states, [&](auto one) { return entry[person::candidateStatus] == one; });
    const Value roleId = entry[person::roleId];
    return std::tuple(state, -entry[person::candidateOrder].number(), roleId.integer(), roleId.text());
}
}

Value LoveApplyMod::getList(List list) const {
    return list == MY_APPLY ? login.lists.sent : list == AIA_APPLY ? login.lists.received : login.lists.candidates;
}

Value LoveApplyMod::statusOf(List list, const Value& entry) { return entry[statusPlace(list)]; }

Value LoveApplyMod::weddingTimeOf(List list, const Value& entry) { return entry[timePlace(list)]; }

// The list may have been fetched anew while a request about one of its entries was under way.
Value LoveApplyMod::findAgain(List list, const Value& asked) const {
    const int place = list == CAN_APPLY_INFO ? person::roleId : person::id;
    return findById(getList(list), place, asked[place]);
}

void LoveApplyMod::askFriendInfo(Callback<> done) {
    loveMod().clearLoginFlags({"HasOnGoingWedding"});
    login.lists.applyFriend = {};
    send(22010, {}, [=, this, redo = login.changes.fromNow()](const Value& reply) {
        login.lists.candidates = joined({reply["FriendInfoList"]});
        redo();
        // Sorted after `redo()`, which may change the states that the order depends on.
        sortBy(login.lists.candidates, candidateOrder);
        done();
    });
}

void LoveApplyMod::askCheckApplyRecord(Reply done) {
    loveMod().clearLoginFlags({"HasNoHandleApplyRed"});
    send(22013, {}, [=, this, redo = login.changes.fromNow()](const Value& reply) {
        login.lists.sent = joined({reply["SendApplyInfoList"]});
        login.lists.received = joined({reply["ReceiveApplyInfoList"]});
        redo();
        done(reply);
    });
}

void LoveApplyMod::askSendApply(int index, Reply done) {
    const Value asked = login.lists.candidates[index];
    // The reply is older than a push that came meanwhile, so it goes in first and the push
    // follows. If it says APPLYING and a push has said CEREMONY, the entry ends as CEREMONY.
    const auto take = [=, this, redo = login.changes.fromNow()](const Value& reply) {
        // The candidate may have answered already.
        redo.after([=, this, record = reply["ApplyRecord"]] {
            takeAnswer(CAN_APPLY_INFO, findAgain(CAN_APPLY_INFO, asked), record);
        });
        done(reply);
    };
    send(22011, {{"FriendRoleGuid", asked[person::roleId]}}, take);
}

void LoveApplyMod::answerApplication(int action, List list, int index, Reply done) {
    // A copy, so that the id to search for stays the same if the entry is changed before the
    // reply.
    const Value asked = getList(list)[index].copy();
    send(action, {{"ApplyId", firstOf({asked[person::id], ""})}}, [=, this](const Value& reply) {
        login.changes.make([=, this, record = reply["ApplyRecord"]] {
            const Value entry = findAgain(list, asked);
            takeAnswer(list, entry, record);
            // A candidate whose application has expired can be applied to again; in the other two
            // lists the entry stays expired.
            if (list == CAN_APPLY_INFO && record["ApplyStatus"] == HAS_EXPIRED)
                change(entry, statusPlace(list), CAN_APPLY);
        });
        done(reply);
    });
}

void LoveApplyMod::askRemoveApply(List list, int index, Reply done) { answerApplication(22012, list, index, done); }

void LoveApplyMod::askRefuseApplyRecord(List list, int index, Reply done) {
    answerApplication(22014, list == MY_APPLY ? MY_APPLY : AIA_APPLY, index, done);
}

void LoveApplyMod::askAgreeApplyRecord(int index, Reply done) { answerApplication(22015, AIA_APPLY, index, done); }

// The copy fixes the entry now, since `index` may mean another one when the change is repeated on
// a newer list. This entry goes first because a candidate without an application id can be found
// by role id alone.
void LoveApplyMod::updateReceiveApplyInfoList(List list, int index, const Value& record) {
    login.changes.make([=, this, asked = getList(list)[index].copy()] {
        takeNews(list, findAgain(list, asked), record);
        takeEverywhere(record);
    });
}

void LoveApplyMod::updateFriendInfoList(const Value& record) {
    login.changes.make([=, this] {
        login.lists.applyFriend = record;
        takeEverywhere(record);
    });
}

// An application may stand in two lists, or in one that is still on its way.
void LoveApplyMod::takeEverywhere(const Value& record) {
    for (const List list : {CAN_APPLY_INFO, MY_APPLY, AIA_APPLY})
        takeNews(list, findById(getList(list), person::id, record["ApplyId"]), record);
}

void LoveApplyMod::updateApplyStatus(List list, int index) {
    change(getList(list)[index], statusPlace(list), list == CAN_APPLY_INFO ? CAN_APPLY : HAS_EXPIRED);
}

void LoveApplyMod::askEnterCeremony(List list, int index, Callback<Value> entered, Callback<> failed) {
    askEnterCeremony(getList(list)[index][person::id], entered, failed);
}

void LoveApplyMod::askEnterCeremony(const Value& applyId, Callback<Value> entered, Callback<> failed) {
    // An agreement pushed while the player was entering is newer than the flags in this reply, so
    // `redo()` puts it back before `entered` runs.
    const auto taken = [=, this, redo = login.agreements.fromNow()](const Value& reply) {
        login.ceremony = {{"roleInfoDict", reply["RoleInfoDict"]},
            {"receiveRoleInfoDict", reply["ReceiveRoleInfoDict"]}, {"roleWeddingIsAgree", reply["RoleWeddingIsAgree"]},
            {"receiveRoleWeddingIsAgree", reply["ReceiveRoleWeddingIsAgree"]},
            {"weddingStartTime", reply["WeddingStartTime"]}, {"intimacyNum", reply["IntimacyNum"]}};
        redo();
        entered(applyId);
        eventManager().dispatchEvent("close_love_apply_dialog");
    };
    netProtocol().action(
        22028, {{"ApplyId", applyId}}, life.whileAlive(failingFirst(taken, failed)), life.whileAlive(failed));
}

void LoveApplyMod::askAgreeCeremony(const Value& applyId, Reply done) {
    send(22016, {{"ApplyId", applyId}}, [=, this](const Value& reply) {
        if (!reply["NewPalaceId"].text().empty()) loveMod().setCoupleData("PalaceId", reply["NewPalaceId"]);
        if (const Value count = reply["DivorceItemCount"]; count.integer() > 0)
            itemMod().saveAwardList(Value::list(
                {Value::list({ITEMTYPE::NUMERIC_ITEM, cfgManager()["loveCfg"]["FEAST_LIFT_RETURN_ITEM"], count})}));
        done(reply);
        const auto [partner, player] = getAgreeStatus();
        const bool weds = reply["RoleWeddingIsAgree"] == 1 && reply["ReceiveRoleWeddingIsAgree"] == 1;
        // If the player agrees and the partner follows at once, the push with 1 and 1 may arrive
        // before this reply with 1 and 0. Taking the reply would undo the partner's agreement, so
        // it is dropped. A reply with 1 and 1 is still taken.
        const bool isOvertaken = partner && player && !weds;    // by the partner's agreement
        if (!isOvertaken) updateAgreeCeremonyData(reply);
        eventManager().dispatchEvent("update_world_love_red_point");
    });
}

// The flags belong to the two roles of the ceremony, not to player and partner. Flags 1 and 0 give
// partner false and player true if `roleInfoDict` is the player, and the reverse otherwise.
LoveApplyMod::Agreement LoveApplyMod::getAgreeStatus() const {
    const Value& ceremony = login.ceremony;
    const bool first = ceremony["roleWeddingIsAgree"] == 1, second = ceremony["receiveRoleWeddingIsAgree"] == 1;
    const bool hasProposed = isSameId(ceremony["roleInfoDict"]["RoleGuid"], roleMod().getRid());
    return hasProposed ? Agreement{second, first} : Agreement{first, second};
}

void LoveApplyMod::updateAgreeCeremonyData(const Value& record) {
    loveMod().clearLoginFlags({"HasOnGoingWedding", "HasNoHandleApplyRed"});
    login.agreements.make([=, this] {
        login.ceremony.set("roleWeddingIsAgree", record["RoleWeddingIsAgree"]);
        login.ceremony.set("receiveRoleWeddingIsAgree", record["ReceiveRoleWeddingIsAgree"]);
    });
    if (const Value couple = record["CoupleRecord"]) {
        loveMod().changes().make([=] {
            loveMod().takeDetails(picked(couple, {"CoupleInfo"}));
            loveMod().setCoupleRecord(couple);
        });
    }
    loveFeastMod().forgetFeasts();
    // The flags must have been set above, as they are read here. `forgetApplications` is a
    // recorded change too, so a list still on its way is emptied when it arrives.
    if (const auto [partner, player] = getAgreeStatus(); partner && player) {
        forgetApplications();
        eventManager().dispatchEvent("update_red_dot", {{"key", "love"}});
        eventManager().dispatchEvent("update_merry_love_status");
    }
    eventManager().dispatchEvent("update_ceremony_wait_tip");
}

void LoveApplyMod::updateCeremonyData(const Value& coupleRecord) {
    if (coupleRecord["CoupleStatus"] == loveCfg::COUPLE_STATUS::NORMAL)
        eventManager().dispatchEvent("all_agree_ceremony_animation");
    loveMod().changes().make([=] { loveMod().setCoupleRecord(coupleRecord); });
}
