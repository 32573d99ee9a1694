// The couplet quiz: four rounds a day, in each of which the blanks of some couplets are filled against the clock.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/NewerChanges.h"
#include "value/successors.h"

#include <utility>

class CoupletMod : public Module {
public:
    Value getActivityCfg() const { return kept->activity; }
    void setActivityCfg(const Value& record) { kept->activity = tableOr(record); }
    Value getRoleRecord() const { return kept->role; }    // {QuestionIndex: -1 when none is left, AnswerData}
    void setRoleRecord(const Value& record) { kept->role = tableOr(record); }
    Value getRoleRank() const { return kept->ranking; }    // {RankList}
    void setRoleRank(const Value& record) { kept->ranking = tableOr(record); }
    Value getRank() const { return kept->told["RoleRank"]; }
    Value getUseTime() const { return kept->told["UseTime"]; }
    Value getFirstRole() const { return kept->told.make("FirstRoleInfo"); }    // who finished the round first, or empty
    void setFirstRole(Key name, const Value& value) { getFirstRole().set(name, value); }
    void takeFirstRole(const Value& finisher);      // whom a push has told
    bool getFlag() const { return areRulesDue; }    // they are shown once a login
    void setFlag() { areRulesDue = false; }

    Value getCurRoundInfo() const { return tableOr(kept->told["CurRoundInfo"]); }    // empty between two rounds
    Value getNextRoundInfo() const { return tableOr(kept->told["NextRoundInfo"]); }

    // Of the round that runs, or else of the next one
    int getRoundId() const;        // 1 to 4
    int getShowRoundId() const;    // of the round whose first finisher is shown
    Value getCoupletQuestionList() const { return ofRound("CoupletQuestionList"); }
    Value getCoupletAnswerRandom() const { return ofRound("CoupletAnswerRandom"); }
    Value getOpenTime() const { return ofRound("OpenTime"); }
    Value getCloseTime() const { return ofRound("CloseTime"); }
    Value getRoundFinishTime() const { return kept->role["RoundFinishTimeList"][ofRound("RoundId")]; }

    Value getTcCouplet(const Value& coupletId) const;
    std::pair<Value, Value> getCoupletAward() const;    // for each question, for the ranks

    void enterActivity(Callback<> done = {});
    void lookForNextRound(Callback<> done);    // the same, but the player has not asked for it, and hears of no refusal
    void coupletAnswer(const Value& character, Callback<> done);
    void resetAnswer(Callback<> done);
    void affirmSubmit(Reply done, Reply right, Reply wrong);
    void getCoupletRank(Callback<> done);

private:
    void init() override { areRulesDue = true; }
    Value ofRound(Key name) const;
    Reply takingRounds(Callback<> done);
    void takeAnswer(const Value& reply, const Value& sent);
    bool isOfLastRound(const Value& sent) const { return isAnother(ofRound("RoundId"), sent["RoundId"]); }
    void noteRound(const Value& roundId);

    struct Kept {
        Value activity = Value::table(), role = Value::table(), ranking = Value::table();
        Value told = Value::table();    // the rounds and their results, under the server's names
        Value round;                    // whose results they are
    };
    KeptForRole<Kept> kept;
    NewerChanges pushed;
    bool areRulesDue = true;
};

inline CoupletMod& coupletMod() { return module<CoupletMod>(); }
