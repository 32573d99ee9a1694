// Who holds the secret place, and for how many seconds the alliances have held it. Between the server's counts the
// client counts on in the holder's `MinisterTimes`.
#pragma once
#include "modules/expeditions/naadam/NaadamSubject.h"

class NaadamHolderMod : public NaadamSubject {
public:
    enum RankColumn { name = 1, seconds, server, allianceId };

    Value getKillInfo() const { return login->holder; }
    Value getSecretRankInfo() const { return login->ranking; }
    void updateKillInfo(const Value& changes);
    void updateSecretRankInfo(const Value& changes);
    void startOver(const Value& holder, const Value& ranking);    // each replaces its record, if it is given

    // Without an alliance id none of the alliance tests holds.
    bool checkOwnHolder() const;
    bool checkOwnHolderAlliance() const;
    bool checkOwnAllianceHolder() const { return checkOwnHolderAlliance(); }
    bool checkOwnAllianceTop() const;
    bool checkHolderAllianceIsKillBossAlliance() const;

    // Seconds, worked out on first use. When the top alliance's reach the most, the server is asked to end the fight.
    std::int64_t getSecretHolderTime();
    std::int64_t getTopHolderTime();
    std::int64_t getOwnAllianceHolderTime();
    void updateSecretHolderTime();
    void updateTopHolderTime();
    void updateOwnAllianceHolderTime(bool reset = false);
    void addSecretHolderSecTime();    // each second of the fight

private:
    void init() override { login.clear(); }
    Value topRow() const { return login->ranking["RankList"][1]; }
    std::int64_t counted() const { return login->holder["MinisterTimes"].integer(); }
    bool holdsForAlliance() const { return !login->holder["AllianceId"].text().empty(); }
    void takeAllianceSeconds(const Value& changes);

    struct Login {
        Value holder, ranking;
    };
    struct Times {
        std::optional<std::int64_t> hold, top, own;
        std::int64_t ownBase = 0;
        bool isEnding = false;
    };
    KeptForEvent<Login> login{*this};
    KeptForEvent<Times> times{*this};
};

inline NaadamHolderMod& naadamHolderMod() { return module<NaadamHolderMod>(); }
