// The hub's upper and lower edge.
#pragma once
#include "modules/activities/reusable/ReusableSchedule.h"
#include "scene/activity/reusable/Counter.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/View.h"

struct Edition;

namespace reusable {
inline constexpr float aboveTheScreen = -130;

// The title, the score, the phase and the way back. It makes room for the boxes that ask for it.
class TopBar : public View {
public:
    TopBar(Group& hub, const Edition& edition, Callback<> onBack);

    void showPhase(ReusablePhase phase, std::int64_t opensAfter);

private:
    void addTitle(const Edition& edition);
    void slideTo(float y);

    std::shared_ptr<Panel> phasePlate;
    std::shared_ptr<Text> phaseText;
};

DisplayPtr createBottomBar(const Edition& edition);    // the days and the hours

// With this picture of the activity's pack where that is installed.
ButtonLook withArt(const char* picture, ButtonLook look);
}
