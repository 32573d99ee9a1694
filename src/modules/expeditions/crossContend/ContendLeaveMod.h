// The end of a study that the server has ended, which it tells with an `OfflineAward` in whatever reply comes next.
// The study is then collected a last time, its awards are shown, and its ministers die. While that goes on, the
// player's record has `died` set, and further replies with the award start nothing.
#pragma once
#include "modules/expeditions/crossContend/Subject.h"

#include <optional>

class ContendLeaveMod : public crossContend::Subject {
public:
    enum Reason { drivenOut = 1, withoutLoss = 3, closed = 5 };

    // Whether the reply has such an award. If so, that gets the reply's `StudyTime`.
    static bool noteStudyTime(const Value& reply);
    // Whether the reply tells of an end that is not being settled. If so it is routed, and the end waits.
    bool takeEnd(const Value& reply);
    void leaveAtOnce(const Value& reply);    // even while an end is being settled
    void forgetEnd() { ending.clear(); }     // a new study has begun

    bool getCrossContendLevelData() const { return ending->waits; }    // whether an end waits to be settled
    void crossContendLeaveAcademyFunc();                               // settles the end that waits

private:
    struct Ending {
        bool waits = false;
        Value award;                             // as it was told: later replies may bring an empty one
        std::optional<std::int64_t> ranOutAt;    // by the records as they were before the reply that ended the study
    };

    void init() override { ending.clear(); }
    void collect(const Value& award);
    void showAwards(const Value& reason, const Value& award, const Value& reply);
    void cleanUp(const Value& reason);

    KeptForEvent<Ending> ending{*this};
};

inline ContendLeaveMod& contendLeaveMod() { return module<ContendLeaveMod>(); }
