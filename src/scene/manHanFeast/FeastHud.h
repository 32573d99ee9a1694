// What stands round the feast's brook: the score and the next reward, vitality, and the helping items.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "modules/games/manHanFeast/Feast.h"

class Button;
class ProgressBar;
class Text;

class FeastHud : public Group {
public:
    struct Taps {
        Callback<> leave, newGame, buyVitality;
        Callback<Value> help;                                      // a row of TcItemBanquetCheat
        std::function<std::string(const Value& row)> whyNoHelp;    // empty: it can be used now
    };
    FeastHud(Feast& ofGame, Taps whenTapped);

    void refresh();
    void markHelping(const Value& itemId);    // the one that waits for its aim; none: no one does

private:
    void addPlate(Point middle, Size room);
    void addScore();
    void addHelpings();
    void showReward(const Value& award);

    struct HelpingButton {
        Value row;
        std::shared_ptr<Button> button;
        std::shared_ptr<Text> count;
        DisplayPtr mark;
    };
    Feast& game;
    const Taps taps;
    std::shared_ptr<Text> score, best, goal, vitality, doubled;
    std::shared_ptr<ProgressBar> progress;
    GroupPtr reward;
    Value shownReward;
    std::vector<HelpingButton> helpings;
    std::int64_t shownScore = 0;
};
