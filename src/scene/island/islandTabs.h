// The tabs of the island's two pages, and what they have alike.
#pragma once
#include "scene/page/boxes.h"
#include "scene/page/tabs.h"

namespace islandPage {
// Of its scene
page::Tab helpTab();
page::Tab captivesTab();
page::Tab achievementsTab();
page::Tab passTab();
page::Tab rankingTab();
void openShop();

// The view in which an island is searched
void openSecondView();
page::Tab bossesTab();
page::Tab treasureTab();
void openAffair(int cell, const Value& reply);    // the one in hand, which this reply has brought
void showPlay(page::Sheet& sheet);    // how long the player can go on and with how much vitality, and the way to more

std::string text(Key key, const Value& values = {});
Value own();    // the player's record
bool isRed(const char* key);
std::string whyNotNow();    // empty while the player can play

std::string gainsText(const Value& awards);    // of those that are no items
void showAwards(const Value& awards, Callback<> closed = {}, const std::string& caption = {});    // gains and items
void showPrizeInHand(Callback<> closed = {});    // what the affair in hand has given
std::string healthText(const Value& hp, const Value& maxHp);
page::Action treasureButton(const Value& affairId, const Value& treasureId, page::Done::Then then);

page::Ranking rankingOf(int rankType, const Value& rows);
}
