// The inside screen of the boss activity at noon of its second day, with a server that the test speaks for.
#pragma once
#include "ClientTest.h"
#include "engine/display/Image.h"
#include "ui/Finger.h"
#include "ui/shown.h"

class InsideFixture : public ClientTest {
protected:
    static constexpr int cross = 0;    // in place of a theme
    static constexpr Point onTheBoss{568, 440}, onTheHighBoss{568, 330};
    static constexpr std::array allThemes{1, 2, 3, 4, 5, 6, cross};
    static constexpr std::array automaticThemes{1, 2, 3, 4, 6, cross};
    static constexpr const char* silver = R"({"AddScore": 7, "AwardList": [[200, 0, 1500]]})";

    struct Visit {
        int theme = 1;
        int items = 30, itemId = 1;
        const char* activity = "{}";    // what differs from a first boss of three who stands
        const char* state = R"({"BossHp": 300})";
        const char* now = "2026-05-02 12:00:00";
    };
    InsideFixture();
    void open(const Visit& visit);    // logs in anew
    void leave() const { tapAt(1080, 52); }

    void attack() const;
    int asked(int action) const { return unanswered.contains(action) ? unanswered.at(action) : 0; }
    int openRequests(int action = 3) const { return asked(firstAction + action); }    // by the last digit
    Value reply(const char* json = "{}", int action = 3);
    void refuse() { answer(firstAction + 3, {{"Stat", 1}, {"Info", "No"}}); }
    void showState(const char* json);

    static bool shows(const std::string& text);
    static int count(const std::string& file) { return int(shownImages(file).size()); }
    // For the panel with what was won. Gives the time that it took, or 0 if none came.
    static int waitForPanel() {
        for (int ms = 50; ms <= 4000; ms += 50)
            if (passTime(50); shows("You Receive")) return ms;
        return 0;
    }

    int timesClosed = 0;

private:
    int theme = 1, firstAction = 0;
    std::map<int, int> unanswered;    // by action
};
