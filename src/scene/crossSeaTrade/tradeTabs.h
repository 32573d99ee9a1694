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

inline std::string text(Key key, const Value& values = {}) {
    return page::filled(page::textsOf("CROSS_SEA_TRADE")["PAGE"][key], values);
}

inline std::string withAmount(Key key, const Value& number) { return text(key, {{"{num}", page::amount(number)}}); }
inline bool isRed(const char* kind) { return crossSeaTradeMod().getRedPointStatus(kind); }
}
