// A walk that follows the red dots: whatever waits on a page was announced on the way there, each mark leads to a thing
// that is marked, and once everything was claimed the marks are gone.
//     expectTrueMarks([this] { visit("Tea"); }, [] { return hasNews(); });    // comes, looks at each tab, claims all
//     waitForSyncs();
//     expectAllClaimed([this] { visit("Tea"); }, [] { return hasNews(); });
#pragma once
#include "WalkTest.h"

#include <set>

class MarkWalk : public WalkTest {
protected:
    using Way = std::function<void()>;    // to the page, from the main screen or from a hub
    using Ask = std::function<bool()>;    // whether that way is marked

    void expectTrueMarks(const Way& way, const Ask& isLit);
    void expectAllClaimed(const Way& way, const Ask& isLit);
    static void waitForSyncs();             // one of each kind
    static std::string unreachedGoals();    // on any tab of the page that is open, such as "Tasks (3/5)"

    // Besides claiming, does what the marks call for, and follows them into the boxes and pages that they open.
    bool followsMarks = false;

    void open(const Way& way);    // also closes what lies over the page

private:
    static constexpr int mostClaims = 60;
    struct Followed {
        std::set<std::string> ways;
        int claims = 0;
    };

    void goBackTo(const std::function<bool()>& isThere);
    void expectMarksInside(bool wasLit, const Ask& isLit);
    void claimHere(int& claims);
    void followMarks(const std::string& way, int depth, Followed& followed);
    void claimEverything(const Way& way);
};
