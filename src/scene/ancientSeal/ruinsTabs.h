// What the pages of both editions of the ruins have alike.
#pragma once
#include "modules/expeditions/ancientSeal/RuinsPlay.h"
#include "scene/page/tabs.h"

namespace ruinsPage {
// What an edition asks in its own way.
struct Look {
    RuinsPlay& (*ruins)();
    const char *scene, *rankAwardKey;
    void (*fight)(page::Done);
    void (*drinkPotion)(page::Done);
    void (*fetchReports)(page::Done);    // `done` gets the list
    page::Action (*paidChest)();         // a second way to open a chest; may be null
    // The reports of those on the player's own minister; null if none are told apart.
    void (*fetchAttacks)(page::Done);
    // How many reports stand before the first that he has read; 0 if there is none of either.
    int (*newReports)(const Value& reports, bool areAttacks);
};

std::string text(Key key, const Value& values = {});
void showRules();

page::Tab mapTab(const Look& look);
page::Tab squareTab(const Look& look);
page::Tab goalsTab(const Look& look, std::function<bool()> hasDot);
page::Tab reportsTab(const Look& look, std::function<bool()> hasDot);
void showRankAwards(const Look& look);

// One box at a time, and only over the edition's scene.
void offerExchange(const Look& look, page::Handle& box);
}
