// Where the cooks gather before a game. It shows in four pictures how to play.
#pragma once
#include "modules/social/barbecue/PlayedGame.h"
#include "scene/barbecue/words.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/UiCommon.h"

namespace barbecue {
class WaitingRoom : public Group {
public:
    explicit WaitingRoom(PlayedGame& played);

    void show();    // who is there, and ready

private:
    void addLessons();
    void addSeats(const Value& players);
    void goOn();

    PlayedGame& game;
    GroupPtr seats;
    std::shared_ptr<Button> button;
    std::string shown, label;
    OneRequest asking{*this};
};
}
