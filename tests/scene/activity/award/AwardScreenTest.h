// A player in a client that knows a title and the resources, and the ways to look at the award screens.
#pragma once
#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "ui/Finger.h"
#include "ui/shown.h"

#include <algorithm>

class AwardScreenTest : public ClientTest {
protected:
    AwardScreenTest() { enter(); }

    void enter() {
        login({{"TbRole", {{"Sex", 1}}}});
        agree(90103);    // no order waits, or the login would ask once more while something is counted
        setTable("TcItemType", R"([{"ItemType": 200, "ItemLv": 3}, {"ItemType": 201, "ItemLv": 2},
            {"ItemType": 202, "ItemLv": 5}, {"ItemType": 203, "ItemLv": 4}])");
        setTable("TcTitle", R"([{"TitleId": 83, "Name": "Lord of the Isles", "ActivityClass": 4, "ActivityType": 1}])");
    }

    // Those that the winner of a rank activity of type 1 gets.
    void addWinnersClothes() {
        setTable("TcItemType", R"([{"ItemType": 11, "CfgTable": "TcItemClothes", "KeyName": "ItemId"}])");
        setTable("TcItemClothes", R"([{"ItemId": 8, "Sex": 0, "ActivityType": 1, "Name": "Victor's Gown"},
            {"ItemId": 9, "Sex": 1, "ActivityType": 1, "Name": "Victor's Robe"}])");
    }

    static std::string screenText() {
        std::string all;
        for (const std::string& text : shownTexts()) all += text;
        return all;
    }
    // A line of several colours is several texts, without the blanks between them.
    static bool says(std::string words) {
        std::string all = screenText();
        for (std::string* text : {&all, &words}) std::erase(*text, ' ');
        return all.find(words) != std::string::npos;
    }

    // Both wait for what they set off.
    static void press(const std::string& text) {
        tapText(text);
        passTime(300);
    }
    static void pullRope(float boxWidth = 856, float boxHeight = 548) {
        tapAt((contentWidth + boxWidth) / 2 - 16, (contentHeight - boxHeight) / 2 + 16);
        passTime(300);
    }

    void reach(const char* date) {
        setNow(date);
        passTime(1000);
    }
    void look(const std::string& name) {
        passTime(400);
        picture(name);
    }
};
