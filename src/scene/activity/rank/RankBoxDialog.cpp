/*
 * Puts the award list of one ranking into a box with a rope button, and hands over to the posters
 * or to the single ranking's screen, depending on where it was opened.
 */
#include "scene/activity/rank/RankBoxDialog.h"

#include "scene/activity/activityLook.h"
#include "scene/activity/award/EmperorListDialog.h"
#include "scene/activity/award/awardBox.h"
#include "scene/activity/rank/RankPosterDialog.h"
#include "scene/activity/rank/RankSpecificDialog.h"

namespace {
// It brings its own button, as the panel is cleaned before the box goes.
BoxFrame frameOf(const Value& ranking) {
    BoxFrame frame = awardBoxFrame(activityLook::rankingNameOf(ranking["ActivityType"]));
    frame.useStackPopup = frame.hasCloseButton = false;
    return frame;
}
}

void RankBoxDialog::open(const Value& ranking, From from) {
    if (ranking) openView<RankBoxDialog>(ranking, from);
}

RankBoxDialog::RankBoxDialog(const Value& ranking, From from) : ActivityScreen(frameOf(ranking)) {
    constexpr float inwards = 16;
    const auto panel = box().content()->add<EmperorListDialog>(EmperorList{.id = ranking["ActivityId"]});
    // A plain pointer is enough, as button and panel sit in the same box.
    const GroupPtr rope = ropeButton({.onRelease = [this, panel = panel.get()] {
        panel->clean();
        leave();
    }});
    rope->setXY(awardBoxSize.width - inwards, inwards);
    box().content()->insert(rope);
    // The ranking is captured by value, since the reference passed to the constructor may be gone
    // when this runs.
    handOver([=] { from == posters ? RankPosterDialog::openAt(ranking) : RankSpecificDialog::open(ranking); });
}
