// The rankings of the contest, and what it pays for ranks, for its pass, for steps of study time and of battles, and
// for study levels.
#pragma once
#include "modules/expeditions/crossContend/Subject.h"
#include "modules/timed/passCard.h"

class ContendAwardMod : public crossContend::Subject {
public:
    static constexpr PassUnlocks passUnlocks{4, 5};

    void getCrossContendRankList(int ranking, Reply done, int lastPlace = 99);    // places count from 0
    static Value getCrossContendRankAwardData(int ranking);
    void getCrossContendRankAward(int ranking, Reply done);

    static Value getActiveCfg(const Value& stageId = {});    // without an id all rows of the pass
    static std::int64_t getCrossContendLevel(const Value& wisdom) { return passLevel(getActiveCfg(), wisdom); }
    static Value card();
    static Value getCrossContendSpecialAwardlist();    // all that the special track gives
    void getCrossContendActiveAward(const Value& stageId, Reply done);
    void getOneKeyActiveAward(Reply done);

    // The steps of a day. They are claimed by their positions.
    enum StepType { studyTime = 1, battles };
    struct Steps {
        Value rows, reached, claimed;
        bool canClaim(int position) const;
    };
    static Value getStudyProcessCfg() { return records().studySteps; }
    static Value getFightProcessCfg() { return records().fightSteps; }
    static Steps stepsOf(StepType type);
    void receiveStageAward(StepType type, const Value& processId, Reply done);

    struct LevelAward {
        std::int64_t level, state;    // 1: it can be claimed
    };
    static LevelAward getStudyAwardStatus();    // the one to show
    void takeStudyAward(const Value& level, Reply done);

private:
    static void takePassClaims(const Value& reply);
    void takeStepAwards(const Value& reply) const;
    static void beginNewDay();
};

inline ContendAwardMod& contendAwardMod() { return module<ContendAwardMod>(); }
