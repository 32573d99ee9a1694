// The run itself. The player holds a finger down while the ladder grows, and lays it by letting go. How far the minister
// has come is what the server says.
#pragma once
#include "engine/display/Text.h"
#include "engine/display/touch.h"
#include "net/OneRequest.h"
#include "scene/ministerRehearse/MinisterRehearseUi.h"
#include "scene/ministerRehearse/Platforms.h"
#include "scene/ministerRehearse/rehearsalTabs.h"
#include "ui/widgets/View.h"

#include <optional>

namespace rehearsalPage {
class LadderGame : public View {
public:
    explicit LadderGame(Rehearsal::Level ofLevel);

private:
    void closed() override { ministerRehearseUi().leaveStep(); }
    void addBoard();
    void showRun();
    bool touch(const TouchEvent& event);
    void pass(double ms);
    void lay();
    void judge();
    void standAnew();
    void endRun();

    const Rehearsal::Level level;
    const Value eventId;
    Gap gap;
    std::optional<double> held;    // ms, while the ladder grows
    enum { still, laying, laid, walking } minister = still;
    bool isLeaving = false;                                                        // once he stands still
    enum class Outcome { unknown, crossed, missed } outcome = Outcome::unknown;    // of the last ladder
    std::string record;                                                            // that it has broken, if any

    std::shared_ptr<Platforms> platforms;
    GroupPtr run;
    std::shared_ptr<Text> hint;
    OneRequest asking{*group()};
};
}
