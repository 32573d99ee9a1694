// One ranking of rulers, with the player's own place at its foot.
#pragma once
#include "classes/leaderboard/LeaderboardView.h"
#include "net/Server.h"

struct RankingBoard {
    Value kind;                             // names its texts
    int action = 0;                         // of one that is asked for by its kind
    std::function<void(Reply)> ask = {};    // of any other
    // Those who lead are worshipped once a day, which the server pays with gold.
    std::function<bool(const Value& data)> canWorship = {};
    std::function<void(const Value& data, Reply)> worship = {};
    std::function<std::string(const Value& score)> scoreText = {};    // else the number
};

class RankingPage : public LeaderboardView {
public:
    RankingPage(Group& parent, RankingBoard board);

private:
    void ask();
    void offerToAskAgain();
    void createContents(const Value& data) override;
    void offerWorship(const Value& data);

    const RankingBoard board;
    GroupPtr contents;    // empty until the board has come
    OneRequest worshipping;
};
