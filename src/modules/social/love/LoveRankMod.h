// The rankings of couples and of palaces with their weekly award and daily worship, and the badges of the palace.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class LoveRankMod : public Module {
public:
    enum RankType { couples = 1, palaces };
    void requestRank(RankType type, int start, int end, Reply done = {}, Callback<> failed = {});
    // {AddIntimacyRankList, ProsperityRankList, PersonRank, PersonScore}
    Value getTRankCouple() const { return kept->couples; }
    Value getTRankPalace() const { return kept->palaces; }

    // The award of the couples' ranking waits from the weekly close to the end of that day. Asking rewrites its badge.
    static std::int64_t closeOfThisWeek();
    enum class Award { none, claimable, claimed };
    Award getRankAwardStatus();
    std::string getCoupleRankCountDown() const;
    void requestRankAward(RankType type, Reply done = {});

    bool isWorshiped() const;    // true: the player may worship now
    void requestWorship(Reply done = {});

    // "Mini_Game", "Worship", "Rank_Award", "Rank" or "Furniture_Collection"
    bool getLovePalaceRedPointStatus(const std::string& key);
    void setWorldLovePalaceRed();    // works the palace's flag out anew
    bool getWorldLovePalaceRed() const;
    void setServerRedData(Key flag, bool isOn);

private:
    struct Kept {
        Value couples = Value::table(), palaces;
    };

    void saveRankAwards(const Value& awards);
    void tellOfRanks();

    KeptForRole<Kept> kept;
};

inline LoveRankMod& loveRankMod() { return module<LoveRankMod>(); }
