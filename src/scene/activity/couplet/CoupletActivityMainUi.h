// The screen on which the couplets of a round are answered, until the round closes.
#pragma once
#include "engine/display/Text.h"
#include "net/OneRequest.h"
#include "scene/activity/ActivityScreen.h"

class CoupletActivityMainUi : public ActivityScreen {
public:
    static void mainUi() { openView<CoupletActivityMainUi>(); }
    CoupletActivityMainUi();

private:
    void tick();

    const std::int64_t opening, closing;    // of the round, in server seconds
    std::shared_ptr<Text> usedTime, progress;
    OneRequest ranking{*group()};
};
