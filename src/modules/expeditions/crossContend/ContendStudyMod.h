// A study that runs: collecting its wisdom, speeding it up, and leaving it early for gold. Any of the replies may tell
// instead that the server has ended it; the callback then does not run, and `ContendLeaveMod` takes over.
#pragma once
#include "modules/expeditions/crossContend/Subject.h"

class ContendStudyMod : public crossContend::Subject {
public:
    // Why the box with a study's awards is shown
    enum Popup { collected = 1, spedUp, closedForToday = 4, contestOver, leftEarly };

    // `forwardly`: the player asked for it, and is shown the awards or told why there are none. `failed` runs whenever
    // `done` does not.
    void getCrossContendLearnAwardInfoData(bool forwardly, Reply done, Popup popup = collected, Callback<> failed = {});
    void getCrossContendLearnThinkInfoData(bool isTen, Callback<> done);    // spends speed-ups
    void getCrossContendUseItemAddInfoData(int count, Callback<> done);     // turns items into speed-ups
    // Spends items at once, in the academy that was chosen for entry. The reply stays as `learnBuffData`.
    void getCrossContendUseLearnBuffInfoData(Callback<> done, int count = 1);

    struct ExitPrice {
        Value cost;
        int steps;    // in which the price rises
    };
    static ExitPrice getExitStudyCostume();
    // `onEnd` runs if the study had ended already, and after a refusal.
    void exitStudyAward(const Value& type, const Value& id, Callback<> onLeft, Callback<> onEnd);

    static Value crossContendSortLearnAward(const Value& awards);    // a copy, in the order in which they are shown

private:
    static Value ownAcademy() { return picked(records().ownAcademy, {"AcademyType", "AcademyId"}); }
    void takeCollection(const Value& reply, bool forwardly, Popup popup) const;
    void takeSpeedUp(const Value& reply) const;
    void takeLeaving(const Value& reply, const Value& academy, const Callback<>& onLeft) const;
    static void takeRank(const Value& reply);
};

inline ContendStudyMod& contendStudyMod() { return module<ContendStudyMod>(); }
