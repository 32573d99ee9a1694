// The orders and those who cook for them, and what a cook can do. The server judges by it, and the screen shows by it
// what a move will bring.
#pragma once
#include "modules/social/barbecue/Dish.h"

#include <map>
#include <optional>
#include <string>

namespace barbecue {
inline constexpr int stoveCount = 3, foodCount = 4, spiceCount = 3;
inline constexpr Ms patience = 30000;    // of who ordered

struct Order {
    int id = 0, food = 0;
    std::vector<int> spices = {};    // ascending
    Ms start = 0, end = 0;
    std::string cook = {};    // who reserved it, or has served it
    int points = 0;           // once it is served

    bool isOpen(Ms now) const { return points == 0 && start <= now && now < end; }
    bool isFor(const std::string& who) const { return cook.empty() || cook == who; }
    bool wants(const Dish& dish) const { return dish.food == food && dish.spices == spices; }

    static Order of(const Value& record);
    Value record() const;
    bool operator==(const Order&) const = default;
};

struct Cook {
    std::array<std::optional<Dish>, stoveCount> stoves;
    int points = 0, moves = 0;

    const std::optional<Dish>& on(int stove) const { return stoves.at(stove - 1); }
    static Cook of(const Value& record);
    Value record() const;
    bool operator==(const Cook&) const = default;
};

struct Move {
    enum Kind { cook, turn, season, serve, discard, reserve } kind;
    int stove = 0;    // from 1; none for `reserve`
    int what = 0;     // the food, the side that goes down, the spice, or the order
    Ms at = 0;
};

int pointsFor(const Dish& dish, const Order& order, Ms now);

struct Kitchen {
    std::vector<Order> orders;    // the oldest first
    std::map<std::string, Cook> cooks;

    // False if the rules forbid the move; then nothing changes.
    bool play(const std::string& who, const Move& move);

    const Order* find(int order) const;    // null if there is none
    // The stove whose dish can be served to it now: the one that burns first. 0: none.
    int stoveFor(const std::string& who, const Order& order, Ms now) const;
    bool operator==(const Kitchen&) const = default;

private:
    bool playOn(std::optional<Dish>& dish, const std::string& who, const Move& move);
    static bool season(Dish& dish, int spice);
    bool serve(std::optional<Dish>& dish, const std::string& who, const Move& move);
    bool reserve(const std::string& who, const Move& move);
};
}
