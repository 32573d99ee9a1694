/*
 * Holds the event entrances as plain data: for each a label, a glyph, the names of its events, and
 * functions that tell whether it is shown, whether it has a red dot and what opens it. Nothing is
 * decided while the table is built, because the functions ask the modules only when they are
 * called. The answers thus follow the present state of the game although the table itself stays
 * the same.
 */
#include "modules/activities/season/SeasonConstantMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/festivals/springFestivalActivityPoster/SpringFestivalActivityPosterMod.h"
#include "scene/SceneManager.h"
#include "scene/activity/activityEntrances.h"
#include "scene/activity/couplet/CoupletActivityOverlay.h"
#include "scene/activity/cross/crossEntrances.h"
#include "scene/activity/reusable/BossEntrance.h"
#include "scene/activity/season/SeasonContinuousReward.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/EventEntrances.h"

// The table is built on the first call and lives until the program ends, so every call returns the
// same vector and references to its entries stay valid. GIFT and COUPLET have no function for the
// red dot but a null one, which has to be tested for before a call. CROSS_RANK and CROSS_SIGN_UP
// share their functions and events and differ in the CrossEntrance value they pass, so a new entry
// of that kind needs its own value in all three functions. Designated initialisers must keep the
// order in which EventEntrance declares its fields.
const std::vector<EventEntrance>& eventEntranceTable() {
    // clang-format off
    static const std::vector<EventEntrance> table{
        {.label = "ACTIVITY", .glyph = "glyph_activity",
            .isShown = [] { return eventEntrances().activities().isShown; },
            .hasRedDot = [] { return eventEntrances().activities().hasNews; },
            .events = {"ui_update_timelimit_btn_visible", "ui_update_timelimit_btn_point"},
            .open = enterTimeLimitActivities},

        {.label = "RANK", .glyph = "glyph_rank",
            .isShown = [] { return eventEntrances().rankings().isShown; },
            .hasRedDot = [] { return eventEntrances().rankings().hasNews; },
            .events = {"ui_update_rank_btn"},
            .open = enterRankActivities},

        {.label = "GIFT", .glyph = "glyph_gift",
            .isShown = [] { return eventEntrances().gifts().isShown; },
            .hasRedDot = nullptr,
            .events = {"ui_update_cash_gift_btn_visible"},
            .open = [] { sceneManager().goTo("scene.cashGiftShop.cashGiftShopScene"); }},

        {.label = "COUPLET", .glyph = "glyph_task",
            .isShown = [] { return springFestivalActivityPosterMod().ifActivityOpen("coupletActivity", true); },
            .hasRedDot = nullptr,
            .events = {"ui_update_twisted_egg_btn_visible"},
            .open = enterCoupletActivity},

        {.label = "BOSS", .glyph = "glyph_garden",
            .isShown = [] { return bossEntrance().isShown(); },
            .hasRedDot = [] { return bossEntrance().hasNews(); },
            .events = {"ui_update_punish_corrupt_btn_visible", "ui_update_punish_corrupt_btn_point"},
            .open = [] { bossEntrance().open(); }},
        {.label = "CROSS_BOSS", .glyph = "glyph_campaign",
            .isShown = [] { return crossBossEntrance().isShown(); },
            .hasRedDot = [] { return crossBossEntrance().hasNews(); },
            .events = {"cross_ui_update_punish_corrupt_btn_visible", "cross_ui_update_punish_corrupt_btn_point"},
            .open = [] { crossBossEntrance().open(); }},

        {.label = "SEASON", .glyph = "glyph_sign",
            .isShown = [] { return seasonMod().mayEnter(); },
            .hasRedDot = [] { return seasonConstantMod().getConstantAwardStat(); },
            .events = {"ui_update_season_btn", "update_season_constant_red"},
            .open = enterSeasonRewards},
        {.label = "CROSS_RANK", .glyph = "glyph_campaign",
            .isShown = [] { return isShown(CrossEntrance::poster); },
            .hasRedDot = [] { return hasRedDot(CrossEntrance::poster); },
            .events = {"cross_rank_data_sync", "__main_dialog_show_effect"},
            .open = [] { enter(CrossEntrance::poster); }},
        {.label = "CROSS_SIGN_UP", .glyph = "glyph_court",
            .isShown = [] { return isShown(CrossEntrance::signUp); },
            .hasRedDot = [] { return hasRedDot(CrossEntrance::signUp); },
            .events = {"cross_rank_data_sync", "__main_dialog_show_effect"},
            .open = [] { enter(CrossEntrance::signUp); }},
    };
    // clang-format on
    return table;
}
