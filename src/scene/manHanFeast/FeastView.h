// The feast's game: dishes drift down a brook towards the throne, and the player serves others into their line.
// Every shot is settled by the server. The screen plays it on a line of its own, which must then agree with the server's.
#pragma once
#include "modules/games/manHanFeast/DishLine.h"
#include "modules/games/manHanFeast/Feast.h"
#include "net/OneRequest.h"
#include "scene/manHanFeast/Brook.h"
#include "scene/manHanFeast/StepShow.h"
#include "ui/widgets/View.h"

class DishRow;
class FeastHud;
class ServingTray;
class Text;

class FeastView : public View {
public:
    FeastView(Feast& ofGame, const Value& onLevel);    // once the game of that level was loaded

private:
    void addTable();
    void hearServer();
    bool touch(const TouchEvent& event);
    bool isReady();
    void pass(double ms);

    void serve(const brook::Target& target);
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
    DisplayPtr showWord(Point at, const std::string& word, float size, double time);
    void showHeadline(const std::string& word, float size);    // in place of the one before
    void showState();
    void lose();

    Feast& game;
    const Value level;
    feast::DishLine line;
    Value hand;    // the dish to be served, and the one after it
    std::shared_ptr<DishRow> row;
    std::shared_ptr<ServingTray> tray;
    std::shared_ptr<FeastHud> hud;
    GroupPtr words;
    DisplayPtr alarm, headline;
    std::shared_ptr<Text> placesLeft, hint;

    StepShow show;
    OneRequest asking{*group()};
    bool awaitsServer = false;    // for a play that is already under way on the screen
    bool isStale = false;         // the server's line has to be loaded before anything else
    Value knife;                  // the helping item that waits for its aim
};
