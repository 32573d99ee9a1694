/*
 * Sends searches, applications and answers to the server, and keeps what others applied for as
 * `ApplyList` in the store shared with the friends. Pages, pushes and answers meet in that list,
 * where an `ApplyId` stands only once. Pushes and answers go through `change`, so one that arrives
 * while a page is under way is made again on the fetched data. An accepted answer takes the
 * application out and hands the new friend to the friends' list and, if asked, to the chat.
 */
#include "modules/social/friendlyCountry/FriendApplyMod.h"

#include "enum/CROSS_FRIENDLY.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "modules/social/friendlyCountry/roleInfo.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
using friendlyCountry::store;
Value applications() { return store()["ApplyList"]; }
// Zero and below count as waiting; `accepted` (1) and `refused` (2) do not.
bool isWaiting(const Value& application) { return application["ApplyResult"].integer() <= 0; }

// A number that the player typed may be longer than the server reads.
Value sentId(const Value& id) {
    constexpr std::int64_t largest = 99999999999;
    // The number 123456789012 is sent as 99999999999, while an id that is text goes out unchanged.
    return id.kind() != Value::Kind::text && id.integer() > largest ? largest : id;
}

// False for one that is listed already: what became of it meanwhile stays.
bool list(const Value& application) {
    // `make` comes before the check, so the list exists afterwards even if nothing was added.
    const Value listed = store().make("ApplyList");
    if (!application.isTable()) return false;
    for (const Value& known : listed.items())
        if (isSameId(known["ApplyId"], application["ApplyId"])) return false;
    listed.push(application);
    return true;
}
}

void FriendApplyMod::searchFriendInfo(const Value& roleId, const Value& idType, bool isCross, Reply done) {
    // The last callback takes the failed reply, and hands on an empty value in its place.
    send(15206, {{"RoleId", sentId(roleId)}, {"IdType", idType}, {"IsCross", int(isCross)}}, done,
        [done](const Value&) { done({}); });
}

void FriendApplyMod::applyFriendlyRelations(
    const Value& friendId, const Value& idType, const Value& applyWay, Callback<> done) {
    send(15232, {{"FriendId", sentId(friendId)}, {"IdType", idType}, {"ApplyWay", applyWay}},
        [done](const Value&) { done(); });
}

void FriendApplyMod::setIsAcceptApply(const Value& accepts) {
    send(15209, {{"IsAcceptApply", accepts}}, [](const Value& reply) {
        setIsAcceptApplyData(reply["RoleInfo"][friendlyCountry::roleInfo::acceptsApplications]);
    });
}

void FriendApplyMod::setIsAcceptApplyData(const Value& accepts) {
    // A reply without the setting leaves the stored one as it was.
    if (accepts) dataMod().getTbData()["RoleData"].make("TbRole").set("IsAcceptApply", accepts);
}

// Fetching the applications replaces them, and so does entering the friends.
void FriendApplyMod::change(const NewerChanges::Change& change) {
    // Nested, so that the change is entered in both records and the redo of either fetch makes it
    // again. It must therefore bear being made twice, as `list` does by skipping a known
    // `ApplyId`.
    friendlyCountryMod().changes.make([=, this] { changes.make(change); });
}

void FriendApplyMod::getChatApplyList(int page, int pageType, Reply done) {
    // `fromNow` is called before the request leaves, so the redo covers what changes while the
    // reply is awaited.
    const auto take = [=, this, redo = changes.fromNow()](const Value& reply) {
        // Other pages add to what is there, and only create the list if there is none yet.
        if (!applications() || (page == 1 && pageType == 0)) store().set("ApplyList", Value::table());
        for (const auto& [id, info] : reply["RoleInfoDict"].fields()) store().make("RoleInfoDict").set(id, info);
        for (const Value& waiting : reply["ApplyList"].items()) list(waiting);
        // Only those that were not listed yet are counted: with five in `OtherList`, two of them
        // known, `processedNum` is 3. `pendingNum` counts the whole `ApplyList` of the reply,
        // known ones included.
        int processed = 0;
        for (const Value& answered : reply["OtherList"].items()) processed += list(answered);
        reply.merge({{"pendingNum", reply["ApplyList"].size()}, {"processedNum", processed}});
        // Newer changes are made again before the clean-up, so that `isDeal` and the check for
        // friends cover them too. `done` comes last and finds the finished list.
        redo();
        initApplyList();
        done(reply);
    };
    send(15233, {{"PageSize", 20}, {"Page", page}, {"PageType", pageType}}, take);
}

void FriendApplyMod::takePush(const Value& news) {
    const Value application = news["ApplyRecord"], applicant = application["RoleGuid"];
    if (!applicant) return;
    change([=] {
        // Asked inside the change, because the applicant may have become a friend by the time it
        // is made again.
        if (friendlyCountryMod().judgeIsFriend(applicant)) return;
        if (list(application)) application.set("isDeal", 1);
        if (const Value info = news["RoleInfoDict"][applicant]) store().make("RoleInfoDict").set(applicant, info);
    });
}

void FriendApplyMod::initApplyList() {
    // The predicate also refreshes `isDeal` on every row as it passes. Removed are waiting ones
    // from players who are friends by now; answered ones stay. The list must exist, which the
    // caller has seen to.
    applications().removeIf([](const Value& application) {
        application.set("isDeal", int(isWaiting(application)));
        return isWaiting(application) && friendlyCountryMod().judgeIsFriend(application["RoleGuid"]);
    });
}

void FriendApplyMod::setApplyListData(const Value& applyId, const Value& result) {
    if (!result) return;
    change([=] {
        if (!applications()) return;
        // With result 2 the row stays, with `isDeal` 0; with result 1 it leaves the list, as the
        // applicant is now a friend.
        applications().removeIf([&](const Value& application) {
            if (!isSameId(application["ApplyId"], applyId)) return false;
            application.set("ApplyResult", result);
            application.set("isDeal", int(isWaiting(application)));
            return result == accepted;
        });
    });
}

void FriendApplyMod::dealWithApply(const Value& applyId, int result, bool fromChat, Reply done, Callback<> stale) {
    const auto agreed = [=, this](const Value& reply) {
        // What counts is the result that the server recorded, not the one that was asked for.
        const Value outcome = reply["ApplyRecord"]["ApplyResult"];
        setApplyListData(applyId, outcome);
        if (outcome == accepted) welcome(reply, fromChat, done);
        else done(reply);
    };
    send(15234, {{"ApplyId", applyId}, {"ApplyResult", result}}, agreed, [=, this](const Value& reply) {
        constexpr int answeredElsewhere = -1;
        // After any other failure neither `done` nor `stale` runs.
        if (reply["Stat"] != answeredElsewhere) return;
        setApplyListData(applyId, reply["ApplyRecord"]["ApplyResult"]);
        stale();
    });
}

void FriendApplyMod::welcome(const Value& reply, bool fromChat, const Reply& done) {
    // The friend is added before `done` and the events, so whoever reads the friends then finds
    // the new one.
    friendlyCountryMod().addFriend(reply, FriendlyCountryMod::Place::first);
    done(reply);
    eventManager().dispatchEvent("update_friendly_country_list", {{"sortType", CROSS_FRIENDLY::SORT_TYPE::NONE}});
    if (!fromChat) return;
    chatFriendMod().setFriendInfo({{"RoleInfoDict", {{reply["AddFriendId"].text(), reply["AddRoleInfo"]}}}}, true);
    eventManager().dispatchEvent("friend_chat_add_new_friend");
}

bool FriendApplyMod::judgeIfHaveNoDealFriendApply() const {
    // The list itself is the best source once it exists. Before that a stored `ApplyRedDot` wins,
    // even one that says no, and the login data is the last resort.
    if (applications()) return filter(applications(), isWaiting).size() != 0;
    const Value told = store()["ApplyRedDot"];
    return bool(told.isNone() ? dataMod().getRoleData("LoginDataOfFriendSys")["ApplyRedDot"] : told);
}

FriendApplyMod::Rows FriendApplyMod::applyList() const {
    constexpr int top = 60, dayGap = 20, rowHeight = 108;
    Rows rows{tableOr(applications()), Value::table(), {}};
    // False sorts before true, so waiting ones lead; the negated time puts the latest first within
    // each group.
    sortBy(
        rows.applications, [](const Value& one) { return std::pair(!isWaiting(one), -dateToSec(one["ApplyTime"])); });
    Value before;
    int offset = top;
    for (const Value& application : rows.applications.items()) {
        // Compared with the row above only, so a day may open once among the waiting and again
        // among the answered. Two rows of one day and a third of another lie at 80, 188 and 316:
        // 60 + 20, then + 108, then + 108 + 20.
        if (!isTheSameDay(before, application["ApplyTime"])) {
            rows.opensDay.set(application["ApplyId"].text(), 1);
            offset += dayGap;
        }
        rows.offsets.push_back(offset);
        offset += rowHeight;
        before = application["ApplyTime"];
    }
    return rows;
}
