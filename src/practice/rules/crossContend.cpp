// The academies of the contest. Nobody drives the player out: a study ends with its patience, the academy's wisdom, or the
// contest. The duels are in contestDuels.cpp.
#include "modules/expeditions/crossContend/CrossContendMod.h"
#include "modules/timed/passCard.h"
#include "practice/dailyEvents.h"
#include "practice/fixedReply.h"
#include "practice/rules/contest.h"
#include "practice/standings.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <algorithm>

namespace {
// moveIn gives a study this much Patience for each minister sent: three bring 15, which at an
// ItemPatienceCost of 5 pays for three settlements.
constexpr int patiencePerMinister = 5;
// wisdomDrawn is 3 because it follows patienceSpent; a name put between them would shift the
// number that the client gets.
enum Ending { patienceSpent = 2, wisdomDrawn, academiesClosed = 5 };    // `Reason`

// These three return the court's records themselves, so add, set and merge on them change what is
// stored; replies take a copy.
Value own(const Court& court) { return court.block("CrossContendRole"); }
Value academies(const Court& court) { return court.state("ContendAcademies"); }
Value fallen(const Court& court) { return court.state("ContendFallen"); }    // when each died, by his id

Value academyOf(const Court& court, const Value& fields) {
    return findRecord(academies(court), {{"AcademyType", fields["AcademyType"]}, {"AcademyId", fields["AcademyId"]}});
}

Value ownAcademy(const Court& court) {
    return findById(academies(court), "OccupantId", court.block("TbRole")["RoleGuid"]);
}

// Empty while the player holds no academy, which is why the divisors below fall back to 1.
Value ratesOf(const Court& court) {
    return findById(court.tables()["TcCrossContendAcademy"], "AcademyType", ownAcademy(court)["AcademyType"]);
}

// Whether somebody is dead follows from the clock and the noted time of death. With a ReliveCD of
// 3600, a minister who fell at 10:00:00 is dead until 10:59:59 and alive at 11:00:00, though the
// note remains.
Value ministers(const Court& court) {
    const std::int64_t rest = court.tables()["TcCrossContendRelive"][1]["ReliveCD"].integer();
    const Value all = Value::table();
    for (const Value& minister : court.block("TbMinister").items()) {
        if (minister["Rank"].integer() < practiceContest::leastRank) continue;
        const Value power = minister["FightPower"], death = fallen(court)[minister["Id"].text()];
        const bool isDead = death && Court::now() < dateToSec(death) + rest;
        all.push({{"MinisterCfgId", minister["Id"]}, {"State", isDead ? 0 : 1}, {"HP", isDead ? Value(0) : power},
            {"MaxHP", power}, {"MinisterCombat", power}, {"FightPower", power}, {"Rank", minister["Rank"]},
            {"Deaths", 1}, {"RefreshTime", death}, {"SnapshotData", picked(minister, {"Rank"})}});
    }
    return all;
}

std::int64_t endOfContest(const Court& court) { return dateToSec(court.block("CrossContendActivity")["EndTime"]); }

// None for the time after the contest.
std::int64_t settlementsDue(const Court& court) {
    const std::int64_t until = std::min(Court::now(), endOfContest(court)),
                       studied = until - dateToSec(own(court)["OccupantTime"]);
    // A start after the contest's end counts as no time. The division drops the unfinished
    // interval: 1500 seconds at 600 each give 2.
    return std::max<std::int64_t>(studied, 0) / ratesOf(court)["SettlementInterval"].integer(1);
}

// So many settlements the academy can give, and the patience lasts.
std::int64_t wisdomLasts(const Court& court) {
    return ownAcademy(court)["Wisdom"].integer() / ratesOf(court)["WisdomOutput"].integer(1);
}
std::int64_t patienceLasts(const Court& court) {
    return own(court)["Patience"].integer() / ratesOf(court)["ItemPatienceCost"].integer(1);
}

// The scarcest of time, patience and wisdom decides: 6 due, patience for 4 and wisdom for 5 give 4
// settlements. Without an academy it is 0.
std::int64_t wisdomToCollect(const Court& court) {
    return std::min({settlementsDue(court), patienceLasts(court), wisdomLasts(court)}) *
           ratesOf(court)["WisdomOutput"].integer();
}

// What the academy has left is less by what is still to be collected.
Value wisdomLeft(const Court& court) {
    return {{"Wisdom", ownAcademy(court)["Wisdom"].integer() - wisdomToCollect(court)}};
}

// The bonus of the alliance's rank is paid in silver.
Value silverFor(const Court& court, std::int64_t wisdom) {
    const Value rank = practiceStandings::tell(court, "contestAlliances")["Rank"];
    const double bonus = findById(court.written(18101)["RankBuffCfg"], "Rank", rank)["Ratio"].number();
    return wisdom > 0 ? Value::list({Value::list({200, 0, saturated(double(wisdom) * 100 * (1 + bonus))})}) : Value();
}

// Shared by collecting and speed-ups, so it leaves OccupantTime to the caller. The number asked
// for is cut to what patience and wisdom still pay for, before either is lowered.
Value settle(const Court& court, std::int64_t settlements) {
    const Value rates = ratesOf(court);
    const std::int64_t cost = rates["ItemPatienceCost"].integer(1);
    settlements = std::min({settlements, patienceLasts(court), wisdomLasts(court)});
    const std::int64_t wisdom = settlements * rates["WisdomOutput"].integer();
    own(court).add("Patience", -settlements * cost);
    practiceStandings::count(court, own(court), "Wisdom", wisdom);
    // Multiplied before dividing, so that 4 settlements of 90 seconds make 6 minutes and not 4.
    own(court).add("StudyTime", settlements * rates["SettlementInterval"].integer() / 60);
    ownAcademy(court).add("Wisdom", -wisdom);
    const Value silver = silverFor(court, wisdom);
    return {{"Wisdom", wisdom}, {"AcademyAward", silver ? court.give(silver) : silver}, {"Academy", wisdomLeft(court)},
        {"PersonalRank", practiceStandings::tell(court, "contest")["Rank"]}};
}

// What was studied until the contest's end counts, though it is collected later.
const PracticeEnd lastStudy("contest", [](const Court& court) { own(court).add("Wisdom", wisdomToCollect(court)); });

Value collect(const Court& court) {
    // The start has to move before settle, whose wisdomLeft looks at the time again and would
    // otherwise subtract the same settlements twice.
    const std::int64_t due = settlementsDue(court), interval = ratesOf(court)["SettlementInterval"].integer();
    // Moves on by whole intervals, so that the begun one keeps counting: from 12:00 at 600 seconds
    // each, collecting at 12:25 sets 12:20.
    own(court).set("OccupantTime", secToDate(dateToSec(own(court)["OccupantTime"]) + due * interval));
    const Value reply = settle(court, due);
    reply.set("RoleData", own(court).copy());
    return reply;
}

// What a study that has ended will bring; none while it goes on.
Value offlineAward(const Court& court) {
    const Value rates = ratesOf(court);
    // The study is over once the due settlements reach the smaller limit. If time falls short of
    // both, it goes on until the contest ends.
    const bool isCutOff = settlementsDue(court) < std::min(patienceLasts(court), wisdomLasts(court));
    if (!rates || (isCutOff && Court::now() < endOfContest(court))) return {};
    const std::int64_t wisdom = wisdomToCollect(court);
    // A tie goes to patience: if both last for 4 settlements, the reason is patienceSpent, and
    // collectWisdom then lets the ministers fall.
    const Ending reason = isCutOff                                    ? academiesClosed
                          : wisdomLasts(court) < patienceLasts(court) ? wisdomDrawn
                                                                      : patienceSpent;
    return {{"Reason", int(reason)}, {"Wisdom", wisdom}, {"AcademyType", rates["AcademyType"]},
        {"Award", silverFor(court, wisdom)}};
}

// Settle first: once OccupantId is cleared, ownAcademy no longer finds the academy. WasTold is
// reset so that the end of the next study is told as well.
void moveOut(const Court& court) {
    ownAcademy(court).merge({{"OccupantId", ""}, {"OccupantData", false}});
    own(court).merge({{"MinisterList", Value::table()}, {"WasTold", false}});
}

const PracticeRule tellMainData(18101, [](Court& court, const Value&) {
    practiceContest::readyDuelist(court);
    const Value reply = court.fixedReply(18101);
    const Value academy = tableOr(ownAcademy(court).copy());
    // Merged into the copy, so that looking doesn't lower the stored wisdom. A player without an
    // academy gets no Wisdom of 0.
    if (academy["Wisdom"]) academy.merge(wisdomLeft(court));
    reply.merge({{"MinisterData", ministers(court)}, {"AcademySelf", academy}});
    return reply;
});

const PracticeRule tellMap(18102, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(18102), award = offlineAward(court);
    // This counts as telling for collectWisdom too, which then settles at the first request.
    if (award) own(court).set("WasTold", true);
    reply.merge({{"AcademyData", academies(court).copy()}, {"OfflineAward", award}});
    return reply;
});

const PracticeRule tellAcademy(18103, [](Court& court, const Value& fields) -> Value {
    const Value academy = academyOf(court, fields).copy();
    return {{"Academy", academy}, {"OccupantData", academy["OccupantData"]}};
});

// For an academy that is held. The defenders stand in the order in which their ruler has sent them.
Value driveOut(const Court& court, const Value& team) {
    const Value reply = court.fixedReply(18104);
    practiceAttack::Strengths defenders;
    for (const Value& defender : reply["MinisterDefData"].items()) defenders.push_back(defender["HP"].integer());
    const practiceContest::Bouts bouts = practiceContest::fightBouts(practiceAttack::powersOf(court, team), defenders);
    reply.merge({{"FightResult", bouts.results}, {"IsWin", int(bouts.isWon)}});
    return reply;
}

const PracticeRule moveIn(18104, [](Court& court, const Value& fields) {
    const Value academy = academyOf(court, fields), team = Value::parse(fields["MinisterList"].text());
    if (!academy || ownAcademy(court)) return Court::refusal("You cannot move in here.");
    const Value reply = academy["OccupantData"] ? driveOut(court, team) : Value::table(), role = court.block("TbRole");
    // For an empty academy the reply is a bare table, and its missing IsWin has to differ from 0
    // for the player to get in.
    if (reply["IsWin"] == 0) {
        reply.set("RoleData", own(court).copy());
        return reply;
    }
    own(court).merge({{"MinisterList", team}, {"Patience", team.size() * patiencePerMinister},
        {"OccupantTime", secToDate(Court::now())}});
    academy.merge({{"OccupantId", role["RoleGuid"]},
        {"OccupantData", {{"NickName", role["NickName"]}, {"SrvId", 1}, {"MinisterList", team.copy()}}}});
    reply.merge({{"Academy", academy.copy()}, {"RoleData", own(court).copy()}});
    return reply;
});

// An end is told first, and settled by the request that follows.
const PracticeRule collectWisdom(18105, [](Court& court, const Value&) -> Value {
    if (!ownAcademy(court)) return Court::refusal("You are not studying.");
    // Reckoned before collect, which changes the patience and the start that the Reason is drawn
    // from.
    const Value award = offlineAward(court);
    if (!award) return collect(court);
    if (!own(court)["WasTold"]) {
        own(court).set("WasTold", true);
        return {{"OfflineAward", award}};
    }
    const Value reply = collect(court);
    // Has to come before moveOut, which empties the MinisterList.
    if (award["Reason"] == patienceSpent)
        for (const Value& id : own(court)["MinisterList"].items())
            fallen(court).set(id.text(), secToDate(Court::now()));
    moveOut(court);
    return reply;
});

// Checks, payments and settling all take the Count from here and so agree: 25 asked for is 10 in
// each, and a negative number is 0.
int speedUps(const Value& fields) { return fields["Count"].within(0, 10); }

Value speedUp(const Court& court, const Value& fields) {
    // OccupantTime stays as it is, so what time has already made due can still be collected.
    const Value reply = settle(court, speedUps(fields));
    reply.set("ContendRole", own(court).copy());
    return reply;
}

const PracticeRule spendSpeedUps(18106, [](Court& court, const Value& fields) {
    if (!ownAcademy(court) || own(court)["Acceleration"].integer() < speedUps(fields))
        return Court::refusal("You don't have enough Speed-ups.");
    own(court).add("Acceleration", -speedUps(fields));
    return speedUp(court, fields);
});

const PracticeRule spendItem(18108, [](Court& court, const Value& fields) {
    if (!ownAcademy(court) || !court.take(3, 80, speedUps(fields)))
        return Court::refusal("You don't have enough for this.");
    return speedUp(court, fields);
});

const PracticeRule leaveEarly(18115, [](Court& court, const Value& fields) {
    if (!ownAcademy(court)) return Court::refusal("You are not studying.");
    const Value reply = fixedReplies::booked(court, 18115, fields);
    if (reply["Stat"].integer() != 0) return reply;
    // Collected while the academy is still his. The RoleData from collect still holds the team,
    // hence it is set again after moveOut. No minister falls here.
    reply.merge(collect(court));
    moveOut(court);
    reply.set("RoleData", own(court).copy());
    return reply;
});

Value revive(const Court& court, Value dead) {
    const Value rule = court.tables()["TcCrossContendRelive"][1];
    std::int64_t price = 0;
    for (const Value& minister : dead.items()) {
        const std::int64_t rest = rule["ReliveCD"].integer(),
                           left = dateToSec(minister["RefreshTime"]) + rest - Court::now();
        // Each pays for the part of his rest that is left, rounded up: with a ReliveCD of 3600 and
        // a CostGold of 100, 90 seconds cost (9000 + 3599) / 3600 = 3.
        price += (left * rule["CostGold"].integer() + rest - 1) / rest;
    }
    const auto gold = court.take(203, 0, price);
    if (!gold) return Court::refusal("You don't have enough Gold.");
    // Clearing the time of death is the whole revival, and it waits for the payment.
    for (const Value& minister : dead.items()) fallen(court).set(minister["MinisterCfgId"].text(), {});
    return {{"GameGold", *gold}, {"MinisterList", dead}};
}

const PracticeRule reviveOne(18109, [](Court& court, const Value& fields) {
    return revive(court, filtered(ministers(court), {{"State", 0}, {"MinisterCfgId", fields["CfgId"]}}));
});

const PracticeRule reviveFive(18116, [](Court& court, const Value&) {
    const Value dead = filtered(ministers(court), {{"State", 0}});
    // By MaxHP, as the HP of the dead is 0, and negated to put the strongest first. Of seven dead,
    // the two weakest are then cut from the end.
    sortBy(dead, [](const Value& minister) { return -minister["MaxHP"].integer(); });
    while (dead.size() > 5) dead.remove(dead.size());
    return revive(court, dead);
});

const PracticeRule renewMinisters(18160, [](Court& court, const Value&) {
    return Value{{"UpdateMinisterList", ministers(court)}};
});

// Serves one row and all rows: the two rules differ by whether StageId is sent, which also picks
// the name of the award list. The pass is measured by the player's Wisdom.
Value claimPass(Court& court, const Value& fields) {
    const practiceDaily::Pass pass{.rows = court.written(18101)["ActiveCfg"],
        .value = own(court)["Wisdom"].integer(),
        .unlock = own(court)["SpecialAwardLock"],
        .everyRowUnlock = 5,
        .freeClaims = "ActiveFreeAwardStat",
        .specialClaims = "ActiveSpecialAwardStat"};
    const Value awards = practiceDaily::claimRows(own(court), pass, fields["StageId"]);
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    const Value reply = picked(own(court), {pass.freeClaims, pass.specialClaims}).copy();
    reply.set(fields["StageId"] ? "FreeAwardList" : "AwardsList", court.give(awards));
    return reply;
}
const PracticeRule claimRow(18152, claimPass), claimAllRows(18154, claimPass);
}
