// The island's rankings of players and of alliances, their awards, and that of its champion.
#pragma once
#include "modules/expeditions/island/Subject.h"

class IslandRankMod : public island::Subject {
public:
    static constexpr int personal = 1, alliance = 2;    // `RankType`; 0 asks for both

    // The next page of {RankType, GetNum, StartIndex, Init: from the top}. After an empty one nothing is sent.
    void getIslandMainRankData(const Value& request, Reply done);
    void getIslandCountryFightList(Reply done) { send(19338, {}, std::move(done)); }

    static bool checkRankAwardRed();
    void getIslandMainRankAward(int rankType, Reply done);

    static Value checkFinalAwardStatus();    // its row, if this version has a final award
    static bool hasFinalAward();             // it, or the choice of its clothes, waits for the player
    void getIslandModFinaltAward(Reply done);
};

inline IslandRankMod& islandRankMod() { return module<IslandRankMod>(); }
