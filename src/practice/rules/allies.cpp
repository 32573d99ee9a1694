// The allied countries: the player's own, its shop, and its teams.
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "tools/lists.h"

namespace {
// Answers the numbered requests about the allied country: building it up, spending contribution in
// its shop, and the daily teams in which ministers take seats for a reward. The team rules reach
// their teams through teamsOf, which also carries out the change of day, so a lookup may first
// replace the teams of yesterday. A seat is taken through seat, which decides whether the team is
// full; tell then composes the common reply and brings the list of sent ministers up to date.
// Building earns the CountryDonate that the shop spends, and both live in the same role record as
// that list.
constexpr int seats = 5;

Value roleOf(const Court& court) { return court.block("Allies").make("Role"); }
Value playerOf(const Court& court) { return court.block("TbRole")["RoleGuid"]; }

// Build type 4 is reckoned here from the written reply 18722, while other types get the booked
// fixed reply. Cost and gains both grow with the count: a cost of 10 and a gain of 5 built 3 times
// take 30 and add 15.
const PracticeRule build(18723, [](Court& court, const Value& fields) -> Value {
    constexpr int withItem = 4;
    if (!isSameId(fields["BuildType"], withItem)) return fixedReplies::booked(court, 18723, fields);
    const Value reply = court.written(18722), cost = reply["BuildCostDict"][withItem],
                gains = reply["AddNumericalDict"][withItem], country = court.block("Allies")["Country"];
    // The lower bound of 1 matters because the count multiplies the cost: zero would build for
    // nothing, and a negative count would turn the cost into a gain.
    const std::int64_t times = fields["BuildTime"].within(1, 9999);
    // Payment comes before the gains, so a refusal leaves the country and the contribution as they
    // were.
    if (!court.take(cost[1], cost[2], cost[3].integer() * times)) return Court::refusal("You don't have enough.");
    country.add("CountryExp", gains[1].integer() * times);
    roleOf(court).add("CountryDonate", gains[2].integer() * times);
    return {{"CountryData", country}, {"MemberData", roleOf(court)}};
});

const PracticeRule tellShop(18750, [](Court& court, const Value&) -> Value {
    return {{"AlliesShopCfgList", court.state("AlliesShop")}, {"AlliesRoleDict", roleOf(court)}};
});

const PracticeRule buy(18751, [](Court& court, const Value& fields) -> Value {
    const Value goods = findById(court.state("AlliesShop"), "ShopId", fields["ShopId"]), item = goods["ItemList"];
    // The price covers the whole purchase: 3 pieces at a Cost of 20 need 60 contribution. It is
    // compared with what the player has before anything is given, so CountryDonate does not fall
    // below zero here.
    const std::int64_t count = fields["Count"].within(1, 99), price = count * goods["Cost"].integer();
    if (!goods || roleOf(court)["CountryDonate"].integer() < price) return Court::refusal("Not enough contribution.");
    roleOf(court).add("CountryDonate", -price);
    return {{"AwardList", court.give(Value::list({Value::list({item[1], item[2], count})}))},
        {"AlliesRoleDict", roleOf(court)}};
});

// The player's, for teams whose leaders are away: {TeamName, CopyDailyTeamId, CopyLv, CopyIndex, MinisterId}.
Value waitingOf(const Court& court) { return court.state("AlliesWaiting"); }

// Declared ahead because teamsOf and fillTeams call each other.
void fillTeams(const Court& court);

// Other teams form each day. One stays until the player has had its reward.
Value teamsOf(const Court& court) {
    const Value teams = court.state("AlliesTeams"), dawn = court.state("AlliesDawn");
    // The first call keeps a copy of the teams before a caller can change them. This copy is the
    // pattern from which each later day is laid out, so it must stay apart from the live teams.
    if (!dawn["Teams"]) dawn.set("Teams", teams.copy());
    if (!dawn["HasCome"]) return teams;
    // The flag must be lowered before fillTeams, which calls teamsOf again. With the flag still
    // up, the two would call each other without end.
    dawn.set("HasCome", false);
    fillTeams(court);    // the night has brought the others
    // A team outlasts the night when the player sits in it, it is full and his reward is still
    // unclaimed. This has to follow fillTeams, because a team with the player and 3 others becomes
    // full, and so worth keeping, just when the last seat is taken.
    teams.removeIf([&](const Value& team) {
        const Value own = findById(team["TeamRoleList"], "RoleGuid", playerOf(court));
        return !own || team["IsFinish"] != 1 || own["AwardStatus"] != 0;
    });
    // Teams are laid out again from a copy of the pattern, so that members seated today do not
    // show up in it tomorrow. An id still held by a kept team is passed over, or the unclaimed
    // reward would be lost.
    for (const auto& [id, team] : dawn["Teams"].copy().fields())
        if (!teams[id]) teams.set(id, team);
    // Applications belong to the day that has passed, and their teams may be gone.
    waitingOf(court).clear();
    return teams;
}
// An id that did not survive the change of day finds nothing here; most callers then answer with
// gone().
Value teamOf(const Court& court, const Value& fields) { return teamsOf(court)[fields["CopyDailyTeamId"]]; }
Value ownSeat(const Court& court, const Value& team) {
    return findById(team["TeamRoleList"], "RoleGuid", playerOf(court));
}
Value inReply(const Value& teams) { return {{"CopyDailyInfoDict", {{"CopeDailyDict", teams}}}}; }
Value gone() { return {{"TeamStatus", 1}}; }

// Adds the member first and counts afterwards: the fifth makes IsFinish 1, the fourth leaves it 0.
// Both the claim and the change of day rely on this mark, so members should be added through here.
void seat(const Value& team, const Value& member) {
    team.make("TeamRoleList").push(member);
    team.set("IsFinish", int(team["TeamRoleList"].size() == seats));
}

// For each free seat somebody.
Value candidatesFor(const Court& court, const Value& team) {
    return filter(court.state("AlliesCandidatesForSeats"),
        [&](const Value& candidate) { return !findById(team["TeamRoleList"], "CopyIndex", candidate["CopyIndex"]); });
}

bool isLed(const Court& court, const Value& team) { return isSameId(team["RoleGuid"], playerOf(court)); }

// For the leader the candidates double as applicants; anyone else gets an empty table, so he sees
// no applications and can accept none.
Value applicantsTo(const Court& court, const Value& team) {
    return isLed(court, team) ? candidatesFor(court, team) : Value::table();
}

// Another leader has filled the seats beside the player's when he next looks at the day.
void fillTeams(const Court& court) {
    for (const Value& team : teamsOf(court).items())
        if (ownSeat(court, team) && !isLed(court, team))
            for (const Value& candidate : candidatesFor(court, team).items()) seat(team, candidate.copy());
}

// The list is built anew from the seats instead of being adjusted, so a minister whose team was
// left, disbanded or dropped overnight is free again without further bookkeeping.
void noteSentMinisters(const Court& court) {
    const Value sent = Value::table();
    for (const Value& one : teamsOf(court).items())
        if (const Value own = ownSeat(court, one)) sent.push(own["MinisterId"]);
    roleOf(court).set("CopyDailyMinisterList", sent);
}

// With the player's record, which names the ministers who sit in a team.
Value tell(const Court& court, const Value& team) {
    // Must run before the role record goes into the reply, or the player would see the ministers
    // as they stood before this request.
    noteSentMinisters(court);
    const Value reply = team ? inReply({{team["CopyDailyTeamId"], team}}) : Value::table();
    reply.set("AlliesRoleDict", roleOf(court));
    for (const Value& applicant : applicantsTo(court, team).items())
        reply.make("ApplyIndexList").push(applicant["CopyIndex"]);
    if (const Value own = findById(waitingOf(court), "CopyDailyTeamId", team["CopyDailyTeamId"])) {
        // The player's id is added to a copy, so the stored application keeps the fields that
        // tellDay lists.
        const Value application = own.copy();
        application.set("RoleGuid", playerOf(court));
        const Value applied = {{own["CopyDailyTeamId"], {{"TeamRoleList", Value::list({application})}}}};
        reply.set("CopyDailyApplyDict", {{"CopeDailyDict", applied}});
    }
    return reply;
}

// The tasks here ask for a rank or for power.
std::int64_t scoreOf(const Court& court, const Value& minister, const Value& taskIds) {
    std::int64_t score = 0;
    for (const Value& id : taskIds.items()) {
        const Value steps = filtered(court.written(18772)["CrossAlliesCopyTaskList"], {{"TaskId", id}});
        const Value tested = minister[steps[1]["TaskType"] == 1 ? "Rank" : "FightPower"];
        score += steps[lastReached(steps, "TaskTarget", tested)]["TaskScore"].integer();
    }
    return score;
}

// Shared by founding, sitting down and applying. The team's CopyLv picks the rows of the day, the
// wanted CopyIndex picks the seat among them, and that seat's tasks decide what the minister
// scores. The score is fixed at this moment and later read by claim.
Value seatPlayer(const Court& court, const Value& team, const Value& fields) {
    const Value rows = court.written(18760)["CopyDailyInfoDict"]["CopeDailyCfg"][team["CopyLv"]];
    const Value minister = findById(court.block("TbMinister"), "Id", fields["MinisterId"]);
    const Value member = picked(fields, {"CopyIndex", "MinisterId"});
    member.merge({{"RoleGuid", playerOf(court)}, {"AwardStatus", 0},
        {"CopyScore", scoreOf(court, minister, findById(rows, "CopyIndex", fields["CopyIndex"])["TaskList"])}});
    seat(team, member);
    // A minister who now has a seat cannot go on waiting for another.
    waitingOf(court).removeIf([&](const Value& one) { return isSameId(one["MinisterId"], fields["MinisterId"]); });
    return tell(court, team);
}

// Seats are filled before the list is composed, so a team joined earlier already shows as
// finished. Teams without the player do not enter TeamOpenList.
const PracticeRule tellDay(18760, [](Court& court, const Value&) {
    fillTeams(court);
    noteSentMinisters(court);
    const Value reply = court.fixedReply(18760), missions = reply["CopyDailyInfoDict"].make("CopeDailyDict"),
                ownTeams = missions.make("TeamInfoDict").make("TeamOpenList");
    for (const Value& team : teamsOf(court).items()) {
        const Value own = ownSeat(court, team), entry = picked(team, {"CopyDailyTeamId", "CopyLv", "IsFinish"});
        entry.set("AwardStatus", own["AwardStatus"]);
        if (own) ownTeams.push(entry);
    }
    missions.merge({{"TimeList", Value::list({"00:00:00", Court::timeOf("today+1 00:00:00")})},
        {"ApplyInfoList", waitingOf(court).copy()}});
    return reply;
});

const PracticeRule listTeams(18763, [](Court& court, const Value&) { return inReply(teamsOf(court)); });

// The player searches by TeamNo, but the reply is keyed by CopyDailyTeamId like the other team
// replies.
const PracticeRule searchTeam(18773, [](Court& court, const Value& fields) {
    const Value team = findById(joined({teamsOf(court)}), "TeamNo", fields["TeamNo"]);
    return team ? inReply({{team["CopyDailyTeamId"], team}}) : Value::table();
});

const PracticeRule changeTeam(18762, [](Court& court, const Value& fields) {
    if (!teamOf(court, fields)) return gone();
    // Picking the four fields keeps a request from changing the leader, the members or the
    // finished mark.
    teamOf(court, fields).merge(picked(fields, {"TeamName", "TeamMsg", "PassWord", "IsAutoEnter"}));
    return Value::table();
});

const PracticeRule tellTeam(18764, [](Court& court, const Value& fields) {
    return teamOf(court, fields) ? tell(court, teamOf(court, fields)) : gone();
});

const PracticeRule foundTeam(18761, [](Court& court, const Value& fields) {
    const Value team = picked(fields, {"TeamName", "TeamMsg", "CopyLv", "IsAutoEnter"});
    team.merge({{"CopyDailyTeamId", "own"}, {"TeamNo", 103}, {"RoleGuid", playerOf(court)}});
    // The key equals the CopyDailyTeamId, so later requests find the team by it. It is stored
    // before seating because tell gathers the sent ministers from the stored teams. Founding again
    // replaces the earlier team under this key.
    teamsOf(court).set("own", team);
    return seatPlayer(court, team, fields);
});

const PracticeRule sit(18768, [](Court& court, const Value& fields) {
    return teamOf(court, fields) ? seatPlayer(court, teamOf(court, fields), fields) : gone();
});

// A leader who is there accepts, after a moment. The player waits for one at a time.
const PracticeRule applyForSeat(18765, [](Court& court, const Value& fields) {
    constexpr int seated = 1801;
    if (!teamOf(court, fields)) return gone();
    if (containsId(court.state("AlliesAwayLeaders"), teamOf(court, fields)["RoleGuid"])) {
        const Value application = picked(fields, {"CopyDailyTeamId", "CopyLv", "CopyIndex", "MinisterId"});
        application.set("TeamName", teamOf(court, fields)["TeamName"]);
        // Clearing before the push keeps the list at one application, the latest.
        waitingOf(court).clear();
        waitingOf(court).push(application);
        return Value::table();
    }
    // The seat is taken at once and the reply of seatPlayer is dropped; the player learns of it
    // from the message pushed next.
    seatPlayer(court, teamOf(court, fields), fields);
    court.push(seated, picked(fields, {"CopyDailyTeamId", "CopyLv", "MinisterId"}), 2000);
    return Value::table();
});

const PracticeRule listApplicants(18766, [](Court& court, const Value& fields) -> Value {
    return {
        {"TeamApplyList", filtered(applicantsTo(court, teamOf(court, fields)), {{"CopyIndex", fields["CopyIndex"]}})}};
});

const PracticeRule answerApplication(18767, [](Court& court, const Value& fields) -> Value {
    // The two threes belong to different fields: one is the ApplyStatus in a request, the other
    // the TeamStatus in a reply.
    constexpr int alreadyAccepted = 3, withdraw = 3;
    if (fields["ApplyStatus"] == withdraw && waitingOf(court).size() > 0) {
        waitingOf(court).clear();
        return Value::table();
    }
    // The applicant is looked for among the free seats. Answering twice therefore finds nobody the
    // second time, and the leader is told that the application was already accepted.
    const Value team = teamOf(court, fields),
                applicant = findById(applicantsTo(court, team), "RoleGuid", fields["ApplyRoleGuid"]);
    if (!applicant) return {{"TeamStatus", alreadyAccepted}};
    seat(team, applicant.copy());
    return Value::table();
});

Value unseat(Court& court, const Value& fields) {
    const Value team = teamOf(court, fields);
    if (!team) return gone();
    team["TeamRoleList"].removeIf(
        [&](const Value& member) { return isSameId(member["CopyIndex"], fields["CopyIndex"]); });
    // An empty team gives a reply without team details, but with the role record, from which the
    // minister who left is now missing.
    return tell(court, {});
}

const PracticeRule kick(18769, unseat), quit(18776, unseat);

const PracticeRule disband(18770, [](Court& court, const Value& fields) {
    teamsOf(court).remove(fields["CopyDailyTeamId"].text());
    return tell(court, {});
});

// The scores of the members are added up and the sum chooses the stage whose award is given: five
// members with 4 each bring 20.
const PracticeRule claim(18771, [](Court& court, const Value& fields) -> Value {
    const Value team = teamOf(court, fields), own = ownSeat(court, team);
    if (team["IsFinish"] != 1 || own["AwardStatus"] != 0) return Court::refusal("There is nothing to claim.");
    // Marked before the award is given. The mark refuses a second claim and lets the next change
    // of day drop the team.
    own.set("AwardStatus", 1);
    std::int64_t score = 0;
    for (const Value& member : team["TeamRoleList"].items()) score += member["CopyScore"].integer();
    const Value stages = court.written(18772)["CrossAlliesCopyAffairList"];
    return {{"AwardList", court.give(stages[lastReached(stages, "TaskTarget", score)]["PlaceAward"].copy())}};
});
}
