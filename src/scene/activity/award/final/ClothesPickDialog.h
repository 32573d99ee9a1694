// The champion chooses one of two garments.
#pragma once
#include "net/OneRequest.h"
#include "scene/activity/ActivityScreen.h"

class ClothesPickDialog : public ActivityScreen {
public:
    ClothesPickDialog(Value finalAward, const Value& clothes);

private:
    void addChoice(const Value& row, float x);
    void choose(const Value& row);

    const Value award;
    GroupPtr buttons;
    OneRequest choosing{*group()};
};
