// The festival's rankings of players and of alliances, and their awards.
#pragma once
#include "modules/expeditions/naadam/NaadamSubject.h"

class NaadamRankMod : public NaadamSubject {
public:
    enum RankType { personal = 1, alliance };
    struct Claimable {
        bool person = false, alliance = false;
    };

    // Both from the main scene's reply: its `ActivityCfg`, and the whole of it.
    void setRankAwardData(const Value& cfg, const Value& reply);
    void takeStandings(const Value& reply);
    Value getRankAwardData(int rankType) const { return login->awards[rankType]; }
    Claimable getRankRedPoint() const { return *claimable; }

    void getNaadamLeaderboardData(int rankType, std::optional<int> rows, Reply done);
    void getNaadamLeaderboardAward(int rankType, Reply done);

private:
    void init() override { login.clear(); }

    struct Login {
        Value awards;
    };
    KeptForEvent<Login> login{*this};
    KeptForEvent<Claimable> claimable{*this};
};

inline NaadamRankMod& naadamRankMod() { return module<NaadamRankMod>(); }
