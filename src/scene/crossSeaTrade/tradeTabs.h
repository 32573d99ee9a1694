// The tabs of the trade's page, and what they share.
#pragma once
#include "modules/expeditions/crossSeaTrade/stores.h"
#include "scene/page/boxes.h"

namespace tradePage {
page::Tab citiesTab();
page::Tab teamsTab();
page::Tab seaTab();
page::Tab shopTab();
page::Tab rankingTab();
void openVoyage(Callback<> closed);
void showCountdown(page::Sheet& sheet);    // to the opening or the end of the trade, or to that of its awards

// Of the auction house
page::Tab seatsBox();
page::Tab pursesBox();
// `lackOf` tells why the player cannot pay so much; empty if he can.
void typeSum(const std::string& title, std::int64_t least, std::function<std::string(std::int64_t)> lackOf,
    Callback<std::int64_t> chosen);

inline std::string text(Key key, const Value& values = {}) {
    return page::filled(page::textsOf("CROSS_SEA_TRADE")["PAGE"][key], values);
}

inline std::string withAmount(Key key, const Value& number) { return text(key, {{"{num}", page::amount(number)}}); }
inline bool isRed(const char* kind) { return crossSeaTradeMod().getRedPointStatus(kind); }
}
