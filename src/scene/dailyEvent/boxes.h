// The boxes that the daily events share. Each holds back the event's waiting popups as long as it is open.
#pragma once
#include "scene/dailyEvent/Look.h"
#include "scene/page/boxes.h"

class EventTeams;

namespace dailyEvent {
// Gains among the awards are told in words. With nothing to show there is no box.
void showAwards(const Look& look, page::Box box);
std::string gainsAmong(const Look& look, const Value& awards);    // these alone, on one line
// The last of the enemies falls, unless another one is named.
void showFight(
    const Look& look, const Value& battle, const Value& awards, const std::string& text = {}, page::Icon foe = {});
// Shows that list of the reply first.
page::Done showing(const Look& look, const page::Done& done, const char* list = "AwardList");

// It closes with the event's view, and on these events.
void openAffairBox(const Look& look, const std::string& title, std::function<void(page::Sheet&)> show,
    std::vector<std::string> closeOn = {});
void showPrizes(page::Sheet& sheet, const Value& awards, const std::string& heading = {});    // what may be won
void showSpoils(page::Sheet& sheet, const Value& awards);                                     // what a victory brings
// Asks the alliance, if the player has one. An affair that has been called for is its own mark, and tells who has helped.
void offerHelp(page::Sheet& sheet, const Look& look, const Value& affair, page::Deed call);
std::string whoHelped(const Value& mark);
// Outside the hours of play these can't be pressed, and say why.
page::Action fightButton(const Look& look, page::Deed fight);
page::Action helpButton(const Look& look, page::Deed help, bool isWanted);    // for an ally
page::Row rivalRow(const Look& look, const Value& player, page::Deed attack);

// What the purchases of allies have brought the player, each to be fetched once. The texts are GIVEN and HAS_GIVEN.
void showVitalityGifts(
    const Look& look, const Value& gifts, void (*fetch)(const Value& recordId, page::Done), Callback<> allFetched = {});

void showGuide(const Look& look);
void showStrongest(const Look& look, EventTeams& teams);    // and offers to tell the server, if they have changed
}
