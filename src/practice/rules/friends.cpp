// Two friends who have come to visit, and other rulers who would like to be friends.
#include "enum/ITEMTYPE.h"
#include "modules/social/friendlyCountry/FriendSeatMod.h"
#include "modules/social/friendlyCountry/roleInfo.h"
#include "practice/PracticeRule.h"
#include "practice/Till.h"
#include "practice/mail.h"
#include "practice/others.h"
#include "practice/phrased.h"
#include "practice/records.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
using friendlyCountry::roleInfo::nickName;

constexpr int ordinary = 1, holiday = 4;    // visits; one for a holiday is opened by itself

// Value works as a handle here: a set on the Value these helpers return reaches the stored state,
// which is why the rules can write through temporaries. Where something must stay apart from the
// state, copy() is called.
Value stateOf(const Court& court) { return court.state("Friends"); }
Value loginOf(const Court& court) { return court.block("LoginDataOfFriendSys"); }
Value friendsOf(const Court& court) { return loginOf(court).make("FriendDict"); }
Value visitedToday(const Court& court) { return loginOf(court).make("HaveVisit"); }

// Shared by single visits, visits to all and gifts. Friend and item are both looked up before
// court.take, so a refusal costs the player nothing. Callers tell a refusal by its "Stat", which
// the reply of a success does not have.
Value present(
    const Court& court, const Value& friendId, int itemType, const char* table, const Value& itemId, int count) {
    const Value record = friendsOf(court)[friendId], row = findRecord(court.tables()[table], {{"ItemId", itemId}});
    if (!record || !row) return Court::refusal("This cannot be given to that ruler.");
    const auto left = court.take(itemType, itemId, count);
    // Tests whether the taking worked, not how many remain: giving away the last piece leaves 0
    // and still counts as a success.
    if (!left) return Court::refusal("You don't have that present.");
    // The reply holds the new total of intimacy, not the gain. With an Intimacy of 5 in the row
    // and a count of 3, a friend at 40 goes to 55.
    return {{"FriendId", friendId}, {"IntimacyNum", record.add("IntimacyNum", row["Intimacy"].integer() * count)},
        {"ItemLeft", Value::list({{{"ItemType", itemType}, {"ItemId", itemId}, {"Count", *left}}})}};
}

bool isSunday() {
    // The first of January 1970 was a Thursday, so the first Sunday began three full days later.
    constexpr std::int64_t firstSunday = 3 * oneDay;    // of 1970
    // Counted from that Sunday, the first day of each seven is a Sunday. Day 10 gives (10 - 3) % 7
    // = 0, which is one; day 11 gives 1, which is not.
    return (Court::now() - firstSunday) % (7 * oneDay) < oneDay;
}

// All friends come once a day, each with a present for the player's own visits; on Sundays the first of them for a holiday.
// Gives those who have just come.
Value receiveVisits(const Court& court) {
    const Value state = stateOf(court), visits = state["FriendVisitList"], come = Value::table();
    // An empty list tells the caller that nobody has come just now. The deed and the page both
    // call this, and whichever is first brings the visits.
    if (state["HaveCome"]) return come;
    state.set("HaveCome", true);
    for (const auto& [id, friendly] : friendsOf(court).fields()) {
        // The number is taken from the length of the list, so the first visit is "v1". It stays
        // unique only as long as visits are never removed from FriendVisitList; visitsOfFriends
        // filters instead of deleting.
        const Value visit{{"VisitId", "v" + std::to_string(visits.length() + 1)}, {"RoleGuid", id.text()},
            {"VisitTime", secToDate(Court::now())}, {"Status", 0},
            {"CfgId", isSunday() && come.size() == 0 ? holiday : ordinary}};
        // Both lists get the same visit. The growing size of come is also what limits the holiday
        // present to the first friend in the loop.
        visits.push(visit);
        come.push(visit);
    }
    return come;
}

const PracticeDeed comeToVisit("friendVisits", 10, [](const Court& court) {
    constexpr int visited = 1204;
    // If the page was opened before this deed ran, the list is empty and nothing is pushed, as the
    // page has shown those visits already.
    for (const Value& visit : receiveVisits(court).items()) {
        const Value news = Value::record({});
        // The news is keyed by the player's own RoleGuid. It carries a copy, since collect later
        // changes the Status of the stored visit.
        news.set(court.block("TbRole")["RoleGuid"].text(), {{"VisitRecord", visit.copy()}});
        court.push(visited, news);
    }
});

Value visitsOfFriends(const Court& court) {
    // Must come before the filter, or the first look of the day would miss today's visits.
    receiveVisits(court);
    // Visits of a ruler who was cut off stay in the state but are neither shown nor collected.
    // They appear again if he becomes a friend once more.
    return filter(stateOf(court)["FriendVisitList"],
        [&](const Value& visit) { return bool(friendsOf(court)[visit["RoleGuid"].text()]); });
}

const PracticeRule enter(15231, [](Court& court, const Value&) {
    const Value reply = picked(stateOf(court), {"RoleInfoDict"});
    reply.set("FriendVisitList", visitsOfFriends(court));
    reply.merge(picked(loginOf(court), {"FriendDict", "ApplyRedDot", "HaveVisit"}));
    return reply;
});

const PracticeRule applications(15233, [](Court& court, const Value& fields) -> Value {
    return {{"ApplyList", practiceRecords::page(stateOf(court)["ApplyList"], fields["Page"], fields["PageSize"])}};
});

// Takes an application off the list, and gives it.
Value takeApplication(const Court& court, std::initializer_list<Value::FieldInit> which) {
    // If nothing matches, the result is empty. decide relies on that to notice an application that
    // is gone, and befriend ignores it.
    const Value waiting = stateOf(court)["ApplyList"], application = waiting.remove(positionOf(waiting, which));
    // The red dot stays lit while at least one other application waits.
    loginOf(court).set("ApplyRedDot", waiting.size() != 0);
    return application;
}

// What is told of a new friend. He may have applied, too.
Value befriend(const Court& court, const Value& id) {
    // Without this, a ruler whom the player asked himself would be a friend and still stand in the
    // list of applications. When decide calls, the application is off the list already.
    takeApplication(court, {{"RoleGuid", id.text()}});
    const Value record{
        {"FriendId", id}, {"InfoId", "f" + id.text()}, {"IntimacyNum", 0}, {"BuildTime", secToDate(Court::now())}};
    friendsOf(court).set(id.text(), record);
    return {{"AddFriendId", id}, {"AddFriendDict", record}, {"AddRoleInfo", stateOf(court)["RoleInfoDict"][id]}};
}

const PracticeRule search(15206, [](Court& court, const Value& fields) -> Value {
    // Stops at the first ruler whose ID or exact nickname fits, so the reply never holds more than
    // one.
    for (const auto& [id, info] : stateOf(court)["RoleInfoDict"].fields())
        if (isSameId(id, fields["RoleId"]) || info[nickName] == fields["RoleId"]) {
            const Value found = Value::record({});
            found.set(id, info);
            return {{"RoleInfoDict", found}};
        }
    return Court::refusal("No ruler has this name or ID.");
});

// Whoever was refused may ask again later.
const PracticeDeed askForFriendship("friendApplication", 12, [](const Court& court) {
    constexpr int application = 1201;
    const Value state = stateOf(court), callers = state["Callers"], waiting = state["ApplyList"];
    // Each waiting application holds a seat, so that the player could accept them all. With a
    // maximum of 20, 18 friends and 2 applications keep further callers away.
    const bool hasSeat = friendsOf(court).size() + waiting.size() < FriendSeatMod::getFriendMax();
    if (!hasSeat || court.block("TbRole")["IsAcceptApply"] == 0) return;
    // Whoever is taken from Callers and turns out to be a friend or to be waiting already is
    // passed over for good. The loop ends when someone fits or nobody is left.
    Value id = practiceOthers::next(callers);
    while (id && (friendsOf(court)[id] || findRecord(waiting, {{"RoleGuid", id}}))) id = practiceOthers::next(callers);
    if (!id) return;
    // Numbered by a counter of its own, not by the length of the list: applications leave the
    // list, and a length would give the same ApplyId twice.
    const Value record{{"ApplyId", "call" + state.add("Calls", 1).text()}, {"RoleGuid", id},
        {"ApplyTime", secToDate(Court::now())}, {"ApplyResult", 0}};
    waiting.push(record);
    loginOf(court).set("ApplyRedDot", true);
    court.push(application, {{"ApplyRecord", record}, {"RoleInfoDict", {{id, state["RoleInfoDict"][id]}}}});
});

// Counts friends only, unlike the deed above, since a waiting application must not block its own
// acceptance.
bool hasSeat(const Court& court) { return std::int64_t(friendsOf(court).size()) < FriendSeatMod::getFriendMax(); }
Value allTaken() { return Court::refusal("All your seats for friends are taken."); }

// Whoever is asked agrees after a moment.
const PracticeRule apply(15232, [](Court& court, const Value& fields) -> Value {
    constexpr int newFriend = 1202, momentToAgree = 2000;
    const Value id = fields["FriendId"];
    if (!stateOf(court)["RoleInfoDict"][id]) return Court::refusal("No ruler has this name or ID.");
    if (friendsOf(court)[id]) return Court::refusal("You are friends already.");
    if (!hasSeat(court)) return allTaken();
    // The friendship is stored at once, as befriend runs before the push; only the news of it is
    // delayed. A second request in the meantime is therefore refused as a friendship that exists
    // already.
    court.push(newFriend, befriend(court, id), momentToAgree);
    return Value::table();
});

const PracticeRule decide(15234, [](Court& court, const Value& fields) -> Value {
    constexpr int answeredElsewhere = -1, accepted = 1;
    const bool isWaiting = bool(findRecord(stateOf(court)["ApplyList"], {{"ApplyId", fields["ApplyId"]}}));
    // Checked before the application is taken off, so that it still waits when a seat becomes
    // free.
    if (isWaiting && fields["ApplyResult"] == accepted && !hasSeat(court)) return allTaken();
    const Value application = takeApplication(court, {{"ApplyId", fields["ApplyId"]}}), id = application["RoleGuid"];
    if (!application)    // of somebody who is a friend by now
        return {{"Stat", answeredElsewhere}, {"Info", "This application was answered already."},
            {"ApplyRecord", {{"ApplyResult", accepted}}}};
    application.set("ApplyResult", fields["ApplyResult"]);
    if (fields["ApplyResult"] != accepted) {
        // Puts the refused ruler back among the Callers, from whom askForFriendship picks.
        stateOf(court)["Callers"].push(id);
        return {{"ApplyRecord", application}};
    }
    const Value reply = befriend(court, id);
    reply.set("ApplyRecord", application);
    return reply;
});

const PracticeRule cutOff(15235, [](Court& court, const Value& fields) -> Value {
    // The empty value makes each look-up of this friend fail, which is how visits, presents and
    // new requests tell that he is no friend.
    friendsOf(court).set(fields["FriendId"].text(), {});
    return {{"RemoveFriendId", fields["FriendId"]}};
});

const PracticeRule favour(15249, [](Court& court, const Value& fields) {
    // For a ruler who is no friend the change goes to a spare table and is not kept.
    const Value record = tableOr(friendsOf(court)[fields["FriendId"]]);
    // Switches the mark: 0 becomes 1, and 1 becomes 0.
    record.set("IsAttention", 1 - record["IsAttention"].integer());
    return picked(record, {"IsAttention"});
});

const PracticeRule visit(15237, [](Court& court, const Value& fields) {
    const Value id = fields["FriendId"], visited = visitedToday(court);
    if (containsId(visited, id)) return Court::refusal("You have paid this visit today.");
    const Value reply = present(court, id, ITEMTYPE::FRIENDLY_COUNTRY_ITEM, "TcItemVisit", fields["ItemId"], 1);
    // Only a present that was really given uses up the day's visit; after a refusal the player may
    // try again.
    if (!reply["Stat"]) visited.push(id);
    return reply;
});

// As many as there are presents for.
const PracticeRule visitAll(15245, [](Court& court, const Value& fields) -> Value {
    const Value visited = visitedToday(court), itemId = fields["CfgId"];
    // Gathered before the loop, which adds to visited as it goes.
    const Value owed =
        filter(friendsOf(court), [&](const Value& friendly) { return !containsId(visited, friendly["FriendId"]); });
    if (court.count(ITEMTYPE::FRIENDLY_COUNTRY_ITEM, itemId) < 1) return Court::refusal("You have no such present.");
    const Value intimacies = Value::table();
    Value reply;
    for (const Value& friendly : owed.items()) {
        // With five friends owed a visit and three presents, three are visited and the other two
        // stay open for later.
        if (court.count(ITEMTYPE::FRIENDLY_COUNTRY_ITEM, itemId) < 1) break;
        reply = present(court, friendly["FriendId"], ITEMTYPE::FRIENDLY_COUNTRY_ITEM, "TcItemVisit", itemId, 1);
        intimacies.set(friendly["FriendId"].text(), picked(reply, {"IntimacyNum"}));
        visited.push(friendly["FriendId"]);
    }
    // Each present reports what is left after it, so the ItemLeft of the last one holds for all of
    // them.
    return {{"FriendIntimacyDict", intimacies}, {"ItemLeft", reply["ItemLeft"]}};
});

// Whoever is given something returns a peony, once a day.
void returnGift(const Court& court, const Value& friendId) {
    constexpr int special = 1206, momentToThink = 4000, peony = 1;
    const Value state = stateOf(court), thankful = state["ThankedToday"],
                name = state["RoleInfoDict"][friendId][nickName];
    if (containsId(thankful, friendId)) return;
    // Noted before anything is sent, so further gifts to the same friend bring no second flower.
    thankful.push(friendId);
    practiceMail::send(court, "A Gift from a Friend",
        phrased("{name} thanks you for your gift, and returns it with a flower.", {{"{name}", name}}),
        Value::list({Value::list({ITEMTYPE::FRIENDLY_SHOP_GIFT, peony, 1})}));
    court.push(special, {{"NickName", name}, {"CfgId", peony}, {"Count", 1}}, momentToThink);
}

const PracticeRule give(15248, [](Court& court, const Value& fields) {
    // The count is bounded because it multiplies the intimacy and is taken from the stock; zero or
    // a negative number must not get that far.
    const Value reply = present(court, fields["FriendId"], ITEMTYPE::FRIENDLY_SHOP_GIFT, "TcItemFriendGift",
        fields["CfgId"], fields["Count"].within(1, 9999));
    if (reply["Stat"]) return reply;
    stateOf(court)
        .make("GiftsSent")
        .push({{"VisitId", "gift"}, {"FriendId", fields["FriendId"]}, {"IsFriendGift", 1},
            {"RoleGuid", court.block("TbRole")["RoleGuid"]}, {"VisitTime", secToDate(Court::now())}});
    returnGift(court, fields["FriendId"]);
    return reply;
});

const PracticeRule details(15240, [](Court& court, const Value& fields) -> Value {
    const Value id = fields["FriendId"], own = filtered(stateOf(court)["GiftsSent"], {{"FriendId", id}});
    // HaveVisit keeps only the IDs, not the times, so the entry for today's visit is made up here
    // with the present time. It goes into the filtered list, not into GiftsSent.
    if (containsId(visitedToday(court), id))
        own.push({{"VisitId", "own"}, {"RoleGuid", court.block("TbRole")["RoleGuid"]},
            {"VisitTime", secToDate(Court::now())}});
    const Value name = stateOf(court)["RoleInfoDict"][id][nickName];
    return {{"Comprehensive", court.state("People")[name]["Comprehensive"]}, {"VisitFriendList", own},
        {"FriendVisitList", filtered(stateOf(court)["FriendVisitList"], {{"RoleGuid", id}})}};
});

const PracticeRule collect(15208, [](Court& court, const Value& fields) -> Value {
    const Value visits = visitsOfFriends(court);
    Value awards;
    for (const Value& waiting : filtered(visits, {{"Status", 0}}).items()) {
        // With IsOneKey all waiting visits are opened except those for a holiday, which need a
        // request with their own VisitId. Without it only the named visit is opened.
        if (fields["IsOneKey"] ? waiting["CfgId"] == holiday : waiting["VisitId"] != fields["VisitId"]) continue;
        // Marks the stored visit itself, so a repeated request finds it no longer waiting and is
        // refused.
        waiting.set("Status", 1);
        awards = joined({awards, court.give(stateOf(court)["VisitAward"])});
    }
    return awards ? Value{{"Award", awards}} : Court::refusal("No gift is waiting.");
});

const PracticeSale cashGift("32", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    // Only the first ID counts. If there is none, or no record of that product, the reply stays as
    // it was.
    const Value record = ids.empty() ? Value() : findRecord(loginOf(court)["Bought"], {{"ProductId", ids[0]}});
    if (!record) return;
    record.add("BuyNum", 1);
    reply.set("FriendCashGift", {{"ProductRecord", record.copy()}});
});
}
