// The line of dishes on the feast's table, and how a shot at it plays out. The game's screen and the practice server
// settle every shot by these same rules. It knows no screen and no request.
#pragma once
#include "value/value.h"

#include <functional>
#include <vector>

namespace feast {
using Dishes = std::vector<int>;    // ball values, the newest first and the head of the line last

// Dishes that went together, as the line stood at that moment. Places count from 0.
struct Run {
    int first, count;
    bool operator==(const Run&) const = default;
};

struct Outcome {
    std::vector<Run> runs;    // one after another; their number is the combo
    int score = 0, delicacies = 0;

    int combo() const { return int(runs.size()); }
};

// What the helping items do: `Kind` of TcItemBanquetCheat.
enum class Helping { carve = 1, moveBack, doubleScore, vitality };

class DishLine {
public:
    static constexpr int most = 40;    // so many reach the end of the table, and the game is lost
    static constexpr int leastRun = 3;
    static constexpr int fannedBack = 6;    // dishes that go back by a helping item

    DishLine() = default;
    explicit DishLine(const Value& field);
    Value field() const;

    const Dishes& dishes() const { return line; }
    int length() const { return int(line.size()); }
    bool isFull() const { return length() >= most; }

    // The dish takes a place between others, or at either end. If it stands in a run, that goes; so does each new run
    // that forms where the gap closes.
    Outcome serve(int place, int dish);
    Outcome carve(int place);    // takes a dish away with the two on either side, whatever they are
    int moveBack(int count);     // so many roll out at the entrance, but one stays. Returns how many did
    void letIn(const Value& newest);

private:
    Run runAt(int place) const;
    void takeAway(Run run, Outcome& outcome);
    void closeGap(int place, Outcome& outcome);

    Dishes line;
};
}
