/*
 * Lets the player's moves show before the server has agreed to them. `settled` holds what the
 * server has confirmed, `moves` the queue still to be agreed, and show() builds `shown` by playing
 * the queue on a copy of `settled`. play() tries a move on `shown` and queues it; advance() sends
 * the queue one by one, and agreeTo() carries an answered move over into `settled`. Regular syncs
 * bring the orders, the clock and the cook's own record.
 */
#include "modules/social/barbecue/PlayedGame.h"

#include "engine/Timer.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/barbecue/Game.h"
#include "modules/social/love/LoveBarbecueMod.h"

namespace barbecue {
PlayedGame::PlayedGame(const Value& entered)
    : uuid(entered["SportUuid"]), self(roleMod().getRid().text()),
      onRole([this](const Value& role) { takeOwn(role); }) {
    eventManager().addEventListener("update_game_role_data", onRole);
    // own() needs this entry to exist in `shown`, and take() may return before it shows anything,
    // so both steps come first.
    settled.cooks[self];
    show();
    take(entered);
}

PlayedGame::Stage PlayedGame::stage() const {
    // The fires go out by the player's clock, even if the server's status still says running.
    // isFinal() waits for the status itself.
    if (status == running && clock() >= gameTime) return over;
    return Stage(status);
}

Ms PlayedGame::clock() const { return Ms(timer().uptime()) + ahead; }

int PlayedGame::nextStep() const {
    // The goal counts as one of the steps. With a goal of 50 and steps at 80 and 120, 30 points
    // give 50, 60 give 80 and 120 give 0.
    int next = own().points < wanted ? wanted : 0;
    for (const Value& step : steps.items())
        if (const int points = int(step["Score"].integer()); points > own().points && (next == 0 || points < next))
            next = points;
    return next;
}

void PlayedGame::take(const Value& state) {
    const Value room = state["SportRoom"], time = room["GameTime"];
    // A late one knows less than the player has been told since.
    if (!room || time.integer() < latest || state["SportRole"]["MoveNum"].integer() < settled.cooks[self].moves) return;
    // The reply that took the shortest way tells the time best.
    const Ms difference = time.integer() - Ms(timer().uptime());
    // `status` is still the old one here. A delayed reply makes the difference too small, so
    // during a running game the largest one stays: 4900 after 5000 changes nothing.
    ahead = status == running ? std::max(ahead, difference) : difference;
    latest = time.integer();
    status = room["SportStatus"].within(waiting, over);
    wanted = int(room["GoalScore"].integer());
    seats = tableOr(room["PlayerList"]);
    steps = tableOr(room["StageList"]);
    settled.orders.clear();
    for (const Value& order : room["OrderList"].items()) settled.orders.push_back(Order::of(order));
    // This also shows the new orders, even when the role is missing or older than the settled one.
    takeOwn(state["SportRole"]);
}

void PlayedGame::takeOwn(const Value& role) {
    if (role && role["MoveNum"].integer() >= settled.cooks[self].moves) settled.cooks[self] = Cook::of(role);
    show();
}

// Moves that have not been sent are dropped once the rules forbid them.
void PlayedGame::show() {
    shown = settled;
    for (auto move = moves.begin(); move != moves.end();) {
        // The move under way stays even if it is refused here, as its answer will take the front
        // of the queue away and would otherwise hit the next move.
        const bool isUnderWay = isSent && move == moves.begin();
        if (shown.play(self, *move) || isUnderWay) ++move;
        else move = moves.erase(move);
    }
}

bool PlayedGame::play(Move move) {
    move.at = clock();
    if (stage() != running || move.at < 0 || !shown.play(self, move)) return false;
    moves.push_back(move);
    advance();
    return true;
}

void PlayedGame::advance() {
    constexpr double betweenSyncs = 1000;
    if (!sending.isOpen()) {
        // agreeTo() clears `isSent`, so a closed request with the flag still set got no agreement.
        // Without the move, show() also drops what relied on it, such as the turn of a dish that
        // was never put on.
        if (std::exchange(isSent, false)) {    // it was refused, or no answer will come
            moves.pop_front();
            show();
            sync();
        }
        if (!moves.empty()) send();
    }
    if (timer().uptime() - lastSync >= betweenSyncs) sync();
}

void PlayedGame::sync() {
    if (syncing.isOpen() || isLost()) return;
    lastSync = timer().uptime();
    // Counted up with each request and back to 0 with an answer, so only syncs that fail in a row
    // make the game lost.
    unanswered++;
    loveBarbecueMod().syncRoomData(uuid, syncing.answer([this](const Value& reply) {
        unanswered = 0;
        take(reply);
    }));
}

void PlayedGame::agreeTo(const Move& move) {
    isSent = false;
    moves.pop_front();
    // This raises the settled count of moves, so a state from before the move is taken for an old
    // one. The move has left the queue by then, or show() would play it twice.
    settled.play(self, move);
    show();
}

void PlayedGame::send() {
    // A copy, as the answer needs the move after it has left the queue.
    const Move move = moves.front();
    isSent = true;
    if (move.kind == Move::serve) return sendDish(move);
    const auto agreed = sending.answer([this, move](const Value&) { agreeTo(move); });
    LoveBarbecueMod& server = loveBarbecueMod();
    switch (move.kind) {
    case Move::cook: return server.chooseCookFood(uuid, move.what, move.stove, move.at, agreed);
    case Move::turn: return server.flipFood(uuid, move.stove, move.what, move.at, agreed);
    case Move::season: return server.foodAddCondiments(uuid, move.stove, move.what, agreed);
    case Move::discard: return server.throwAwayFood(uuid, move.stove, agreed);
    default: return server.menuReservation(uuid, move.what, agreed);
    }
}

void PlayedGame::sendDish(const Move& move) {
    // Moves go out one at a time, so all earlier ones are settled by now and the dish is found
    // there. The server is told the times of the sides instead of the moment.
    const auto& dish = settled.cooks[self].on(move.stove);
    const auto timeOf = [&](Side side) { return dish ? dish->timeOf(side, move.at) : 0; };
    loveBarbecueMod().servingFood({.sportUuid = uuid,
                                      .orderId = move.what,
                                      .stoveId = move.stove,
                                      .frontTime = timeOf(front),
                                      .versoTime = timeOf(verso)},
        sending.answer([this, move](const Value& reply) {
            // With another Stat `isSent` stays set, and advance() undoes the move once the request
            // is closed.
            if (reply["Stat"] == 0) agreeTo(move);
        }));
}
}
