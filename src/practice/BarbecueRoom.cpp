/*
 * Runs a cooking game in which guests make their moves by the clock. The room waits until the
 * player and the guests are ready; `start` then notes the uptime, and a `started` of 0 means that
 * this has not happened. Each `advance` brings the game up to the present in short steps and lets
 * the guests act after every step. `state` writes room, players and orders into one record.
 */
#include "practice/BarbecueRoom.h"

#include "engine/Timer.h"

#include <algorithm>

using namespace barbecue;

namespace {
std::vector<std::string> joinedBy(std::vector<std::string> guests, const std::string& player) {
    guests.push_back(player);
    return guests;
}

std::uint32_t seedOf(const std::string& name) {
    // The uptime is mixed in so that the same name gives another seed at another moment.
    return std::uint32_t(std::hash<std::string>{}(name)) + std::uint32_t(timer().uptime());
}
}

// Chooses the next move from the state of the game alone, so the guest keeps no plan that could go
// stale. One order leads from reserving through cooking, seasoning and turning to serving; a dish
// without an open order of the guest's own is thrown away.
Move BarbecueGuest::nextMove(const Game& game) const {
    constexpr int stove = 1;
    constexpr Ms needed = 17000;    // for a dish
    const Kitchen& kitchen = game.kitchen();
    const Ms now = game.now();
    const auto own =
        std::ranges::find_if(kitchen.orders, [&](const Order& order) { return order.cook == id && order.isOpen(now); });
    const auto& dish = kitchen.cooks.at(id).on(stove);
    if (own == kitchen.orders.end()) {
        if (dish) return {Move::discard, stove};
        // What is on somebody else's stoves already is left to him.
        const auto isCooked = [&](const Order& order) {
            return std::ranges::any_of(kitchen.cooks, [&](const auto& other) {
                return other.first != id && std::ranges::any_of(other.second.stoves, [&](const auto& grilled) {
                    return grilled && grilled->food == order.food;
                });
            });
        };
        const auto free = std::ranges::find_if(kitchen.orders, [&](const Order& order) {
            // More than 17 seconds must be left: an order that ends at 60000 is still taken at
            // 42000, but not at 43000.
            return order.cook.empty() && order.isOpen(now) && order.end - now > needed && !isCooked(order);
        });
        return {Move::reserve, 0, free == kitchen.orders.end() ? 0 : free->id};
    }
    if (!dish) return {Move::cook, stove, own->food};
    if (dish->isBurnt(now)) return {Move::discard, stove};
    if (dish->isDone(now) && own->wants(*dish)) return {Move::serve, stove, own->id};
    for (const int spice : own->spices)
        if (!std::ranges::count(dish->spices, spice)) return {Move::season, stove, spice};
    return {Move::turn, stove, dish->donenessOf(dish->down, now) == Doneness::raw ? 0 : otherSide(dish->down)};
}

void BarbecueGuest::act(Game& game) {
    constexpr int shortest = 600, longest = 1800;    // between two moves
    if (game.now() < next) return;
    Move move = nextMove(game);
    move.at = game.now();
    game.judge(id, move);    // one that cannot be yet is a moment of waiting
    // The remainder lies between 0 and 1199, so the next move comes 600 to 1799 ms later.
    next = game.now() + shortest + Ms((random.lcRandom() >> 16) % (longest - shortest));
}

// Members are built in the order of the header: `id` comes before `game`, whose seed needs it, and
// `roomId` has been moved from by then.
BarbecueRoom::BarbecueRoom(std::string roomId, const std::string& player, const std::vector<std::string>& guestIds)
    : id(std::move(roomId)), self(player), game(seedOf(id), joinedBy(guestIds, player)), opened(timer().uptime()) {
    // The guest's name goes into the seed, or all guests would draw the same pauses.
    for (const std::string& guest : guestIds) guests.emplace_back(guest, seedOf(id + guest));
}

BarbecueRoom::Status BarbecueRoom::status() const {
    if (started == 0) return waiting;
    return game.isOver() ? over : running;
}

void BarbecueRoom::advance() {
    constexpr Ms step = 100;
    if (started == 0) return;
    const Ms now = Ms(timer().uptime() - started) - leadIn;
    while (game.now() < now && !game.isOver()) {
        // After a gap of 250 ms the game moves by 100, 100 and 50, so guests act along the way and
        // not all at its end.
        game.advance(std::min(now, game.now() + step));
        for (BarbecueGuest& guest : guests) guest.act(game);
    }
}

bool BarbecueRoom::isGuestReady(int place) const {
    constexpr double pause = 900;
    // The guest at place 1 is ready 900 ms after the opening, the one at place 3 after 2700 ms.
    return started > 0 || timer().uptime() - opened >= pause * place;
}

bool BarbecueRoom::start() {
    // Guests get ready in the order of their places, so the last one answers for all. With no
    // guests, place 0 is ready at once.
    if (!isReady || !isGuestReady(int(guests.size())) || started > 0) return false;
    started = timer().uptime();
    return true;
}

Value BarbecueRoom::state(const Value& prizes) const {
    // `merge` writes into `room`, so the caller's prizes are copied first.
    const Value players = Value::table(), orders = Value::table(), room = prizes.copy();
    players.push({{"RoleGuid", self}, {"IsReady", isReady}, {"Score", points()}});
    for (int place = 1; const BarbecueGuest& guest : guests)
        players.push({{"RoleGuid", guest.id}, {"IsReady", isGuestReady(place++)},
            {"Score", game.kitchen().cooks.at(guest.id).points}});
    for (const Order& order : game.kitchen().orders) orders.push(order.record());
    room.merge(
        {{"SportStatus", int(status())}, {"GameTime", game.now()}, {"PlayerList", players}, {"OrderList", orders}});
    return {{"SportUuid", id}, {"SportRole", roleState()}, {"SportRoom", room}};
}
