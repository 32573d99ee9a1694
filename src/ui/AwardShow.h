// Awards fly in one after another, rest, and fly off.
#pragma once
#include "ui/boxes.h"

class AwardShow : public Group {
public:
    explicit AwardShow(const AwardEffect& effect);
    void play();    // once it stands on the screen; then it goes by itself

private:
    const bool notInBag;
    Callback<> finished;
};
