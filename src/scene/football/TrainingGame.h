// The training game on the screen. A tap ends a duel, and the server says where the run stands afterwards. Whatever
// happens to an answer, the game goes on from what the server says, or is left to be continued later.
#pragma once
#include "engine/display/Text.h"
#include "modules/games/football/FootballTrainMod.h"
#include "modules/games/football/TrainingRun.h"
#include "net/OneRequest.h"
#include "scene/football/GoalShow.h"
#include "scene/football/TrainingTrack.h"
#include "ui/widgets/ProgressBar.h"
#include "ui/widgets/View.h"

class TrainingGame : public View {
public:
    explicit TrainingGame(FootballTrainMod::Kind trainingKind);

private:
    void addBoard();
    void pass(double ms);
    void tap();
    void endDuel(int outcome, const std::string& words);
    void take(const Value& reply);
    void goOn();
    void nextDuel();
    void askServer();
    void askToTryAgain();
    void askToStop();
    void stop();
    void showAward(const Value& reply);
    void showRun(const football::TrainingRun& run, int passed, int hitPoints);
    void say(const std::string& words);
    int passed() const;
    bool isPaused() const;
    bool isWaiting() const { return trying.isOpen() || syncing.isOpen() || ending.isOpen(); }

    const FootballTrainMod::Kind kind;
    football::TrainingRun course;
    football::Duel duel;
    double time = 0;                          // seconds of the duel, or of its end
    std::optional<TrainingTrack::End> end;    // none while a duel goes on
    bool isAnswered = false, hasEventEnded = false;
    Value award;    // of a run that is over

    std::shared_ptr<TrainingTrack> track;
    std::shared_ptr<GoalShow> goalShow;
    GroupPtr state;
    std::shared_ptr<ProgressBar> clock;
    std::shared_ptr<Text> call;
    double calledAt = 0, shownTime = 0;
    OneRequest trying, syncing, ending;
};
