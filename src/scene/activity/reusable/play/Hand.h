// The emperor's hand, which throws items from the lower edge of the screen.
#pragma once
#include "engine/Callback.h"
#include "engine/display/PictureName.h"
#include "ui/widgets/Sprite.h"

namespace reusable {
class Hand {
public:
    explicit Hand(Group& screen);

    void clench();    // while the finger is down
    void swing() { play("show1"); }
    void withdraw() { play("show"); }    // nothing is thrown after all

    // Gives the item, which flies in an arc and stays where it lands.
    DisplayPtr throwItem(Group& parent, const PictureName& picture, Point target, Callback<> landed);

private:
    void play(const std::string& sequence);

    SpritePtr hand;
    DisplayPtr ring;    // tells of the held touch where the hand has no art
};
}
