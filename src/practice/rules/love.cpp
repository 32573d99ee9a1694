// Two rulers who look for company. Either accepts a proposal, and a divorce, after a moment, and proposes in turn to a
// player who is single.
#include "enum/loveCfg.h"
#include "practice/PracticeRule.h"
#include "practice/couplePalace.h"
#include "practice/others.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace loveCfg::APPLY_TYPE;
using namespace loveCfg::COUPLE_STATUS;

namespace {
// The first carries the record of an application, the second that of a couple.
constexpr int applicationPush = 2202, couplePush = 2204;
constexpr double answerDelay = 1500;    // ms
constexpr int accepted = 1;             // the answer to who asks for a divorce

Value people(const Court& court) { return court.state("Love")["People"]; }
Value personOf(const Court& court, const Value& roleId) { return findById(people(court), "RoleGuid", roleId); }
// Proposals of both directions share this list. Those with IsReceived came to the player; those
// without it are his own.
Value applications(const Court& court) { return court.state("Love")["Applications"]; }
// Keyed by the friend's role id. Each value holds the id of the private talk, the friend's server
// and a time of reading.
Value friends(const Court& court) {
    return court.block("CrossCouple")["LoginDataOfSecretFriendSys"]["SecretFriendDict"];
}
Value now() { return secToDate(Court::now()); }

// With places from the eighth on.
Value entryOf(const Court& court, const Value& id, const Value& roleId, std::initializer_list<Value> rest = {}) {
    // The first seven places are the same for every list. Whatever `rest` holds follows from the
    // eighth on, and its meaning depends on the caller: listApplications puts the status eighth,
    // while listCandidates puts a 0 there and the status ninth.
    const Value person = personOf(court, roleId);
    const Value entry =
        Value::list({id, roleId.text(), person["ServerId"], person["NickName"], person["SmallHeadId"], 0, 0});
    for (const Value& place : rest) entry.push(place);
    return entry;
}

Value recordOf(const Value& application) { return picked(application, {"ApplyId", "ApplyStatus", "WeddingStartTime"}); }

// Withdrawing, refusing and accepting differ only in the status they write, so each is an instance
// of this template.
template <loveCfg::APPLY_TYPE::Type status> Value decide(Court& court, const Value& fields) {
    const Value application = findById(applications(court), "ApplyId", fields["ApplyId"]);
    if (!application) return Court::refusal("There is no such proposal.");
    application.merge({{"ApplyStatus", status}, {"WeddingStartTime", now()}});
    // Searched after the status has been written, so the proposal just decided no longer counts.
    // The red dot stays on only while another received proposal is still open.
    const Value open = findRecord(applications(court), {{"IsReceived", true}, {"ApplyStatus", APPLYING}});
    court.block("CrossCouple").make("RedDotData").set("HasNoHandleApplyRed", bool(open));
    return {{"ApplyRecord", recordOf(application)}};
}

// Gives the person only when the proposal has reached CEREMONY, and otherwise an empty value,
// which enterCeremony and wed both turn into a refusal.
Value betrothed(const Court& court, const Value& fields) {
    const Value application = findById(applications(court), "ApplyId", fields["ApplyId"]);
    return application["ApplyStatus"] == CEREMONY ? personOf(court, application["RoleGuid"]) : Value();
}

const PracticeRule browse(22001, [](Court& court, const Value& fields) -> Value {
    constexpr int eitherSex = 2;
    const Value ids = Value::table(), sex = fields["LimitSex"], sought = fields["OnlyServiceId"];
    for (const auto& [roleId, talk] : friends(court).fields()) ids.push(roleId.text());
    Value demands = people(court);
    // A request without LimitSex counts as either sex, so nothing is filtered out.
    if (sex.integer(eitherSex) != eitherSex) demands = filtered(demands, {{"Sex", sex}});
    // Here 0 means that any habit will do.
    if (const Value habit = fields["LimitOnlineFrequency"]; habit.integer() != 0)
        demands = filtered(demands, {{"OnlineFrequency", habit}});
    if (sought) demands = filtered(demands, {{"RoleGuid", sought.text()}});
    // All matches go out with page 1, and other pages get no list.
    return {{"DemandList", fields["page"] == 1 ? demands : Value()}, {"SecretFriendIdList", ids}};
});

// A first notice spells its wishes in another way than the record that is kept of it.
Value noticeOf(const Value& fields) {
    const Value notice = picked(fields,
        {"Title", "Sex", "Birthday", "Zodiac", "Horoscope", "OnlineFrequency", "PurposeSex", "PurposeOnlineFrequency"});
    // The first notice sends PurPoseSex and PurPoseOnlineFrequency. They are stored as PurposeSex
    // and PurposeOnlineFrequency, over what was picked under those names.
    for (const std::string wish : {"Sex", "OnlineFrequency"})
        if (const Value wished = fields["PurPose" + wish]) notice.set("Purpose" + wish, wished);
    // The labels arrive as text and are kept as a parsed value.
    notice.set("PersonalLabelIdList", Value::parse(fields["PersonalLabelIdList"].text()));
    return notice;
}

const PracticeRule publish(22002, [](Court& court, const Value& fields) -> Value {
    // Replaces the whole notice, whereas `revise` merges into the one that is there.
    court.block("Love").set("Demand", noticeOf(fields));
    court.block("CrossCouple").make("RedDotData").set("NoSubmitDemandRed", false);
    return {{"DemandInfoList", court.block("Love")["Demand"]}};
});

const PracticeRule revise(22004, [](Court& court, const Value& fields) -> Value {
    court.block("Love").make("Demand").merge(noticeOf(fields));
    return {{"DemandInfoList", court.block("Love")["Demand"]}};
});

const PracticeRule befriend(22006, [](Court& court, const Value& fields) -> Value {
    // The talk's id is made from the role id, so role 17 gets "w17". Befriending somebody again
    // writes the same entry anew instead of adding a second.
    const Value person = personOf(court, fields["FriendRoleGuid"]), id = person["RoleGuid"], talk = "w" + id.text();
    if (!person) return Court::refusal("Nobody of that name is looking for company.");
    friends(court).set(id, {{"PrivateId", talk}, {"FriendSrvId", person["ServerId"]}, {"ReadTimeStamp", 0}});
    return {{"SecretFriendInfo", entryOf(court, talk, id)}};
});

const PracticeRule part(22007, [](Court& court, const Value& fields) {
    // Friends are keyed by role id but the request names the talk, so the values are searched. An
    // unknown id removes nothing and gets the same empty reply.
    friends(court).removeIf([&](const Value& talk) { return talk["PrivateId"] == fields["PrivateId"]; });
    return Value::table();
});

const PracticeRule listFriends(22008, [](Court& court, const Value&) {
    const Value reply = picked(court.block("Love")["Role"], {"SecretSettingStatus"});
    // The list is made inside the loop, so the reply has no SecretFriendInfoList when there are no
    // friends.
    for (const auto& [roleId, talk] : friends(court).fields())
        reply.make("SecretFriendInfoList").push(entryOf(court, talk["PrivateId"], roleId));
    return reply;
});

// Friends, and whoever else the player is about to marry
const PracticeRule listCandidates(22010, [](Court& court, const Value&) {
    const Value reply = Value::table(), ids = Value::table();
    for (const auto& [roleId, talk] : friends(court).fields()) ids.push(roleId.text());
    for (const Value& one : filtered(applications(court), {{"ApplyStatus", CEREMONY}}).items())
        if (!containsId(ids, one["RoleGuid"])) ids.push(one["RoleGuid"].text());
    for (const Value& roleId : ids.items()) {
        // Found whatever its status, as the list also shows friends whose proposal was refused or
        // has expired.
        const Value last = findById(applications(court), "RoleGuid", roleId);
        reply.make("FriendInfoList")
            .push(entryOf(court, last["ApplyId"].text(), roleId,
                {0, last["ApplyStatus"].integer(), last["WeddingStartTime"].text()}));
    }
    return reply;
});

const PracticeRule propose(22011, [](Court& court, const Value& fields) -> Value {
    // The id comes from the role id, and proposeToPlayer builds it the same way. There is thus one
    // application for each person, and a new one in either direction replaces the last.
    const Value roleId = fields["FriendRoleGuid"], id = "a" + roleId.text();
    if (!friends(court)[roleId]) return Court::refusal("You may only propose to a friend.");
    // The proposal is stored as accepted at once, though the reply still says APPLYING. The push,
    // 1500 ms later, is what tells the player of the acceptance. Within this rule the name hides
    // the constant `accepted`.
    const Value accepted{{"ApplyId", id}, {"RoleGuid", roleId}, {"ApplyStatus", CEREMONY}, {"WeddingStartTime", now()}};
    putRecord(applications(court), "ApplyId", accepted);
    court.push(applicationPush, recordOf(accepted), answerDelay);
    return {{"ApplyRecord", {{"ApplyId", id}, {"ApplyStatus", APPLYING}}}};
});

const PracticeRule withdraw(22012, decide<HAS_EXPIRED>), refuse(22014, decide<REGECTED>),
    accept(22015, decide<CEREMONY>);

const PracticeRule listApplications(22013, [](Court& court, const Value&) {
    const Value reply = Value::table();
    // Proposals made by `propose` have no IsReceived and so go to the sent list.
    for (const Value& one : applications(court).items())
        reply.make(one["IsReceived"] ? "ReceiveApplyInfoList" : "SendApplyInfoList")
            .push(
                entryOf(court, one["ApplyId"], one["RoleGuid"], {one["ApplyStatus"], one["WeddingStartTime"].text()}));
    return reply;
});

const PracticeDeed proposeToPlayer("loveProposal", 30, [](const Court& court) {
    // Nothing happens while the player is married or divorcing, or while any application is open
    // or awaits its wedding. A player whose divorce is complete counts as single again.
    const Value love = court.block("CrossCouple"), status = love["CoupleRecord"]["CoupleStatus"], all = people(court);
    const bool isTaken = status == NORMAL || status == DIVORCING;
    if (isTaken || findRecord(applications(court), {{"ApplyStatus", APPLYING}}) ||
        findRecord(applications(court), {{"ApplyStatus", CEREMONY}}))
        return;
    // Suitors take turns. The counter is raised first and lists start at 1, so with three people
    // the first proposal comes from 1 % 3 + 1 = 2, the next from the third and then from the
    // first.
    const Value suitor = all[court.state("Love").add("Proposals", 1).integer() % all.size() + 1]["RoleGuid"];
    const Value proposal{
        {"ApplyId", "a" + suitor.text()}, {"RoleGuid", suitor}, {"ApplyStatus", APPLYING}, {"IsReceived", true}};
    putRecord(applications(court), "ApplyId", proposal);
    // decide turns this dot off again once no received proposal is open.
    love.make("RedDotData").set("HasNoHandleApplyRed", true);
    court.push(applicationPush, recordOf(proposal));
});

const PracticeRule enterCeremony(22028, [](Court& court, const Value& fields) -> Value {
    const Value partner = betrothed(court, fields);
    if (!partner) return Court::refusal("No wedding is due.");
    // Only shows the two and changes nothing. The partner has agreed already, while the player's
    // own consent comes with `wed`.
    return {{"RoleInfoDict", picked(court.block("TbRole"), {"RoleGuid", "NickName", "SmallHeadId"})},
        {"ReceiveRoleInfoDict", partner}, {"RoleWeddingIsAgree", 0}, {"ReceiveRoleWeddingIsAgree", 1}};
});

const PracticeRule wed(22016, [](Court& court, const Value& fields) -> Value {
    const Value partner = betrothed(court, fields), id = partner["RoleGuid"];
    if (!partner) return Court::refusal("No wedding is due.");
    // The places are name, server, head, 0 and the time of the wedding; the order matters, since
    // the list has no field names.
    const Value info = Value::list({partner["NickName"], partner["ServerId"], partner["SmallHeadId"], 0, now()});
    const Value couple{{"CoupleId", "c" + id.text()}, {"RoleGuid", court.block("TbRole")["RoleGuid"]},
        {"ReceiveRoleGuid", id}, {"CoupleStatus", NORMAL}, {"MarryTime", now()}, {"IntimacyNum", 120}, {"FeastId", ""},
        {"CoupleInfo", {{id, info}}}};
    const Value palaceId = court.block("Love")["Palace"]["PalaceId"];
    // Merged rather than replaced, because friends and red dots live in the same block.
    court.block("CrossCouple").merge({{"CoupleRecord", couple}, {"PalaceId", palaceId}});
    couplePalace::moveIn(court, id);
    // What is left of an earlier marriage must not show up in the new one.
    for (const char* ofOthers : {"Feast", "Reserved", "CalledOff"}) court.block("Love").remove(ofOthers);
    court.block("Love").set("Together", {{"1", 1}});    // days, by the kind of task
    // With the list empty, betrothed finds nothing, so a repeated request is refused and other
    // betrothals end too.
    applications(court).clear();
    return {{"RoleWeddingIsAgree", 1}, {"ReceiveRoleWeddingIsAgree", 1}, {"CoupleRecord", couple},
        {"NewPalaceId", palaceId}};
});

const PracticeRule claimTask(22031, [](Court& court, const Value& fields) -> Value {
    const Value step = findRecord(court.tables()["TcCrossCoupleTask"], {{"Id", fields["Index"]}});
    const Value claimed = court.block("Love").make("Claimed"), couple = court.block("CrossCouple")["CoupleRecord"];
    // Progress is read from the reply to 22030, by the text of the step's TaskType, so a claim is
    // judged by the same numbers that the reply shows.
    const Value progress = court.fixedReply(22030)["CommonProgress"][step["TaskType"].text()];
    const bool isCouple = couple["CoupleStatus"] == NORMAL || couple["CoupleStatus"] == DIVORCING;
    // A couple that is divorcing may still claim. With a Count of 7, a progress of 6 is refused
    // and 7 is enough.
    if (!isCouple || !step || progress.integer() < step["Count"].integer() || containsId(claimed, step["Id"]))
        return Court::refusal("There is nothing to claim.");
    // Noted before the award is given, so that each step pays once.
    claimed.push(step["Id"]);
    return {{"AwardList", court.give(step["AwardList"])}};
});

const PracticeRule divorce(22017, [](Court& court, const Value&) -> Value {
    const Value item = court.state("Love")["DivorceItem"];
    const Value couple = court.block("CrossCouple")["CoupleRecord"];
    if (couple["CoupleStatus"] != NORMAL) return Court::refusal("You are not married.");
    // Taken only after the marriage is confirmed, so that a refusal costs no item. `left` is what
    // remains of it, which the reply reports.
    const auto left = court.take(item[1], item[2], 1);
    if (!left) return Court::refusal("You have no letter of parting.");
    couple.merge({{"CoupleStatus", DIVORCING}, {"ApplyDivorceRid", couple["RoleGuid"]}, {"ApplyDivorceTime", now()}});
    // The copy keeps the state of asking for the reply. The next merge changes the stored record
    // to DIVORCED at once, and without the copy the reply would say so before the push brings the
    // answer.
    const Value asked = couple.copy();
    couple.merge({{"CoupleStatus", DIVORCED}, {"ReceiveDivorceRoleIsAccept", accepted}});
    couplePalace::moveOut(court, couple["ReceiveRoleGuid"]);
    court.push(couplePush, {{"CoupleRecord", couple}}, answerDelay);
    return {{"CoupleRecord", asked}, {"RemainItemList", Value::list({Value::list({item[1], item[2], *left})})}};
});

const PracticeRule answerDivorce(22018, [](Court& court, const Value& fields) -> Value {
    const Value couple = court.block("CrossCouple")["CoupleRecord"], answer = fields["Result"];
    if (couple["CoupleStatus"] != DIVORCING) return Court::refusal("Nobody has asked you for a divorce.");
    // Any answer other than 1 sets the couple back to NORMAL, and then the partner does not move
    // out.
    couple.merge({{"CoupleStatus", answer == accepted ? DIVORCED : NORMAL}, {"ReceiveDivorceRoleIsAccept", answer}});
    if (answer == accepted) couplePalace::moveOut(court, couple["ReceiveRoleGuid"]);
    return {{"CoupleRecord", couple}};
});
}
