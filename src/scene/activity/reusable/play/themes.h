// What each theme of the boss activity puts on the inside screen.
#pragma once
#include "scene/activity/reusable/inside/BossBar.h"
#include "scene/activity/reusable/play/PlayArea.h"

namespace reusable {
// Why nothing is played, as the places in the texts OTHER_TXT.
enum class Status { none, opensIn, bossFled, allQuiet, allDefeated, closedForToday, eventOver };

struct Theme {
    int number;
    const char* openBgPath;
    const char* closeBgPath = nullptr;    // none: the open one stays
    const char* skinScene;                // where their art is absent
    std::shared_ptr<PlayArea> (*mainFunc)(Arena);
    DisplayPtr (*openFunc)() = nullptr;                             // behind the play area, and shown with it
    DisplayPtr (*placeholder)(const Edition& edition) = nullptr;    // in its place while it is hidden
    DisplayPtr (*springFun)() = nullptr;                            // over it, in every phase
    BarLayout bar = {};
    Status withoutBoss = Status::allDefeated;
    bool isPlayedWithoutBoss = false;
    bool hasCrossingTicker = false;    // else its lines are stacked
};

const Theme& themeOf(const Edition& edition);    // of its present activity; the first for one that is unknown

std::shared_ptr<PlayArea> createHoldArea(Arena arena);
std::shared_ptr<PlayArea> createCanisterArea(Arena arena);
std::shared_ptr<PlayArea> createThrowArea(Arena arena);
std::shared_ptr<PlayArea> createTossArea(Arena arena);
std::shared_ptr<PlayArea> createLauncherArea(Arena arena);
std::shared_ptr<PlayArea> createTreeArea(Arena arena);
std::shared_ptr<PlayArea> createInstrumentArea(Arena arena);
DisplayPtr createDimmedBoss(const Edition& edition);
DisplayPtr createBeast();
}
