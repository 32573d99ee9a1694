// The feast's table as it can be seen: the brook between the kitchen's hatch and the throne, the tray, and words that
// rise over them.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Text.h"

class DishRow;
class ServingTray;

class FeastTable : public Group {
public:
    explicit FeastTable(TouchListener touched);

    static constexpr int few = 10;    // places that are left before the line reaches the throne: it begins to glow
    void showRoom(int placesLeft);
    void showHint(const std::string& text) { hint->setText(text); }

    void showGain(Point at, const std::string& gain);
    void showPraise(const std::string& word);    // in place of the one before
    void showNews(const std::string& text);

    std::shared_ptr<DishRow> row;
    std::shared_ptr<ServingTray> tray;

private:
    void addThrone();
    DisplayPtr addWord(Point at, const std::string& word, float size, double time);

    DisplayPtr alarm, praise;
    std::shared_ptr<Text> room, hint;
    GroupPtr words;
};
