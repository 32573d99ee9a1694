#include "scene/activity/reusable/play/themes.h"

#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/play/fireworks.h"

namespace reusable {
namespace {
constexpr std::array insideThemeTable{Theme{1, "reusable_activity_inside_bg_1_open",
                                          "reusable_activity_inside_bg_1_close", "scene_court", createHoldArea},
    Theme{2, "reusable_activity_inside_bg_2_open", "reusable_activity_inside_bg_2_close", "scene_court",
        createCanisterArea},
    Theme{.number = 3,
        .openBgPath = "reusable_activity_inside_bg_3_open",
        .closeBgPath = "reusable_activity_inside_bg_3_close",
        .skinScene = "scene_garden",
        .mainFunc = createThrowArea,
        .placeholder = createDimmedBoss},
    Theme{4, "reusable_activity_inside_bg_4", nullptr, "scene_palace", createTossArea},
    Theme{5, "reusable_activity_inside_bg_5", nullptr, "scene_night", createLauncherArea},
    Theme{.number = 6,
        .openBgPath = "reusable_activity_inside_bg_6_open",
        .closeBgPath = "reusable_activity_inside_bg_6_close",
        .skinScene = "scene_night",
        .mainFunc = createTreeArea,
        .openFunc = createFestiveSky,
        .isPlayedWithoutBoss = true}};

constexpr Theme crossTheme{.number = 1,
    .openBgPath = "reusable_activity_inside_bg_1_open",
    .skinScene = "scene_palace",
    .mainFunc = createInstrumentArea,
    .springFun = createBeast};
}

const Theme& themeOf(const Edition& edition) {
    if (edition.isCross) return crossTheme;
    const auto found = std::ranges::find(insideThemeTable, edition.mod().theme(), &Theme::number);
    return found == insideThemeTable.end() ? insideThemeTable.front() : *found;
}
}
