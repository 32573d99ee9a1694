/*
 * Checks in four languages that the palace's tip stays away while the main dialog is hidden and
 * appears once it is shown again.
 */
#include "PracticeTest.h"
#include "modules/court/throneRoom/ThroneRoomMod.h"
#include "ui/shown.h"

using PracticePalaceTest = PracticeTest;

TEST_F(PracticePalaceTest, ItsTipsSpeakThePlayersLanguageAndRestBehindAFullScreen) {
    for (const auto& [language, tip] : {std::pair{"en", "The taxes are ready to levy."}, {"th-la", "ถึงเวลาเก็บภาษีแล้ว"},
             {"vi-vn", "Đã đến lúc thu thuế."}, {"ru-ru", "Пора собирать налоги."}}) {
        enter(language);
        // The levy is ready before the dialog hides, so there is a tip to hold back.
        throneRoomMod().updateLevyFlag(true);
        eventManager().dispatchEvent("__main_dialog_hide_effect");
        passTime(2000);
        EXPECT_FALSE(isShown(tip));
        eventManager().dispatchEvent("__main_dialog_show_effect");
        passTime(2200);
        EXPECT_TRUE(isShown(tip));
        picture(std::string("main_") + language);
    }
}
