// The live room. The server only decides the scores: every client plays a match out by itself, once a day, and the same
// seed places the same goals on all of them.
#pragma once

#include "modules/games/football/Subject.h"

class FootballLiveMod : public football::Subject {
public:
    // Red and blue, each with the pairs {number, frame} of the chances that become its goals. `chances` holds the
    // frames of both sides. If one of them has too few, neither scores.
    static Value calculateGoalRecord(const Value& seed, const Value& chances, std::int64_t red, std::int64_t blue);

    // Today's two replays, each empty until it has run: {date, goalRecord: such a pair of lists for each period,
    // frameRecord: the frame at which each period ends}.
    Value getLocalMatchData() const { return Value::list({replayOf(1), replayOf(2)}); }
    Value getCurrentMatchRecord() const;
    static std::int64_t startOfPeriod(const Value& replay, int period);    // a frame

    struct Period {
        static constexpr int over = 4;
        int number;
        std::int64_t framesInto;
    };
    Period getSmallMatchStageAndPassTime() const;
    bool checkShowMatchResult(int match) const;

    // Plays those of today's matches out that have not been, and then raises "football_test_running_end". `holds` is let
    // go of however the check ends.
    void checkRunMatchTest(int match = 1, std::shared_ptr<void> holds = {});
    bool footballRunningTest() const { return !running.expired(); }
    void getLiveData(Reply done = {});
    void enterLiveRoom();

private:
    void init() override { running.reset(); }
    Value replayOf(int match) const;
    void checkNextMatch(int after, std::shared_ptr<void> holds);

    std::weak_ptr<char> running;    // held by the request and the completion of a replay
};

inline FootballLiveMod& footballLiveMod() { return module<FootballLiveMod>(); }
