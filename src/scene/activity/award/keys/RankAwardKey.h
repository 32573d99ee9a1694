// What differs between the rankings that the rank-award popup shows. Each registers itself in the file rankAwards.cpp beside
// its feature's pages, which builds it from the pieces of rows.h:
//     const RankAwardKeyOf teaAwards({.name = "tea_rank",
//         .claim = [](Page page, Reply done) { teaMod().getRankAward(kindOf(page), done); },
//         .banner = bySubKind("top_bg_tea_rank_")});
#pragma once
#include "net/NetProtocol.h"
#include "scene/activity/award/RankAwardDialog.h"

#include <array>

struct RankAwardKey {
    using Page = const RankAwardPage&;
    using Request = std::function<void(Page, Reply done)>;    // `done` runs only if the server agrees
    using Sequel = std::function<void(Page, const Value& reply)>;

    std::string_view name = {};
    std::string (*nameInTables)() = nullptr;    // of one whose name stands in the game's constants, in place of `name`

    Request askBoard = {};    // none: the leaderboard opens at once
    Sequel showBoard = {};    // none: there is no leaderboard
    Request claim = {};       // none: the awards are only shown
    Sequel afterClaim = {};

    std::function<std::string(Page)> banner = {};    // the file's name
    std::function<Value(Page)> title = {};           // the row of the title that the first place earns
    std::function<Value(Page)> extraScore = {};      // none: no extra awards are shown
    std::array<int, 2> tipRows{1, 1};                // of `EXTAR_AWARD_TIPS`: for the first ranking, and for the others
    int tipsWord = 0;                                // of `GET_AWARD_TIPS`; 0: no footnote
    std::array<int, 2> tabs{1, 5};                   // of `RANK_AWARD_SELECT_TAP_TXT`
    bool rewardsAlliance = false;                    // its second ranking pays the alliance, not the leader
};

struct RankAwardKeyOf {
    explicit RankAwardKeyOf(RankAwardKey key);
};

// A key that nobody has registered has a banner and tabs, and nothing else.
const RankAwardKey& rankAwardKey(const std::string& name);

// Features name their two rankings by numbers or by words. Some pages are neither.
bool isFirstList(const RankAwardPage& page);
bool isSecondList(const RankAwardPage& page);
