// What the feast's page and its game have in common.
#pragma once
#include "modules/games/manHanFeast/Feast.h"
#include "scene/page/vitality.h"

namespace feastScreens {
inline std::string text(Key key, const Value& values = {}) { return page::words("MAN_HAN_FEAST", key, values); }

std::string praise(int combo);

// Those of the feast's sounds that end by themselves; the catalogue's others are loops.
enum class FeastSound { cuts = 1, pours = 3, freezes = 5, rises = 7, succeeds = 8 };
void play(FeastSound sound);

void refillVitality(const Feast& game);    // by what is due by now
page::Vitality vitalityOf(Feast& game);
std::string whyNotNow(const Feast& game);    // outside the daily hours and after the last, else empty

// Loads the game of this level, which waits where the player left it, and opens it above the page.
void openGame(Feast& game, const Value& level, const Callback<>& opened = {});
}
