#include "practice/dailyEvents.h"

#include "modules/timed/Achievements.h"
#include "practice/ministers.h"
#include "value/lists.h"

namespace practiceDaily {
namespace {
Value givenFor(Court& court, const Value& awards, const Value& fields, const Value& reply) {
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    reply.set("AwardList", court.give(awards, fields["ActivityId"]));
    return reply;
}
}

Value strongest(const Court& court, const Event& event) {
    const Value roster = joined({court.block("TbMinister")}), top = Value::table();
    sortBy(roster, [](const Value& one) { return std::pair(-one["FightPower"].integer(), one["Id"].integer()); });
    for (int place = 1; place <= event.topCount && roster[place]; place++)
        top.push({{"MinisterId", roster[place]["Id"]}, {"FightPower", roster[place]["FightPower"]}});
    return top;
}

Value noteTalents(const Court& court, const Event& event) {
    const Value own = court.block(event.ownRecord), top = strongest(court, event), noted = Value::record({});
    for (const auto& [team, prefix] : event.talents) {
        const Value ids = Value::table();
        for (const Value& place : own[team].items()) ids.push(top[place]["MinisterId"]);
        for (const auto& [name, multipliers] : practiceMinisters::starTalents(ids, event.activityType).fields())
            noted.set(prefix + name.text(), multipliers);
    }
    own.merge(noted);
    return noted;
}

Value claimRows(const Value& own, const Pass& pass, const Value& stageId) {
    Value awards = Value::table();
    const auto claim = [&](const Value& row, const char* claimed, const char* track) {
        if (containsId(own[claimed], row["StageId"])) return;
        own.make(claimed).push(row["StageId"]);
        awards = joined({awards, row[track]});
    };
    for (const Value& row : pass.rows.items()) {
        const bool isReached = pass.unlock == pass.everyRowUnlock || pass.value >= row[pass.threshold].integer();
        if (!isReached || (stageId && stageId != row["StageId"])) continue;
        claim(row, pass.freeClaims, "FreeAwardList");
        if (pass.unlock.integer() != 0) claim(row, pass.specialClaims, "SpecialAwardList");
    }
    return awards;
}

Value claimPass(Court& court, const Event& event, const Value& fields) {
    const Value own = court.block(event.ownRecord);
    const Pass pass{court.serverTables()[event.passTable], own[event.passValue].integer(), own["RechargeUnlockType"],
        event.everyRowUnlock};
    const Value awards = claimRows(own, pass, fields["StageId"]);
    return givenFor(court, awards, fields, picked(own, {"ActiveFreeAwardStatus", "ActiveSpecialAwardStatus"}));
}

Value tellProgress(Court& court, const Event& event) {
    const auto listOf = [own = court.block(event.ownRecord)](const char* counter) {
        return Value::list({Value{{"TaskType", 1}, {"AchieveData", own[counter]}}});
    };
    return {{"PersonalAchieveList", listOf("VitUseCount")}, {"AlliesAchieveList", listOf("AlliesScore")}};
}

Value reachedSteps(const Value& row, const Value& progress, const Value& claimed, const Value& index) {
    const Achievements achievements{{}, progress, claimed};
    Value awards = Value::table();
    while (achievements.stateOf(row) == StepState::claimable &&
           (!index || index == achievements.claimedOf(row["TaskType"]) + 1))
        awards = joined({awards, row["AwardList"][claimed.add(row["TaskType"].text(), 1)]});
    return awards;
}

Value claimSteps(Court& court, const Event& event, const Value& fields) {
    const bool isOwn = fields["AchieveType"] == 1;
    const Value own = court.block(event.ownRecord),
                claimed = own.make(isOwn ? "PersonAchieveStatus" : "AlliesAchieveStatus");
    const Value row = findRecord(
        court.serverTables()[event.achievementTable], {{"TaskClass", isOwn ? event.ownClass : event.alliedClass}});
    const Value progress = tellProgress(court, event)[isOwn ? "PersonalAchieveList" : "AlliesAchieveList"];
    const Value awards = reachedSteps(row, progress, claimed, fields["Index"]);
    return givenFor(court, awards, fields,
        {{"PersonalAchieveStatus", own["PersonAchieveStatus"]}, {"AlliesAchieveStatus", own["AlliesAchieveStatus"]}});
}

Value deploy(Court& court, const Event& event, const Value& fields) {
    const Value proposal = Value::parse(fields["MinisterList"].text()), teams = Value::table();
    int at = 0;
    for (const char* team : event.teams) teams.set(team, proposal[++at]);
    court.block(event.ownRecord).merge(teams);
    teams.merge(noteTalents(court, event));
    return teams;
}
}
