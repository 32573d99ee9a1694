/*
 * Constant tables describe what the inside screen is made of for a theme, and a lookup picks the
 * entry for an edition. An entry leaves out what keeps the default of Theme, such as the status
 * allDefeated or the closed background. The factories are stored as plain function pointers, so
 * choosing a theme creates nothing yet. Entries live as long as the program, so a reference to one
 * may be kept.
 */
#include "scene/activity/reusable/play/themes.h"

#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/play/fireworks.h"

namespace reusable {
namespace {
constexpr Point highBar{568, 206};

constexpr std::array insideThemeTable{
    Theme{.number = 1,
        .openBgPath = "reusable_activity_inside_bg_1_open",
        .closeBgPath = "reusable_activity_inside_bg_1_close",
        .skinScene = "scene_court",
        .mainFunc = createHoldArea,
        .bar = {.barTxt = 1}},
    Theme{.number = 2,
        .openBgPath = "reusable_activity_inside_bg_2_open",
        .closeBgPath = "reusable_activity_inside_bg_2_close",
        .skinScene = "scene_court",
        .mainFunc = createCanisterArea,
        .bar = {.place = highBar}},
    Theme{.number = 3,
        .openBgPath = "reusable_activity_inside_bg_3_open",
        .closeBgPath = "reusable_activity_inside_bg_3_close",
        .skinScene = "scene_garden",
        .mainFunc = createThrowArea,
        .placeholder = createDimmedBoss,
        .bar = {.barTxt = 2},
        .withoutBoss = Status::bossFled},
    Theme{.number = 4,
        .openBgPath = "reusable_activity_inside_bg_4",
        .skinScene = "scene_palace",
        .mainFunc = createTossArea,
        .bar = {.place = highBar},
        .withoutBoss = Status::allQuiet},
    Theme{.number = 5,
        .openBgPath = "reusable_activity_inside_bg_5",
        .skinScene = "scene_night",
        .mainFunc = createLauncherArea,
        .bar = {.barTxt = 3, .place = highBar}},
    Theme{.number = 6,
        .openBgPath = "reusable_activity_inside_bg_6_open",
        .closeBgPath = "reusable_activity_inside_bg_6_close",
        .skinScene = "scene_night",
        .mainFunc = createTreeArea,
        .openFunc = createFestiveSky,
        .bar = {.place = {890, 400}, .isRound = true},
        .isPlayedWithoutBoss = true,
        .hasCrossingTicker = true},
};

// Its number is not looked up here. Status::none takes the place of the default allDefeated.
constexpr Theme crossTheme{.number = 1,
    .openBgPath = "reusable_activity_inside_bg_1_open",
    .skinScene = "scene_palace",
    .mainFunc = createInstrumentArea,
    .springFun = createBeast,
    .withoutBoss = Status::none};
}

// The cross edition is settled first, so its module is not asked for a theme. Otherwise 4 finds
// the entry numbered 4, while a number outside the table, such as 7, gets the first entry.
const Theme& themeOf(const Edition& edition) {
    if (edition.isCross) return crossTheme;
    const auto found = std::ranges::find(insideThemeTable, edition.mod().theme(), &Theme::number);
    return found == insideThemeTable.end() ? insideThemeTable.front() : *found;
}
}
