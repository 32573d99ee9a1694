// Heirs marry into the houses of players on their own server, or on all servers. Whom the player announces or proposes
// finds a mate after a while.
#include "enum/ITEMTYPE.h"
#include "modules/family/prince/PrinceMarryMod.h"
#include "modules/family/prince/PrinceMod.h"
#include "practice/PracticeRule.h"
#include "practice/heirs.h"
#include "practice/others.h"
#include "practice/records.h"
#include "tools/lists.h"
#include "tools/time.h"

using namespace practiceHeirs;

// Moves heirs between three conditions: free, with an offer out, and married. An heir is free
// while it seeks a mate and has neither SeekTime nor AskSeekTime; announcing or proposing sets one
// of these through engage, which also takes the wedding gift. The deed answerOffer later marries
// such an heir to a mate from a house, marry does so at once with a mate from a house or a suitor,
// and withdraw makes the heir free again. Houses, suitors and counters live in the court's state,
// with a separate house and suitor list for each market.
bool practiceHeirs::isFree(const Value& heir) {
    return heir["Stage"] == PrinceMod::seekingMate && !heir["SeekTime"] && !heir["AskSeekTime"];
}

Value practiceHeirs::freeHeirs(const Court& court) { return filter(heirsOf(court), isFree); }

namespace {
// The values serve as places: market + 1 reads entry 1 for the own server and entry 2 for all
// servers, in both the suitors and the houses. Another order here would swap the lists.
enum Market { ownServer, allServers };

// Both lists of mates have records {Id or, across servers, PrinceId; Name, Sexual, Title, NickName, Attribute}.
Value suitors(const Court& court, Market market) { return court.state("Suitors")[market + 1]; }
Value marriageHouse(const Court& court, Market market) { return court.state("MarriageHouse")[market + 1]; }

// The same ID stands under another key in each market, so a mate must be read and changed with the
// market it came from.
const char* idIn(Market market) { return market == allServers ? "PrinceId" : "Id"; }
Value mateIn(const Value& mates, Market market, const Value& id) { return findRecord(mates, {{idIn(market), id}}); }

void dropMate(const Value& mates, const Value& mate) {
    mates.removeIf([&](const Value& other) { return other == mate; });
}

// Families have many children.
Value siblingOf(const Court& court, const Value& mate, Market market) {
    // The counter is shared by both markets, so two siblings never get the same ID. With number 7
    // and five names, the name is 7 % 5 + 1 = the third and the ID is 1007. The list of names for
    // a sex must not be empty, as its size divides.
    constexpr int firstId = 1000;
    const std::int64_t number = court.state("Marriages").add("Siblings", 1).integer();
    // Sexual 0 takes the first list of names, 1 the second. Title and attributes stay those of the
    // mate, and the copy keeps the new name and ID out of the mate's own record.
    const Value names = court.state("MateNames")[mate["Sexual"].integer() + 1], sibling = mate.copy();
    sibling.merge({{"Name", names[number % names.size() + 1]}, {idIn(market), firstId + number}});
    return sibling;
}

// A younger one takes the place of whoever marries from the house, so it is never empty.
void leaveHouse(const Court& court, const Value& mate, Market market) {
    const Value house = marriageHouse(court, market);
    // The sibling has the sex of the one who leaves, so the house keeps as many mates of each sex
    // as before.
    house.push(siblingOf(court, mate, market));
    dropMate(house, mate);
}

const PracticeDeed askForHeir("heirsSuitor", 20, [](const Court& court) {
    constexpr int most = 4, acrossServers = 3;    // how many wait; every third
    // Counts 1 and 2 go to the own server, 3 to all servers, and so on. The count rises before the
    // checks below, so a full list in one market doesn't keep suitors from the other.
    const Market market = court.state("Marriages").add("Suitors", 1).integer() % acrossServers ? ownServer : allServers;
    const Value house = marriageHouse(court, market), mates = suitors(court, market);
    if (mates.size() >= most || freeHeirs(court).size() == 0) return;
    const Value sibling = practiceOthers::next(house);
    house.push(sibling);
    // The suitor is a sibling with an ID of its own. A marriage with a suitor therefore leaves the
    // house as it was.
    mates.push(siblingOf(court, sibling, market));
});

const PracticeDeed answerOffer("heirsMate", 10, [](const Court& court) {
    constexpr int highTitle = 7;
    // Heirs that seek but aren't free have an offer out. Places start at 1, so this is the first
    // of them; one run marries one heir and the rest wait for later runs.
    const Value heir = filter(heirsAt(court, PrinceMod::seekingMate), [](const Value& one) { return !isFree(one); })[1];
    // The title decides where the mate comes from: 6 looks on the own server, 7 on all servers.
    const Market market = heir["Title"].integer() < highTitle ? ownServer : allServers;
    const Value fitting =
        filter(marriageHouse(court, market), [&](const Value& mate) { return mate["Sexual"] != heir["Sexual"]; });
    const Value mate = fitting[1];
    if (!heir || !mate) return;
    // A nickname that propose has stored is kept; after a mere announcement there is none, and the
    // mate's own is taken. The new stage alone is enough to make isFree false, so the times can
    // stay.
    heir.merge({{"Stage", PrinceMod::married}, {"MateId", mate[idIn(market)]}, {"MateName", mate["Name"]},
        {"MateNickName", heir["MateNickName"].text(mate["NickName"].text())}, {"MateAttr", mate["Attribute"]}});
    addPower(court, mate["Attribute"]);
    // The client didn't ask for this marriage, so it is kept here until matchmaker hands it over.
    court.state("Marriages")
        .make("Untold")
        .push({{"PrinceId", heir["Id"]}, {"MateId", heir["MateId"]}, {"MateAttr", heir["MateAttr"]}});
    leaveHouse(court, mate, market);
});

// Takes the wedding gift of a free heir, whose record then takes the changes.
Value engage(const Court& court, Market market, const Value& heir, const Value& changes) {
    const int gift = PrinceMarryMod::judgeMarryNeedItemId(heir, market == allServers);
    // The heir is tested before anything is taken, so one that is promised or married costs no
    // gift. A missing gift ends in the same refusal.
    const auto left = isFree(heir) ? court.take(ITEMTYPE::PRINCESEEKMATE, gift, 1) : std::nullopt;
    if (!left) return Court::refusal("This heir cannot be promised now.");
    heir.merge(changes);
    // Picked after the merge, so the reply tells the new stage and times.
    const Value reply = picked(heir, {"Stage", "SeekTime", "AskSeekTime"});
    reply.merge({{"PrinceStage", heir["Stage"]}, {"LeftItemCount", *left}});
    return reply;
}

// Removing the list while answering makes the client hear of each marriage once.
const PracticeRule matchmaker(13701, [](Court& court, const Value&) -> Value {
    return {{"AskSeekNpcShow", int(suitors(court, ownServer).size() > 0)},
        {"CrossAskSeekNpcShow", int(suitors(court, allServers).size() > 0)},
        {"FinishMarryList", court.state("Marriages").remove("Untold")}};
});

// Heirs with an offer out are listed too, not just the free ones. Title 3 gives heirs of title 3,
// or of 3 and above if NeedClassify is 0; title 0 gives all. AllCount is taken before the page is
// cut.
const PracticeRule listUnmarried(13702, [](Court& court, const Value& fields) -> Value {
    constexpr int anySex = 2, anyTitle = 0;
    const std::int64_t title = fields["Title"].integer();
    const bool isCross = fields["NeedClassify"] == 0;    // then from this title on
    const Value heirs = filter(heirsAt(court, PrinceMod::seekingMate), [&](const Value& heir) {
        const std::int64_t own = heir["Title"].integer();
        return (title == anyTitle || own == title || (isCross && own > title)) &&
               (fields["Sex"] == anySex || fields["Sex"] == heir["Sexual"]);
    });
    return {{"NotMerryPrinceList", practiceRecords::page(heirs, fields["Page"], fields["Limit"])},
        {"AllCount", heirs.size()}};
});

const PracticeRule listMarried(13708, [](Court& court, const Value& fields) -> Value {
    return {
        {"MarriedList", practiceRecords::page(heirsAt(court, PrinceMod::married), fields["Page"], fields["Limit"])}};
});

template <Market market> Value announce(Court& court, const Value& fields) {
    return engage(court, market, heirOf(court, fields), {{"SeekTime", secToDate(Court::now())}});
}
const PracticeRule announceHere(13703, announce<ownServer>), announceEverywhere(13720, announce<allServers>);

Value parentOf(const Court& court, const Value& roleId) {
    return findRecord(court.state("Parents"), {{"RoleGuid", roleId}});
}

const PracticeRule search(13711, [](Court& court, const Value& fields) {
    const Value player = parentOf(court, fields["ServiceId"]);
    return player ? player.copy() : Court::refusal("There is no player with this ID.");
});

// The player is named by ServiceId on the own server and by MateRid across servers. The nickname
// stored here is the one answerOffer keeps for the mate.
template <Market market> Value propose(Court& court, const Value& fields) {
    const Value player = parentOf(court, fields[market == allServers ? "MateRid" : "ServiceId"]);
    return engage(court, market, heirOf(court, fields),
        {{"AskSeekTime", secToDate(Court::now())}, {"MateNickName", player["NickName"]}});
}
const PracticeRule proposeHere(13712, propose<ownServer>), proposeEverywhere(13727, propose<allServers>);

template <Market market> Value withdraw(Court& court, const Value& fields) {
    constexpr int tooLate = 100;
    const Value heir = heirOf(court, fields);
    // The offer may have been answered before the client withdraws it. Then nothing is given back
    // and the reply describes the spouse, whose sex is the opposite one: 1 - 0 = 1, 1 - 1 = 0.
    if (heir["Stage"] == PrinceMod::married)
        return {{"Stat", tooLate}, {"SpouseInfo", {{"Id", heir["MateId"]}, {"Sexual", 1 - heir["Sexual"].integer()},
                                                      {"MateAttr", heir["MateAttr"]}}}};
    // Without an open offer no gift was paid, so none may be returned.
    if (heir["Stage"] != PrinceMod::seekingMate || isFree(heir)) return Court::refusal("Nothing was offered.");
    // Clearing both times makes the heir free, so a second withdrawal is refused. A nickname left
    // behind would be given to the next mate by answerOffer.
    for (const char* field : {"SeekTime", "AskSeekTime", "MateNickName"}) heir.set(field, {});
    const int gift = PrinceMarryMod::judgeMarryNeedItemId(heir, market == allServers);
    return {{"PrinceStage", heir["Stage"]},
        {"AwardList", court.give(Value::list({Value::list({ITEMTYPE::PRINCESEEKMATE, gift, 1})}))}};
}
const PracticeRule withdrawHere(13709, withdraw<ownServer>), withdrawEverywhere(13725, withdraw<allServers>);

// Two mates at a time for an heir. Another look at the house shows the next ones.
template <Market market> Value enterHouse(Court& court, const Value& fields) {
    constexpr int shown = 2;
    const Value sex = heirOf(court, fields)["Sexual"], mates = Value::table();
    // Takes the first two of the other sex in the order of the house and changes nothing, so
    // entering again shows the same pair.
    for (const Value& mate : marriageHouse(court, market).items())
        if (mate["Sexual"] != sex && mates.size() < shown) mates.push(mate);
    return {{"MateList", mates}};
}
const PracticeRule enterHere(13704, enterHouse<ownServer>), enterEverywhere(13721, enterHouse<allServers>);

template <Market market> Value refreshHouse(Court& court, const Value& fields) {
    const Value house = marriageHouse(court, market), shown = enterHouse<market>(court, fields)["MateList"];
    // With A, B, C and D to show, A and B go to the end and C and D come next; with just A and B
    // the same two return. Each is dropped before it is pushed, or the drop would take the new
    // entry as well.
    for (const Value& mate : shown.items()) {
        dropMate(house, mate);
        house.push(mate);
    }
    return enterHouse<market>(court, fields);
}
const PracticeRule refreshHere(13705, refreshHouse<ownServer>), refreshEverywhere(13722, refreshHouse<allServers>);

const PracticeRule listSuitorsHere(13707, [](Court& court, const Value&) -> Value {
    return {{"AskSeekList", suitors(court, ownServer)}};
});
const PracticeRule listSuitorsEverywhere(13724, [](Court& court, const Value&) -> Value {
    return {{"CrossAskSeekList", suitors(court, allServers)}};
});

// Makes room for another suitor, as askForHeir stops at four. The empty table is a plain success.
template <Market market> Value decline(Court& court, const Value& fields) {
    const Value mates = suitors(court, market);
    dropMate(mates, mateIn(mates, market, fields["MateId"]));
    return Value::table();
}
const PracticeRule declineHere(13710, decline<ownServer>), declineEverywhere(13726, decline<allServers>);

// Heirs that aren't free are left out, since engage would refuse them.
Value matchesFor(const Court& court, const Value& sexOfMate) {
    return {{"PrinceList", filter(freeHeirs(court), [&](const Value& heir) { return heir["Sexual"] != sexOfMate; })}};
}
const PracticeRule listMatchesHere(13713, [](Court& court, const Value& fields) {
    return matchesFor(court, mateIn(suitors(court, ownServer), ownServer, fields["MateId"])["Sexual"]);
});
// Across servers the client sends the mate's sex itself; on the own server it is looked up among
// the suitors.
const PracticeRule listMatchesEverywhere(
    13728, [](Court& court, const Value& fields) { return matchesFor(court, fields["MatePrinceSex"]); });

template <Market market> Value marry(Court& court, const Value& fields) {
    constexpr int fromHouse = 1;    // a `MarryType`
    const bool isFromHouse = fields["MarryType"] == fromHouse;
    const Value mates = isFromHouse ? marriageHouse(court, market) : suitors(court, market);
    const Value mate = mateIn(mates, market, fields["MateId"]);
    if (!mate) return Court::refusal("The proposal was withdrawn.");
    const Value reply = engage(court, market, heirOf(court, fields),
        {{"Stage", PrinceMod::married}, {"MateId", fields["MateId"]}, {"MateName", mate["Name"]},
            {"MateNickName", mate["NickName"]}});
    // A Stat means that engage refused. Leaving here keeps the mate in its list and adds no power.
    if (reply["Stat"]) return reply;
    // A house gets a sibling in exchange, while the list of suitors just grows shorter.
    if (isFromHouse) leaveHouse(court, mate, market);
    else dropMate(mates, mate);
    addPower(court, mate["Attribute"]);
    reply.set("MateAttr", mate["Attribute"]);
    return reply;
}
const PracticeRule marryHere(13706, marry<ownServer>), marryEverywhere(13723, marry<allServers>);
}
