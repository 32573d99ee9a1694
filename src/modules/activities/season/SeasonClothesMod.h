// The clothes that the best of a season choose when it has ended. Chosen often enough, they are owned for good.
#pragma once
#include "modules/activities/season/SeasonSubject.h"

#include <optional>

class SeasonClothesMod : public SeasonSubject {
public:
    void getSeasonClothesPalace(Reply done = {});
    void getSeasonChooseClothes(const Value& clothesId, Reply done = {});

    // Whether the player may choose
    std::optional<std::int64_t> getSeasonClothesEnterTime() const;    // seconds left, also below 0; none before the end
    Value getSeasonClothesGetRank() const;                            // his rank, if it earns some
    bool getSeasonClothesEnterShowFlag() const;

    // Of some clothes
    Value getClothesName(const Value& itemId) const;
    Value getSeasonGetRankClothes(const Value& itemId) const;    // the ranks {from, to} that may choose them
    std::int64_t getSeasonClothesChooseTimes(const Value& itemId) const;
    std::int64_t getSeasonForeverUnlockTimes(const Value& itemId) const;
    std::int64_t getSeasonLeftUnlockTimes(const Value& itemId, const Value& chosen = {}) const;

    // The choice of the season's first counts several times at a star dan.
    int getEveryAddNeedStar() const;    // stars for each further time; 0: stars add nothing
    std::int64_t getFirstRankAddUnlockTime(const Value& rank = {}, const Value& dan = {}) const;

    // Ids in the order in which they are shown
    Value getSeasonClothes() const;    // those that everybody may see
    Value sortClothesList(const Value& ids) const;

private:
    static void updateSeasonClothesChooseData(const Value& choice);
};

inline SeasonClothesMod& seasonClothesMod() { return module<SeasonClothesMod>(); }
