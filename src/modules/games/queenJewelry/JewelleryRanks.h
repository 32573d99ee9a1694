// The two rankings of a jewellery event, by the best single game and by the total, and their awards.
#pragma once
#include "modules/games/queenJewelry/JewelleryEvent.h"

class JewelleryRanks {
public:
    explicit JewelleryRanks(JewelleryEvent& ofEvent) : event(ofEvent) {}
    void forget() { kept.clear(); }

    std::int64_t getOneRoleRank() const { return kept->best.rank; }
    std::int64_t getOneRoleScore() const { return kept->best.score; }
    std::int64_t getAllRank() const { return kept->total.rank; }
    std::int64_t getAllScore() const { return kept->total.score; }
    void setAllRank(const Value& rank) { kept->total.rank = rank.integer(kept->total.rank); }
    void takeStanding(int kind, const Value& reply);    // its `Rank` and `Score`

    // Only across servers can rows be asked for; they count from 0.
    void getQueenJewelryActivityRank(int kind, Reply done = {}, int start = 0, int end = 9);
    Value queenJewelryRankActivityDate(int kind) const;    // for the rank-award popup
    void getQueenJewelryActivityAward(int kind, Reply done = {});

    bool getOneScoreRankAwardRedRot() const { return kept->best.isRed; }
    bool getALLScoreRankAwardRedRot() const { return kept->total.isRed; }
    void setOneScoreRankAwardRedRot(const Value& flag) { kept->best.isRed = bool(flag); }
    void setALLScoreRankAwardRedRot(const Value& flag) { kept->total.isRed = bool(flag); }
    bool hasDot(int kind) const;    // a sync that was under way during the claim may have set the flag again
    bool getEntranceRedStatus() const { return hasDot(jewellery::bestScore) || hasDot(jewellery::totalScore); }
    void updateAwardRed(int kind);    // lights it if the rank earns an award that is known to be unclaimed

private:
    struct Standing {
        std::int64_t rank = 0, score = 0;
        bool isRed = false;
    };
    struct Kept {
        Standing best, total;
    };

    Standing& standing(int kind) { return kind == jewellery::bestScore ? kept->best : kept->total; }
    const Standing& standing(int kind) const { return kind == jewellery::bestScore ? kept->best : kept->total; }
    bool isClaimed(int kind) const { return event.claims()[event.edition.ranking(kind).claimed] == 1; }

    JewelleryEvent& event;
    KeptForRole<Kept> kept;
};
