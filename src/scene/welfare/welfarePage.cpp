/*
 * Registers the welfare page under its dialog name, with an entrance that opens it and carries its
 * red dot. Opening the page fetches the welfare data and then greets the player with new frames; a
 * recharge fetches again.
 */
#include "modules/rewards/welfare/WelfareMod.h"
#include "scene/page/boxes.h"
#include "scene/placeMap/Entrance.h"
#include "scene/welfare/welfarePieces.h"

using namespace page;
using namespace welfare;

namespace {
constexpr const char* welfareDialog = "welfare.welfareDialog";

void greet() {
    welfareMod().changeTodayFirstLogin();
    awardBox({.title = text("NEW_FRAMES"), .awards = welfareMod().getFrameData()});
    // Only after the box has been given the frames, since it takes them from the same module.
    welfareMod().resetFrame();
}

Page welfarePage() {
    return {.title = text("TITLE"),
        .tabs = {cardsTab(), nationalFundTab(), growthPlanTab()},
        .fetch = [](Done done) { welfareMod().enterWelfareDialog(done.after(greet)); },
        .fetchOn = {"recharge_success"}};
}

bool hasNews() {
    return welfareMod().checkWelfareTodayFirstLogin() == 1 || areCardsRed() || isNationalFundRed() || isGrowthPlanRed();
}

const PageName name(welfareDialog, welfarePage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"WELFARE", "TITLE"},
    .glyph = "glyph_chest",
    .order = 2,
    .scene = welfareDialog,
    .hasRedDot = hasNews,
    .events = {"ui_update_welfare_btn_point"}});
}
