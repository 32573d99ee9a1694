// Presses each button that can be reached from the palace, box by box. The entrances are shared out between suites that
// run side by side, and so are the events of the hub, as all together take minutes.
// More steps from the palace are worth a run after a larger change: STEPS=4 build/dev/tests --gtest_filter='*RefusedTap*'
#pragma once
#include "WalkTest.h"

#include <set>

struct Entrance;

class EveryButton : public WalkTest, public testing::WithParamInterface<std::size_t> {
public:
    static constexpr const char* grey = " (grey)";    // ends the name of one that is

protected:
    using Path = std::vector<std::string>;    // what is pressed on the way, one after another

    void pressAll();

    // Presses the last one; the others have led there. Gives whether it may open something to be looked at, too.
    virtual bool tryButton(const Entrance& entrance, const Path& path, const std::string& look) = 0;

    void arrive(const Entrance& entrance, const Path& path);
    bool press(const std::string& name);    // false if it is gone
    bool closeAll();                        // false if a box closes only by a button of its own, or once it is answered
    bool leave();                           // false if only a new login has led out
    virtual void beforeNewLogin() {}
    virtual bool isTried(const Entrance& /*entrance*/) const { return true; }
    static std::string lookOfTop();
    static bool isLastStep(const Entrance& entrance, const Path& path);    // what it opens is not looked at

    static constexpr std::size_t shares = 12;

private:
    using Tabs = std::set<std::set<std::string>>;    // of the pages on the way

    static std::set<std::string> namesToPress(Tabs& tabs, int mostAlike);
    void comeBack(const Entrance& entrance, const Path& path, const std::string& look);
    void explore(const Entrance& entrance, const Path& path, Tabs tabs = {}, std::set<std::string> tried = {});

    std::set<std::string> explored, events;
};
