// On the screen of a cross-server event: the way to what it pays into the season.
#pragma once
#include "event/EventManager.h"
#include "net/OneRequest.h"
#include "ui/widgets/Button.h"

class SeasonAwardButton : public Group {
public:
    SeasonAwardButton(Value eventId, Value eventType);

private:
    void ask();
    void showRed();

    const Value activityId, activityType;
    std::shared_ptr<Button> button;
    OneRequest asking{*this};
    Listener onClaim{[this](Value) { showRed(); }};
};
