/*
 * Runs ten searches in one request, by choices made beforehand for each slot of NPC kinds. Opening
 * the box resets the operation and fills in missing choices, the rows change them one by one, and
 * the start button searches and tells the findings. The choices live in ChessTenSearchMod, not
 * here.
 */
#include "modules/expeditions/crossChess/ChessTenSearchMod.h"
#include "modules/expeditions/crossChess/tables.h"
#include "scene/crossChess/climbTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/listed.h"

using namespace page;

namespace climbPage {
namespace {
constexpr int fight = 1;    // a choice

// Slots count from 1 but the array from 0, so slot 1 reads slots[0]. A result of 0 means that
// nothing is chosen yet.
std::int64_t choiceIn(int slot) { return chessTenSearchMod().options()[ChessTenSearchMod::slots[slot - 1]].integer(); }

Row slotRow(int slot) {
    const Value choices = textsOf("CROSS_CHESS")["PAGE"]["CHOICES"];
    const std::int64_t choice = choiceIn(slot);
    const auto nameOf = [](const Value& npc) { return npc["Name"].text(); };
    // Goes round the choices, which count from 1: with three of them, 1 leads to 2 and 3 back to
    // 1.
    const auto next = [slot, following = choice % choices.size() + 1] {
        chessTenSearchMod().setTenSelect(slot, following);
    };
    return {.title = textsOf("CROSS_CHESS")["PAGE"]["SLOTS"][slot].text(),
        .detail = listed(crossChess::getCorssChessAutoNpcTypeData(slot), nameOf),
        .note = choices[choice].text(),
        .actions = {{common("CHANGE"), next, Action::plain}}};
}

void showFindings(const Value& reply, std::int64_t score) {
    const Value values{{"{num}", reply["AffairInfoList"].size()}, {"{score}", amount(score)}};
    const std::string found = text("TEN_DONE", values);
    notice({.text = reply["UpstairFlag"] ? found + " " + text("STAIRS_OPEN") : found, .awards = reply["AwardList"]});
}

// The server must have the choices before it searches by them.
void search(const Done& done) {
    // The score is noted before the search, and the gain is the difference once the reply is in:
    // 500 before and 620 after show 120. This relies on the player's record being up to date when
    // show runs.
    const auto show = [before = own()["TotalScore"].integer()](
                          const Value& reply) { showFindings(reply, own()["TotalScore"].integer() - before); };
    const auto go = [=](const Value&) { chessTenSearchMod().crossChessTenSearch(done.after(show)); };
    if (chessTenSearchMod().options()["isOpenTen"] && !chessTenSearchMod().getVariationState()) go({});
    else chessTenSearchMod().reqGetTheAutomaticOption(go);
}

void showOptions(Sheet& sheet) {
    showStanding(sheet);
    sheet.numberedRows(int(std::size(ChessTenSearchMod::slots)), slotRow);
    sheet.button(
        {.label = text("START"), .run = search, .refusal = own()["Power"] == 0 ? text("NO_POWER") : whyNotNow()});
}
}

Action tenSearchButton() {
    const auto open = [] {
        chessTenSearchMod().resetTenOperation();
        // Runs after the reset, so that each slot has a choice before the rows look up its name.
        for (int slot = 1; slot <= int(std::size(ChessTenSearchMod::slots)); slot++)
            if (choiceIn(slot) == 0) chessTenSearchMod().setTenSelect(slot, fight);
        openBox({.title = text("SEARCH_TEN"), .tabs = {{.show = showOptions}}});
    };
    return {.label = text("SEARCH_TEN"), .run = open, .style = Action::plain, .refusal = whyNotNow()};
}
}
