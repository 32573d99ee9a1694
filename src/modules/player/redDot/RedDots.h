// What features know about their nodes of the red-dot tree. Each tells it in a file of its own folder:
//     const RedDots dots{{"naval", {.listener = [] { return navalBattleMod().getServerAwardGetFlag(); }}}};
// Where a node stands and which replies concern it is said in resources/configs/redDots.json.
#pragma once
#include "value/value.h"

#include <functional>
#include <map>
#include <optional>
#include <string>

// Answers whether something waits for the player; with none the dot stays as it is. The function takes the reply and the
// index, as far as it needs them.
class RedDotTest {
public:
    RedDotTest() = default;
    template <class Function> RedDotTest(Function function)
        : ask([function](const Value& reply, const Value& index) -> std::optional<bool> {
              if constexpr (std::invocable<Function, Value, Value>) return function(reply, index);
              else if constexpr (std::invocable<Function, Value>) return function(reply);
              else return function();
          }) {}

    explicit operator bool() const { return bool(ask); }
    std::optional<bool> operator()(const Value& reply, const Value& index) const { return ask(reply, index); }

private:
    std::function<std::optional<bool>(const Value& reply, const Value& index)> ask;
};

struct RedDotTests {
    std::function<bool()> unlockCheckFunc{};    // while it says no, the dot is off, and nothing below is looked at
    RedDotTest listener{};                      // asked after replies and after syncs
    RedDotTest actionListener{};                // after replies alone
    RedDotTest syncListener{};                  // after syncs alone
    RedDotTest eventListener{};                 // on "update_red_dot", which brings no reply
    std::function<Value()> getIndexRange{};     // one dot for each index, called "key_index"
};

class RedDots {
public:
    RedDots(std::initializer_list<std::pair<const std::string, RedDotTests>> nodes);

    using Nodes = std::map<std::string, RedDotTests>;
    static const Nodes& all();    // of every feature, by key
};

// Whether a sync reports this type of news.
bool isReported(const Value& reply, int redDotType);
