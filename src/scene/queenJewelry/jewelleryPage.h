// The page of the jewellery game, for both of its editions.
#pragma once
#include "scene/page/Page.h"

class Jewellery;

namespace jewelleryPage {
std::string text(Key key, const Value& values = {});

page::Tab boardTab(Jewellery& game);
Callback<> waitingForVitality(Jewellery& game);    // to run each second
void showBanner(page::Sheet& sheet, const Jewellery& game);
std::string refusalOutsideHours(const Jewellery& game);    // empty while it is open

// The boxes that the game's checks open.
void createBreakScoreGroup(Jewellery& game, const Value& group);
void noCompose(const Jewellery& game);
std::string intimacyWords(const Jewellery& game, const Value& intimacy);    // empty if there is none

void showLeaderBoard(int kind);    // of the player's own server
}
