/*
 * Runs the clock of a game in small steps, drops and adds orders as it goes, and lets a move
 * through to the kitchen only if its time is near the clock. Moves are judged against the clock as
 * it stands, so advance() has to come before judge() and momentOf().
 */
#include "modules/social/barbecue/Game.h"

#include <algorithm>

namespace barbecue {
namespace {
constexpr int mostOrders = 5;
constexpr Ms betweenOrders = 1000, servedShown = 1200;
constexpr Ms plainOrdersUntil = 30000;    // then some want a second spice

bool isPresent(Ms moment, Ms now) { return moment >= 0 && moment < gameTime && std::abs(moment - now) <= lineTime; }
}

Game::Game(std::uint32_t seed, const std::vector<std::string>& cooks) {
    random.seed = seed;
    for (const std::string& cook : cooks) state.cooks[cook];
}

void Game::advance(Ms to) {
    constexpr Ms step = 100;
    for (to = std::min(to, gameTime + lineTime); clock < to;) {
        clock = std::min(to, clock + step);
        // A dish that was served at the last moment may still be on its way.
        std::erase_if(
            state.orders, [&](const Order& order) { return clock > order.end + (order.points > 0 ? 0 : lineTime); });
        // Orders that are served or late still count here, so they hold their place until they are
        // erased. While the board is full `nextOrder` lies in the past, and a new order comes in
        // the very step that makes room.
        if (clock >= nextOrder && clock < gameTime && int(state.orders.size()) < mostOrders) takeOrder();
    }
}

void Game::takeOrder() {
    Order order{.id = ++lastOrder, .start = clock, .end = clock + patience};
    // At most four orders hang at this point, so no more than two of the four foods can be there
    // twice, and the loop below can find another.
    const auto isAsked = [&] { return std::ranges::count(state.orders, order.food, &Order::food) > 1; };
    do order.food = draw(foodCount);
    while (isAsked());
    order.spices = {draw(spiceCount)};
    if (clock >= plainOrdersUntil && draw(3) == 1) {
        // The second spice always differs from the first: 1 gives 2, 2 gives 3, 3 gives 1. Sorting
        // makes {3, 1} into {1, 3}, as wants() compares the lists place by place.
        order.spices.push_back(order.spices[0] % spiceCount + 1);
        std::ranges::sort(order.spices);
    }
    state.orders.push_back(order);
    nextOrder = clock + betweenOrders;
}

bool Game::judge(const std::string& who, const Move& move) {
    if (!isPresent(move.at, clock) || !state.play(who, move)) return false;
    // play() has found this order, so the search can't fail. The end moves only now because the
    // points depend on the old one.
    if (move.kind == Move::serve)    // it hangs a moment longer, so that all see who served
        std::ranges::find(state.orders, move.what, &Order::id)->end = clock + servedShown;
    return true;
}

std::optional<Ms> Game::momentOf(const std::string& who, int stove, Ms frontTime, Ms versoTime) const {
    const auto own = state.cooks.find(who);
    if (own == state.cooks.end() || stove < 1 || stove > stoveCount || !own->second.on(stove)) return {};
    const Dish& dish = *own->second.on(stove);
    const Ms down = dish.down == front ? frontTime : versoTime, up = dish.down == front ? versoTime : frontTime;
    // The side that is up gains no time, so it must match the record; the other then gives the
    // moment. With `since` 6000, {6000, 0} banked and verso down, times of 6000 and 5500 mean
    // 11500.
    if (std::abs(up - dish.timeOf(otherSide(dish.down), clock)) > lineTime) return {};
    return dish.since + down - dish.before[dish.down - front];
}
}
