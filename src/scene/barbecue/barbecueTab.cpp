/*
 * Describes a tab with one row for the game and a list of prizes. Its fetch enters the game hall,
 * and showGames() then draws from what was fetched. The row either starts a game or leads back
 * into one that is under way; both requests end in openGame(), which opens the view with the
 * reply.
 */
#include "scene/barbecue/barbecueTab.h"

#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LoveRankMod.h"
#include "scene/barbecue/BarbecueView.h"
#include "scene/barbecue/words.h"

using namespace page;

namespace barbecue {
namespace {
constexpr int sportId = 1;

void openGame(const Value& entered) { openView<BarbecueView>(entered); }

Row prizeRow(const Value& step) {
    // A step at 0 points is for everyone. The prosperity note appears only to the palace's owner,
    // and only if there is some to gain.
    const std::int64_t points = step["Score"].integer(), prosperity = step["Prosperity"].integer();
    return {.title = points > 0 ? text("FROM", {{"{num}", points}}) : text("FOR_ALL"),
        .note = prosperity > 0 && lovePalaceMod().isPalaceOwner() ? text("RAISES", {{"{num}", prosperity}}) : "",
        .awards = step["AwardList"]};
}

void showGames(Sheet& sheet) {
    const Value running = sheet.fetched["SportUuid"];
    const std::int64_t left = loveBarbecueMod().getMiniGameRemainCount();
    const auto enter = [](const Done& done) {
        loveBarbecueMod().enterGameRoom(lovePalaceMod().getShowPalaceId(), sportId, done.after(openGame));
    };
    // Keeps its own copy of the id, so it doesn't depend on the sheet when tapped.
    const auto comeBack = [running](Done done) { loveBarbecueMod().enterGameAgain(running, done.after(openGame)); };
    sheet.status(text("GAMES_LEFT"), amount(left));
    // With no games left, a new one is refused, but coming back to a running one stays possible.
    sheet.row({.icon = Icon::picture("barbecue_food_1_done"),
        .title = text("TITLE"),
        .detail = text(running ? "UNDER_WAY" : "ABOUT"),
        .actions = {
            running
                ? Action{text("COME_BACK"), comeBack}
                : Action{.label = common("ENTER"), .run = enter, .refusal = left > 0 ? "" : text("NO_GAMES_LEFT")}}});
    const Value prizes = sheet.fetched["StageList"];
    // No heading over an empty list.
    if (prizes.size() > 0) sheet.heading(text("PRIZES"));
    sheet.rows(prizes, prizeRow);
}
}

Tab barbecueTab() {
    return {.label = text("TITLE"),
        .show = showGames,
        .fetch = [](const Done& done) { loveBarbecueMod().enterGameHall(lovePalaceMod().getShowPalaceId(), done); },
        .hasDot = [] { return loveRankMod().getLovePalaceRedPointStatus("Mini_Game"); }};
}
}
