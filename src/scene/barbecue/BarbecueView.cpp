/*
 * Leads the player through one barbecue, frame by frame. pass() advances the game, lets
 * showStage() swap the waiting room for the grill, and calls settle() once the game is final.
 * Every ending sets isEnding, after which pass() does nothing more, so a result or a loss is told
 * once. The box shown then closes the view.
 */
#include "scene/barbecue/BarbecueView.h"

#include "runtime/Runtime.h"
#include "scene/barbecue/GrillField.h"
#include "scene/barbecue/WaitingRoom.h"
#include "scene/page/fights.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/playground.h"

namespace barbecue {
BarbecueView::BarbecueView(const Value& entered) : game(entered) {
    constexpr float tableY = 520;
    loveBarbecueMod().setPlayerInGameStatus(true);
    const GroupPtr ground = addPlayground(*group());
    ground->add<Image>("scene_barbecue")->setXY(screenMiddle.x, screenMiddle.y);
    ground->add<Image>("barbecue_counter")->setXY(screenMiddle.x, tableY);
    table = ground->add<Group>();
    const auto back = [this] { leave(); };
    group()->add<Button>(ButtonLook{.glyph = "glyph_back", .onRelease = back})->setXY(1076, 56);
    stackPopup().takeBackKey(group(), back);
    group()->onFrame([this](double ms) { pass(ms); });
    showStage();
}

void BarbecueView::pass(double ms) {
    if (isEnding) return;
    game.advance();
    // The question about leaving makes sense only while the game runs, so it goes away as soon as
    // that is over.
    if (game.isLost() || game.stage() != PlayedGame::running) leaving.close();
    if (game.isLost()) return tellOfLoss();
    showStage();
    if (room) room->show();
    if (field) field->pass(ms);
    if (game.isFinal()) settle();
}

void BarbecueView::showStage() {
    const bool isWaiting = game.stage() == PlayedGame::waiting;
    // Called each frame, it rebuilds only when the stage needs the other view. Just one of room
    // and field is set at a time.
    if (isWaiting ? bool(room) : bool(field)) return;
    table->clear();
    room = isWaiting ? table->add<WaitingRoom>(game) : nullptr;
    field = isWaiting ? nullptr : table->add<GrillField>(game);
}

void BarbecueView::leave() {
    const auto giveUp = whileOpen([this] { quit(); });
    if (game.stage() == PlayedGame::waiting) quit();
    else if (game.stage() == PlayedGame::running)
        leaving = page::question({.title = text("TITLE"), .text = text("LEAVE"), .confirm = giveUp});
}

void BarbecueView::quit() {
    loveBarbecueMod().quitGameRoom(game.room(), {});
    close();
}

// Once: the server pays for a game whose settlement got lost when the player comes home.
void BarbecueView::settle() {
    // The first call sends the request, and later frames only watch it. A reply sets isEnding
    // through showResult() and stops these calls, so a request found closed here has brought no
    // result.
    if (!std::exchange(isSettling, true))
        loveBarbecueMod().settlementGame(
            game.room(), settling.answer([this](const Value& reply) { showResult(reply); }));
    else if (!settling.isOpen()) tellOfLoss();
}

void BarbecueView::showResult(const Value& paid) {
    isEnding = true;
    const int points = game.own().points;
    const bool isWon = points >= game.goal();
    int place = 1;
    // Only others with strictly more points push the player down, so equals share a place: 50
    // points against 70, 50 and 30 give place 2.
    for (const Value& player : game.players().items())
        if (!isSameId(player["RoleGuid"], game.selfId()) && player["Score"].integer() > points) place++;
    std::string words = text(isWon ? "WON" : "LOST", {{"{num}", points}, {"{goal}", game.goal()}});
    words += "\n" + text("PLACE", {{"{num}", place}, {"{all}", game.players().size()}});
    if (paid["Prosperity"]) words += "\n" + text("PROSPERITY", {{"{num}", paid["Prosperity"]}});
    page::resultBox(isWon, {.title = text(isWon ? "WON_TITLE" : "LOST_TITLE"),
                               .text = words,
                               .awards = paid["AwardList"],
                               .closed = whileOpen([this] { close(); })});
}

void BarbecueView::tellOfLoss() {
    isEnding = true;
    page::notice({.title = text("TITLE"), .text = text("LINE_LOST"), .closed = whileOpen([this] { close(); })});
}

void BarbecueView::closed() {
    // After a logout there is no player status to reset and nobody to tell.
    if (!runtime().alreadyLogin) return;
    loveBarbecueMod().setPlayerInGameStatus(false);
    eventManager().dispatchEvent("update_love_anecdotes_game_data");
}
}
