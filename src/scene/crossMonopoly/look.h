// What the screens of the board event have in common.
#pragma once
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "scene/dailyEvent/Look.h"
#include "scene/page/boxes.h"

namespace crossMonopoly {
dailyEvent::Look look();

inline Value own() { return crossMonopolyMod().role(); }
inline bool isRunning() { return !crossMonopolyMod().isIn(DailyEvent::over); }    // what it sells is on offer
inline std::string text(Key key, const Value& values = {}) { return page::words("CROSS_MONOPOLY", key, values); }
std::string cellName(int cellType);
std::string cellText(int cellType);

// The awards of a reply or of an affair, with its score and coupons and with what a buff has doubled.
void showGains(const Value& record, page::Box box = {});
void tellGains(const Value& record, const std::string& title);    // in passing; it leaves out items
page::Done ending(const page::Done& done, int cellType);    // closes the cell's box, and shows what the reply gave

// A box about a cell, which holds back the popups and goes with the board. `closeOn` may name a further event.
void openCellBox(
    int cellType, std::function<void(page::Sheet&)> show, page::Deed fetch = {}, const char* closeOn = nullptr);
void showFight(const Value& reply);
}
