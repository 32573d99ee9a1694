// The champion chooses one of two garments.
#pragma once
#include "net/OneRequest.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/award/final/FinalAward.h"

class ClothesPickDialog : public ActivityScreen {
public:
    explicit ClothesPickDialog(std::shared_ptr<FinalAward> finalAward);

private:
    void addChoice(const Value& row, float x);
    void choose(const Value& row);

    const std::shared_ptr<FinalAward> award;
    // Holds the button of each choice, so that one switch hides them together.
    GroupPtr buttons;
    // Shared by the choices: while it is open, `choose` ignores further presses.
    OneRequest choosing{*group()};
};
