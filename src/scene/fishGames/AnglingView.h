// A trip with the swinging hook: a touch casts it, another one lets go of what it pulls. What a cast came to is told to
// the server, and what the water then holds is what the server says.
#pragma once
#include "modules/games/fishGames/Angling.h"
#include "modules/games/fishGames/FishBoardMod.h"
#include "net/OneRequest.h"
#include "scene/page/Done.h"
#include "ui/widgets/View.h"

class Button;
class Text;

namespace fishingPage {
class Pond;
class TripStatus;

class AnglingView : public View {
public:
    AnglingView();    // once the map's data have come

private:
    void addButtons();
    void pass(double ms);
    void show(double ms);    // that have passed
    void touch();
    void leave();
    void leaveTo(Callback<> next);

    void settle(const fishGames::Angling::Haul& haul);
    void blowUp(const fishGames::Elements& taken);
    void showGain();
    page::Done whenDone();    // of a request that is about to be sent
    void refresh();
    void place();    // for the blast and the snapshot

    bool isSpent() const;    // no further cast is possible
    void endStage();
    void goOn();

    const Value event;
    const std::shared_ptr<fishGames::Elements> placed = std::make_shared<fishGames::Elements>();
    fishGames::Angling angling;
    std::shared_ptr<Pond> pond;
    std::shared_ptr<TripStatus> status;
    std::shared_ptr<Text> hint;
    std::shared_ptr<Button> nextButton, endButton, answerButton;
    GroupPtr card;    // of a stage that has not begun yet
    std::int64_t stageShown = 0;
    bool wasReached = false, isEndTold = false;
    double sinceCatch = 1e9;    // ms

    OneRequest asking{*group()};
    bool isSure = true;    // else the server has to be asked how the trip stands
    bool isWaiting = false, isLeaving = false;
    Callback<> afterwards;
};
}
