// What fishing by hand and fishing from a list have alike.
#pragma once
#include "engine/Callback.h"
#include "scene/page/Page.h"

namespace fishingPage {
void openTrip();                     // in the way that the player has chosen
void openTripAs(bool isFromList);    // remembers it, and asks the server how the trip stands
page::Page tripPage();               // the list
page::Page tacklePage();

Value askedElement();    // whose question is still open; none if there is none
void askStory(const Value& elementId, Callback<> closed = {});
void showCatch(const Value& elementId);    // what the last reply has brought, or the question that came with it
void goToNextStage(const page::Done& done);
void endTrip(const page::Done& done);    // closes the page: the waters then tell whether it is over

// After a request that failed nobody knows what the server has booked. This fetches the trip as it stands there.
Callback<> thenAskTheServer(const page::Done& done);
}
