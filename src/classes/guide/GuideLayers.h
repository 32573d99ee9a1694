// All that a tutorial puts on the screen, in its order: the blocker over the game, the steps' elements, and the fade
// above them.
#pragma once
#include "classes/guide/GuideSounds.h"
#include "engine/display/Group.h"
#include "event/EventManager.h"

class Dialogue;
class Guide;
class GuideTips;
class HoleMask;
class Scenery;

class GuideLayers {
public:
    static GroupPtr newRoot();    // of the elements
    explicit GuideLayers(Guide& guide);
    ~GuideLayers();

    void showDelayMask(bool isLongWait);    // the player cannot act until the next step shows
    void show(const Value& step);
    void createTransitionMask(const Value& fade);
    void removeVideo();
    void toFront();
    void clean();

private:
    void createVideo(const Value& video, double delay);
    void createSkipBtn(const Value& skip);
    void skipPressed(const Value& skip);
    void removeSkipBtn();
    void coverMargins(bool isCovered);

    Guide& guide;
    const GroupPtr localGroup;
    DisplayPtr mask, delayMask, transitionMask;
    std::unique_ptr<Scenery> scenery;
    std::shared_ptr<Dialogue> dialogue;
    std::shared_ptr<HoleMask> hole;
    std::shared_ptr<GuideTips> tips;
    GroupPtr fingerTipGroup, slidingTxtGroup, multipleMasksGroup, multipleFingerTips, videoGroup, skinGroup;
    GuideSounds sounds;
    bool areMarginsCovered = false;
    Listener onCleanSkip{[this](Value) { removeSkipBtn(); }};
};
