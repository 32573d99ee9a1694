// What the daily events have alike on the practice server. The player's own record is a block of the account.
#pragma once
#include "practice/PracticeRule.h"

#include <vector>

namespace practiceDaily {
struct Event {
    const char *ownRecord, *passTable, *passValue, *achievementTable;
    int ownClass, alliedClass;    // of the achievements: of vitality spent, and of the alliance's score
    int everyRowUnlock;
    int topCount;
    std::vector<const char*> teams;
    int activityType = 0;
    std::vector<std::pair<const char*, std::string>> talents =
        {};    // of which teams they count, and what they begin with
};

struct Pass {
    Value rows;
    std::int64_t value;
    Value unlock;
    int everyRowUnlock;
    const char* threshold = "ActivityScore";    // of a row
    const char *freeClaims = "ActiveFreeAwardStatus", *specialClaims = "ActiveSpecialAwardStatus";
};
// Notes the row of this stage as claimed in the player's record, or all that he has reached, and tells their awards.
Value claimRows(const Value& own, const Pass& pass, const Value& stageId);

// Notes the step of this goal as claimed, or all that the player has reached, and tells their awards.
Value reachedSteps(const Value& row, const Value& progress, const Value& claimed, const Value& index);

Value strongest(const Court& court, const Event& event);      // as `MinisterData`
Value noteTalents(const Court& court, const Event& event);    // of the teams, in the player's record; tells them

// How this team of the player's fares against a foe of that strength, as a reply tells it: {FightResult, FightResultList,
// TotalDamage, AtkMinisterInfo}. The last of them is what each minister was worth.
Value fight(const Court& court, const Event& event, Key team, std::int64_t foe, double bonus = 0);
std::int64_t damageOf(const Value& fight);

// The guards of an affair, by its `AffairContent`. Who was not beaten keeps his wounds.
std::int64_t healthOfGuards(const Value& content);
void wound(const Value& content, std::int64_t damage);
// A lost fight costs a point of stamina. False if the player has none: then the battle has harmed nobody, else he would
// wear the guards down for nothing.
bool payForDefeat(const Value& own, const Value& content, const Value& battle);

Value claimPass(Court& court, const Event& event, const Value& fields);    // the row that is named, or all
Value tellProgress(Court& court, const Event& event);
Value claimSteps(Court& court, const Event& event, const Value& fields);    // the step that is named, or all
Value deploy(Court& court, const Event& event, const Value& fields);

struct Actions {
    int deploy, renew, claimPass, claimWholePass, progress, claimStep, claimAllSteps;
};

// Registers these answers, as a `PracticeRule` does one.
template <const Event& event> struct Rules {
    explicit Rules(const Actions& actions) {
        const auto add = [](int action, PracticeRule::Answer answer) { const PracticeRule added(action, answer); };
        add(actions.deploy, [](Court& court, const Value& fields) { return deploy(court, event, fields); });
        add(actions.renew, [](Court& court, const Value&) {
            return Value{{"NewMinisterData", strongest(court, event)}};
        });
        add(actions.progress, [](Court& court, const Value&) { return tellProgress(court, event); });
        for (const int action : {actions.claimPass, actions.claimWholePass})
            add(action, [](Court& court, const Value& fields) { return claimPass(court, event, fields); });
        for (const int action : {actions.claimStep, actions.claimAllSteps})
            add(action, [](Court& court, const Value& fields) { return claimSteps(court, event, fields); });
    }
};
}
