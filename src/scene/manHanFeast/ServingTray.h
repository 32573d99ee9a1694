// The tray in the middle of the feast's table: the dish to be served and the one after it, where it is aimed, and its
// flight.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "scene/manHanFeast/Brook.h"

class Image;

class ServingTray : public Group {
public:
    ServingTray();

    void show(int inHand, int next);    // ball values
    void holdKnife(bool isHeld);        // in place of the dish
    void aim(Point towards, const std::optional<brook::Target>& target);
    void endAim();

    double serve(int dish, Point stop);    // how long it flies, in ms; it stays there until
    void takeBack();                       // the dish returns to the hand, or
    void giveUp();                         // the line has it

private:
    void turnTo(Point towards);

    std::shared_ptr<Image> tray, knife;
    GroupPtr hand, after, line, ghost, flying;
    std::vector<std::shared_ptr<Image>> dots;
    int shownDish = 0;
};
