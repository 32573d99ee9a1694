// The feast's game: dishes drift down a brook towards the throne, and the player serves others into their line. Every
// shot is settled by the server. The screen plays it on a line of its own, which must then agree with the server's.
#pragma once
#include "modules/games/manHanFeast/DishLine.h"
#include "modules/games/manHanFeast/Feast.h"
#include "net/OneRequest.h"
#include "scene/manHanFeast/Brook.h"
#include "scene/manHanFeast/StepShow.h"
#include "ui/widgets/View.h"

class FeastHud;
class FeastTable;

class FeastView : public View {
public:
    FeastView(Feast& ofGame, const Value& onLevel);    // once the game of that level was loaded

private:
    bool touch(const TouchEvent& event);
    bool isReady();
    void pass(double ms);

    void serve(const brook::Target& target);
    std::string whyNoHelp(const Value& row) const;    // empty: it can be used now
    void help(const Value& row);
    void useHelping(const Value& row, int place);
    void newGame();
    void replay();
    void buyVitality();

    Reply answer(Reply settled);
    void takeServersLine();
    void reload();
    void settle(const feast::Outcome& outcome, int movedBack);
    void showRuns(const feast::Outcome& outcome);
    void showResult();
    void showState();
    void lose();

    Feast& game;
    const Value level;
    feast::DishLine line;
    Value hand;    // the dish to be served, and the one after it
    std::shared_ptr<FeastTable> table;
    std::shared_ptr<FeastHud> hud;

    StepShow show;
    OneRequest asking{*group()};
    bool awaitsServer = false;    // for a play that is already under way on the screen
    bool isStale = false;         // the server's line has to be loaded before anything else
    Value knife;                  // the helping item that waits for its aim
};
