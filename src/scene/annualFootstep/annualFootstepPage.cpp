/*
 * Shows a player's review of the year as one page of stages, each with a text and options to
 * choose from, and a gift at the end. Opening the page fetches the review into annualFootstepMod,
 * from which all rows are drawn. The entrance and the invitation lead to the same scene and share
 * one test of whether it may be shown.
 */
#include "modules/festivals/annualFootstep/AnnualFootstepMod.h"
#include "scene/SceneManager.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"

using namespace page;

namespace {
// The second name is the key of the red mark. fetch writes it and hasNews reads it, so both must
// use the same one.
constexpr const char *reviewScene = "scene.annualFootstep.annualFootstepScene", *wholeReview = "review";

std::string text(Key key) { return words("ANNUAL_FOOTSTEP", key); }

// Options are counted from 1, and the number itself is what the module stores for the stage. If 2
// is stored, the second row is marked and its button refuses, while the others can still be
// chosen.
Row optionRow(const Value& stage, int option) {
    const Value id = stage["StageId"];
    const bool isChosen = annualFootstepMod().getAnnualRoleChooseInfo()[id] == option;
    const auto choose = [=](Done done) { annualFootstepMod().setAnnualFootstepChooseInfo(id, option, done); };
    return {.title = stage["OptionList"][option].text(),
        .actions = {{.label = common(isChosen ? "CHOSEN" : "CHOOSE"),
            .run = choose,
            .refusal = isChosen ? common("IS_CHOSEN") : ""}},
        .isMarked = isChosen};
}

void showReview(Sheet& sheet) {
    const Value review = annualFootstepMod().getAnnualFootstepData();
    sheet.countdown(common("ENDS_IN"), annualFootstepMod().getAnnualActivity()["EndTime"]);
    for (const Value& stage : review["StageList"].items()) {
        sheet.heading(stage["Title"].text());
        sheet.paragraph(stage["Text"].text());
        sheet.numberedRows(stage["OptionList"].length(), [stage](int option) { return optionRow(stage, option); });
    }
    // The gift has no goal to reach, so it counts as reached from the start and can be claimed
    // until GetReward is 1.
    sheet.row(taskRow(text("GIFT"), {}, review["GiftList"], claimState(review["RoleData"]["GetReward"] == 1, true),
        [](const Done& done) { annualFootstepMod().getAnnualFootstepAward(withAwardBox(done)); }));
}

void fetch(const Done& done) {
    // The mark is set in the step after the reply and not when the page is asked for.
    annualFootstepMod().enterAnnualFootstep(
        done.after([] { annualFootstepMod().setFootstepRedData(annualFootstepMod().eventId(), wholeReview); }));
}

Page reviewPage() {
    const auto isOver = [] { return annualFootstepMod().ifActivityEnd(); };
    return {.title = text("ENTRANCE"), .tabs = {{.show = showReview}}, .fetch = fetch, .isOver = isOver};
}

// Needs the icon, some data, the required level and a running activity; if one of them fails,
// neither the entrance nor the invitation appears.
bool isShown() {
    const Value info = annualFootstepMod().getTbYearsInfo();
    return info["ICON"] && info["HasData"] && annualFootstepMod().getRoleLvFlag() &&
           !annualFootstepMod().ifActivityEnd();
}

// Either reason is enough for the dot: the gift or the mark of the review.
bool hasNews() {
    return annualFootstepMod().getFootstepEventuallyBag() ||
           annualFootstepMod().getFootstepRedData(annualFootstepMod().eventId(), wholeReview);
}

const PageName name(reviewScene, reviewPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"ANNUAL_FOOTSTEP", "ENTRANCE"},
    .glyph = "glyph_steps",
    .order = 308,
    .scene = reviewScene,
    .isShown = isShown,
    .hasRedDot = hasNews,
    .events = {"set_annual_show", "update_foot_step_scene_red"}});

// The module's own check is joined with isShown, so nobody is invited to a page whose entrance is
// hidden.
const InvitationOf invitation({.name = "yearInReview",
    .title = [] { return text("ENTRANCE"); },
    .text = [] { return text("INVITATION"); },
    .isDue = [] { return annualFootstepMod().checkAnnualShowPopups() && isShown(); },
    .setShown = [](bool wasShown) { annualFootstepMod().setAnnualShowPopups(wasShown); },
    .accept = [] { sceneManager().goTo(reviewScene); }});
}
