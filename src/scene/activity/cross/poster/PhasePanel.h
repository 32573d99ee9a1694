#pragma once
// The lower part of the poster: who will take part or who leads, the time left, and the way to the leaderboard. It
// stays in the phase in which it was opened.
#include "engine/Callback.h"
#include "net/OneRequest.h"
#include "ui/widgets/View.h"

class Button;

class PhasePanel : public View {
public:
    static constexpr float width = 472;
    PhasePanel(Group& poster, Point topMiddle);

private:
    void addPreheat();
    void addContestants();
    void addRunning();
    void showRemainTime(const std::string& label, const Value& endTime, Callback<> onFinish = {});
    void updateCrossActivityRed();
    void openLeaderboard();

    GroupPtr countdown;
    std::shared_ptr<Button> open;
    OneRequest opening{*group()};
};
