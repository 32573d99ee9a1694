// A feast with all of its subjects. The feast of the player's own server and that across servers are both one.
#pragma once
#include "modules/games/manHanFeast/FeastAwards.h"
#include "modules/games/manHanFeast/FeastDraw.h"
#include "modules/games/manHanFeast/FeastShots.h"

class Feast : public FeastEvent {
public:
    FeastShots shots{*this};
    FeastDraw draw{*this};
    FeastAwards awards{*this};

    // What the screens note until the next login.
    bool getManHanFeastSpecialFuncFlag() const { return noted.specialFunc; }
    void setManHanFeastSpecialFuncFlag() { noted.specialFunc = true; }
    bool getManHanFeastCloseTipFlag() const { return noted.closeTip; }
    void setManHanFeastCloseTipFlag() { noted.closeTip = true; }

protected:
    explicit Feast(const feast::Edition& of) : FeastEvent(of) {}

    void init() override { forgetEvent(); }
    void forgetEvent() override {
        FeastEvent::forgetEvent();
        shots.reset();
        draw.reset();
        awards.reset();
        noted = {};
    }

private:
    struct Noted {
        bool specialFunc = false, closeTip = false;
    } noted;
};
