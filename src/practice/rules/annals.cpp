// The ascensions of saints. A vote brings on the crowning of one, and then the player's own ascension. Each saint names his
// reign; if he does not, the favourite of the realms is named.
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/clock.h"
#include "practice/fixedReply.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// Runs the ascensions: players vote for a reign, the saint is crowned and names it, and guests
// provide red boxes or worship. An ascension record holds the times and the ReignId, while its
// hall, found by the same ActivityId, holds votes, boxes and the player's counts. A ReignId of 0
// means that no reign is named yet. Overdue reigns are settled when a player enters or asks for
// the votes, and both ways of naming one end in nameReign.
Value ascensions(const Court& court) { return court.block("CrossSaintAscendActivity")["ActivityList"]; }
// An id that matches no ascension gives an empty value, which hold answers with isOver.
Value ascensionOf(const Court& court, const Value& fields) {
    return findRecord(ascensions(court), {{"ActivityId", fields["ActivityId"]}});
}

// What is done there: the votes as `Heat`, the red boxes, and the player's own deeds as its `Guest`.
Value hallOf(const Court& court, const Value& ascension) {
    return court.block("Annals")["Ascensions"][ascension["ActivityId"]];
}

Value tooOften() { return Court::refusal("You have done this as often as you may."); }
Value isOver() { return Court::refusal("This event has ended."); }

// A saint who names his reign is crowned. The player's crown counts in the annals.
void nameReign(const Court& court, const Value& ascension, const Value& reign) {
    ascension.set("ReignId", reign.integer());
    practiceClock::tellAtOnce(court);
    const Value role = court.block("TbRole"), annals = court.block("Annals"), event = ascension["RelativeActivityType"];
    if (!isSameId(ascension["SaintRid"], role["RoleGuid"])) return;
    // Kept by kind of event, not by ascension, so a new crowning replaces the former saint of that
    // kind. The entry supplies the name shown on entering when the player is not the saint.
    annals["Saints"].set(event, {{"SaintRid", role["RoleGuid"]}, {"SaintNickName", role["NickName"]}});
    annals.add("TimesSaint", 1);
    // The antique belonging to the kind of event is looked up in the table of conditions, and one
    // more of it is counted.
    annals["Antiques"].add(
        findRecord(court.tables()["TcCrossSaintCondition"], {{"ActivityType", event}})["AntiqueId"], 1);
    role.add("SaintMedalLv", 1);
}

// A reign must have more votes than the best so far, so among equals the first one met stays: 3,
// 5, 5 gives the first of the fives. Without votes the result is empty.
Value favouriteOf(const Value& votes) {
    Value favourite;
    for (const auto& [reign, count] : votes.fields())
        if (count.integer() > votes[favourite].integer()) favourite = reign;
    return favourite;
}

void nameDueReigns(const Court& court) {
    const Value times =
        findRecord(court.tables()["ConfigEnvSet"], {{"EnvKey", "CrossSaintAscendTimeDict"}})["EnvValue"];
    for (const Value& ascension : ascensions(court).items()) {
        // The saint has ReignTime seconds from the start of the ascension. With 300, a start at
        // 12:00 falls due at 12:05.
        const std::int64_t due = dateToSec(ascension["AscendStartTime"]) + times["ReignTime"].integer();
        // Passing over named reigns makes it harmless to call this at each request.
        if (ascension["ReignId"] != 0 || Court::now() < due) continue;
        nameReign(court, ascension, favouriteOf(hallOf(court, ascension)["Heat"]));
    }
}

const PracticeRule enter(13530, [](Court& court, const Value& fields) -> Value {
    // Comes first, so that the ascension sent below already carries a reign that fell due in the
    // meantime.
    nameDueReigns(court);
    const Value ascension = ascensionOf(court, fields), hall = hallOf(court, ascension), annals = court.block("Annals");
    if (!hall) return isOver();
    // The player's present name is used when he is the saint; otherwise the one recorded for this
    // kind of event.
    const Value saint = isSameId(ascension["SaintRid"], court.block("TbRole")["RoleGuid"])
                            ? court.block("TbRole")["NickName"]
                            : annals["Saints"][ascension["RelativeActivityType"]]["SaintNickName"];
    return {{"ActivityCfg", ascension}, {"SaintNickName", saint}, {"ReignHeat", hall["Heat"]},
        {"BoxList", hall["Boxes"]}, {"ReceiveInfoDict", annals["Receivers"]}, {"RoleRecord", hall["Guest"]},
        {"SelfReceiveList", annals["Opened"]}};
});

const PracticeRule tellVotes(13536, [](Court& court, const Value& fields) -> Value {
    nameDueReigns(court);
    return {{"ReignHeat", hallOf(court, ascensionOf(court, fields))["Heat"]}};
});

// The saint has come, and is crowned in a minute.
const PracticeRule hold(13531, [](Court& court, const Value& fields) -> Value {
    const Value ascension = ascensionOf(court, fields);
    if (!ascension) return isOver();
    practiceClock::begin(ascension, "AscendStartTime");
    return {{"ActivityCfg", ascension}};
});

// The saint can choose from the start of the ascension until a reign has been named. If he waits
// past the due time, the next visit or look at the votes names the favourite, and his choice is
// then refused.
const PracticeRule choose(13532, [](Court& court, const Value& fields) -> Value {
    const Value ascension = ascensionOf(court, fields);
    const bool isSaint = isSameId(ascension["SaintRid"], court.block("TbRole")["RoleGuid"]);
    if (!isSaint || ascension["ReignId"] != 0 || Court::now() < dateToSec(ascension["AscendStartTime"]))
        return Court::refusal("This is not the time for it.");
    nameReign(court, ascension, fields["ReignCfgId"]);
    return {{"ActivityCfg", ascension}};
});

const PracticeRule vote(13533, [](Court& court, const Value& fields) -> Value {
    const Value ascension = ascensionOf(court, fields), hall = hallOf(court, ascension);
    if (!hall) return isOver();
    // One vote for each ascension: VoteStat is made by the first vote, and its presence refuses
    // the next before anything is counted.
    if (hall["Guest"]["VoteStat"]) return tooOften();
    // The list arrives as text and has to be parsed; its first entry is the reign that gets the
    // vote.
    const Value reign = Value::parse(fields["ReignCfgIdList"].text())[1];
    hall["Heat"].add(reign, 1);
    hall["Guest"].make("VoteStat").set(reign, 1);
    practiceClock::begin(ascension, "AscendStartTime");
    // The voted ascension gets its crowning time above, while this loop gives a new StartTime to
    // each ascension in the list. The clock is told after both, so that the news holds the new
    // times.
    for (const Value& other : ascensions(court).items()) practiceClock::begin(other, "StartTime");
    practiceClock::tellAtOnce(court);
    return {{"VoteStat", hall["Guest"]["VoteStat"]}, {"ReignHeat", hall["Heat"]}};
});

// A row of what can be done so many times at each ascension: books it, and gives what is left of its cost.
Value offer(const Court& court, const Value& row, const Value& counts, const Value& kind, const char* limit) {
    const Value cost = row["NeedItemList"][1];
    // The limit is tested before the cost is taken, so a refused guest pays nothing. With a limit
    // of 3, a count of 2 still passes and becomes 3; the next try is refused.
    if (counts[kind].integer() >= row[limit].integer()) return tooOften();
    const auto left = court.take(cost[1], cost[2], cost[3].integer());
    // This asks whether there is a result, not how much is left: paying with the last piece leaves
    // 0 and still succeeds.
    if (!left) return Court::refusal("You don't have enough for this.");
    counts.add(kind, 1);
    // Gold is reported as a plain amount, other goods by type, id and count.
    const Value remaining = cost[1] == ITEMTYPE::GAME_GOLD
                                ? Value{{"GameGold", *left}}
                                : Value{{"ItemType", cost[1]}, {"ItemId", cost[2]}, {"Count", *left}};
    return {{"RemainItemList", Value::list({remaining})}};
}

const PracticeRule provide(13534, [](Court& court, const Value& fields) -> Value {
    const Value ascension = ascensionOf(court, fields), hall = hallOf(court, ascension), kind = fields["WelfareCfgId"];
    if (!hall) return isOver();
    const Value row = court.tables()["TcCrossSaintWelfareCfg"][kind], counts = hall["Guest"].make("WelfareCountStat");
    const Value reply = offer(court, row, counts, kind, "WelfareLimitCount");
    // A successful offer carries no Stat, so its presence means a refusal, and no box is made.
    if (reply["Stat"]) return reply;
    // Boxes are counted across the ascensions because openRedBox files receivers by the box id
    // alone. With 2 boxes in one hall and 3 in another, the new one is b6.
    int boxes = 1;
    for (const Value& other : court.block("Annals")["Ascensions"].items()) boxes += other["Boxes"].size();
    const Value id = "b" + std::to_string(boxes), type = row["RedBoxCfgId"];
    hall["Boxes"].push({{"BoxGuid", id}, {"BoxCfgId", type}});
    court.push(
        301, {{"Ext", {{"CrossRedBoxGuid", id}, {"RedBoxCfgId", type}, {"ActivityId", ascension["ActivityId"]}}}});
    reply.set("WelfareCountStat", counts);
    return reply;
});

// Works like provide, but with its own counts and limit, and the award goes to the player instead
// of a box to the hall.
const PracticeRule worship(13535, [](Court& court, const Value& fields) -> Value {
    const Value hall = hallOf(court, ascensionOf(court, fields)), kind = fields["WorshipCfgId"];
    if (!hall) return isOver();
    const Value row = court.tables()["TcCrossSaintAscendWorship"][kind],
                counts = hall["Guest"].make("WorshipCountStat");
    const Value reply = offer(court, row, counts, kind, "LimitCount");
    if (reply["Stat"]) return reply;
    // The award is given once the offer has been paid and counted.
    reply.merge({{"WorshipCountStat", counts}, {"AwardList", court.give(row["AwardList"])}});
    return reply;
});

// A red box of an ascension or of the naadam tells who has opened it.
const PracticeRule openRedBox(18035, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 18035, fields);
    // A box that could not be opened gets no receiver.
    if (reply["Stat"].integer() != 0) return reply;
    // Kept under the box id, in the same table that enter sends as ReceiveInfoDict, so guests who
    // come later see who opened it.
    const Value receivers = court.block("Annals").make("Receivers").make(fields["RedBoxGuid"]);
    receivers.push(picked(court.block("TbRole"), {"RoleGuid", "NickName", "RoleLv"}));
    // A copy, so the reply does not share the stored list.
    reply.set("RedBoxInfo", receivers.copy());
    return reply;
});
}
