#pragma once
// A popup of the current cross-server ranking that fills the screen: its scene, its name and its round buttons.
#include "net/OneRequest.h"
#include "scene/activity/ActivityScreen.h"

class CrossRankScreen : public ActivityScreen {
protected:
    explicit CrossRankScreen(const std::string& background);

    // The buttons of the upper right corner, of which the back key does the same as the first, and those below them,
    // counted from 0
    void addReturnButton(Callback<> pressed);
    void addRulesButton(Callback<> pressed);
    static Point sidePlace(int number);
    std::shared_ptr<Button> addSideButton(int number, const char* glyph, const char* label, Callback<> pressed);
    void addSaintButton(int number, Value score);

    void addPeriod(const std::string& label, const Value& start, const Value& end);
    void returnToHub();    // if the player came from there; else it just leaves

private:
    OneRequest saints{*group()};
};
