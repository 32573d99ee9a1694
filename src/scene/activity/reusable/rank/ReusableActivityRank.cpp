/*
 * A screen frames the rank awards in a box and puts its own rope button in the corner. Opening it
 * asks for the top of the activity to be hidden, and closed() asks for it back, so the two events
 * must stay paired. Event names go through the edition.
 */
#include "scene/activity/reusable/rank/ReusableActivityRank.h"

#include "configs/CfgManager.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/award/awardBox.h"
#include "scene/activity/reusable/rank/ReusableAwardListDialog.h"

namespace {
BoxFrame frame() {
    BoxFrame frame = awardBoxFrame(cfgManager().contents("NAME_TXT_CFG")["TITLE_TXT"][33].text());
    frame.hasCloseButton = false;    // its own goes by the event
    return frame;
}

class ReusableActivityRank : public ActivityScreen {
public:
    explicit ReusableActivityRank(const Edition& of) : ActivityScreen(frame()), edition(of) {
        constexpr float inwards = 16;
        eventManager().dispatchEvent(edition.event("reusable_activity_hide_top"));
        box().content()->add<ReusableAwardListDialog>(edition);
        const std::string closeEvent = edition.event("removeResuableActivity_rank");
        hear(closeEvent, [this](const Value&) { leaveSoon(); });
        // The button sends the event heard above instead of closing the screen itself, so a press
        // and an outside sender take the same way out.
        const GroupPtr close = ropeButton({.onRelease = [closeEvent] { eventManager().dispatchEvent(closeEvent); }});
        box().content()->insert(close);
        close->setXY(awardBoxSize.width - inwards, inwards);
    }

private:
    void closed() override {
        eventManager().dispatchEvent(edition.event("reusable_activity_show_top"));
        eventManager().dispatchEvent(edition.event("update_reusable_all_rank_redPoint"), Value::table());
    }

    // Kept by reference: the edition must outlive the screen.
    const Edition& edition;
};
}

void showReusableActivityRank(const Edition& edition) { openView<ReusableActivityRank>(edition); }
