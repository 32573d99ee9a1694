// Counts down to the end of a ranking, and from there to the end of the time in which its awards can be claimed.
// Its place is the middle of its left edge.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/Text.h"
#include "value/value.h"

inline constexpr double rebuildDelay = 100;    // ms from the news that a ranking has ended to showing its outcome

class RankingClock : public Group {
public:
    explicit RankingClock(float width);

    // Of a record with `EndTime` and perhaps `AwardEndTime`. It waits `linger` seconds at zero before it goes on.
    void start(const Value& record, int linger = 0);
    void stop();

    bool hasEnded() const { return phase != Phase::ranking; }
    bool showsAwardTime() const { return hasEnded() && awardEnd; }

    // Each once after a start, and only for a moment that passes while it runs.
    Callback<> onEnd = {}, onAwardEnd = {};

private:
    enum class Phase { ranking, awards, over };
    Phase phaseAt(std::int64_t now, int linger) const;
    void tick(int linger);
    void show();

    const float room;
    std::int64_t end = 0;
    std::optional<std::int64_t> awardEnd;
    Phase phase = Phase::ranking;
    Timer::Handle ticks;
    std::shared_ptr<Text> label, digits;
};
