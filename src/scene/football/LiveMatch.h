// A running match on its pitch. What it shows follows from the match and the server's clock alone, so whoever opens it
// late sees the same as everybody.
#pragma once
#include "net/OneRequest.h"
#include "scene/football/GoalShow.h"
#include "scene/football/MatchPitch.h"
#include "scene/page/SpendingPause.h"
#include "ui/widgets/View.h"

class Button;

class LiveMatch : public View {
public:
    explicit LiveMatch(const Value& shownMatch);

private:
    void addBoard();
    void addControls();
    void addCheers();
    void pass(double ms);
    void follow(double ms);
    int goalsOf(football::pitch::Side side) const;    // until now
    void showScore();
    void showEnd(double seconds);
    void celebrate();

    void fetchPackets();
    void showPackets();
    void openPacket();
    void cheer(const Value& cheerId);
    std::string teamOf(football::pitch::Side side) const;

    const Value match, replay;
    const double length;    // in frames, as all times here
    const std::vector<football::Chance> chances;
    double frame;
    double excitedUntil = 0;    // by a cheer
    double sinceEnd = 0;        // seconds

    std::shared_ptr<MatchPitch> stadium;
    std::shared_ptr<GoalShow> goalShow;
    std::shared_ptr<Text> score, minute;
    GroupPtr cheers;
    std::shared_ptr<Button> packetButton;
    std::vector<Value> packets;    // that the player may open
    int goalsShown = 0;
    OneRequest fetching, opening, cheering;
    page::SpendingPause spending;
};
