// A walk that follows the red dots: whatever waits on a page was announced on the way there, each mark leads to a thing
// that is marked, and once everything was claimed the marks are gone.
//     expectTrueMarks([this] { visit("Tea"); }, [] { return hasNews(); });    // comes, looks at each tab, claims all
//     backToPalace();
//     passTime(minute);                                                       // the next sync
//     expectAllClaimed([this] { visit("Tea"); }, [] { return hasNews(); });
#pragma once
#include "WalkTest.h"

class MarkWalk : public WalkTest {
protected:
    using Way = std::function<void()>;    // to the page, from the main screen or from a hub
    using Ask = std::function<bool()>;    // whether that way is marked

    void expectTrueMarks(const Way& open, const Ask& isLit);
    void expectAllClaimed(const Way& open, const Ask& isLit);

private:
    void expectMarksInside(bool wasLit);
    void claimEverything();
};
