// The attacks that the player has met, in his academy and in the battles for the top ranks. A replay puts one on show,
// in the place of his own line-up and opponent.
#pragma once
#include "modules/expeditions/crossContend/Subject.h"
#include "modules/timed/PagedList.h"

class ContendRecordMod : public crossContend::Subject {
public:
    static constexpr int pageSize = 6, nextPage = 0;

    void enterStudyRecord(int page, Reply done);
    void enterFightRecord(int page, Reply done) { turn(&Lists::fights, 18135, page, done); }
    Value getStudyHistory() const { return tableOr(*firstStudyPage); }
    Value getFightHistory() const { return tableOr(lists->fights.firstPage()); }

    void reviewStudyRecord(const Value& entry, Callback<> done);
    void getCrossContendTopRankReviewBattleData(const Value& entry, Reply done);

    void enterCrossContendJoinBattleBoard(const Value& allianceId, Reply done) {
        ask(18113, {{"AllianceId", allianceId}}, done);
    }

private:
    struct Lists {
        PagedList studies, fights;
    };

    void init() override { lists.clear(); }
    void turn(PagedList Lists::*list, int action, int page, Agreed done);

    KeptForEvent<Lists> lists{*this};
    KeptForEvent<Value> firstStudyPage{*this};
};

inline ContendRecordMod& contendRecordMod() { return module<ContendRecordMod>(); }
