// The boss activity as the practice account meets it.
#pragma once
#include "PracticeTest.h"
#include "scene/activity/reusable/Edition.h"

class HubFixture : public PracticeTest {
protected:
    static constexpr int cross = 0;    // in place of a theme

    static Value setup() { return court().state("Reusable"); }
    static Value itemRow(int itemId, bool isCross = false);

    void visit(int theme, const std::string& language = "en");    // logs in anew and opens the hub
    void openHub() const;
    ReusableMod& mod() const { return (isCross ? crossEdition() : normalEdition()).mod(); }

    // Each waits until the screen has come to rest.
    static void press(const std::string& text, int fromTop = 0);    // 0: the last that says so
    static void pressAt(Point point);
    static void leaveHub() { pressAt({1080, 48}); }
    static void closeBox(float width, float height = 548) { pressAt({568 + width / 2 - 16, 320 - height / 2 + 16}); }

    static bool shows(const std::string& text);    // as a part of a text, or of texts that follow each other
    static int count(const std::string& text);

private:
    bool isCross = false;
};
