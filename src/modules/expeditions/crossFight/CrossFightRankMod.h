// The tournament's two rankings, promotion to a higher match, and the votes of the final.
// Rank types 1 to 7 are the groups of the match with that id; a row is {name, score, server, role id}.
#pragma once
#include "modules/expeditions/crossFight/CrossFightSubject.h"

class CrossFightRankMod : public CrossFightSubject {
public:
    static constexpr int finalGroup = 7, reputation = 8;
    static constexpr const char* ticket = "cross_fight_promotion";    // the item type of an award that promotes

    void getCrossFightRankListData(const Value& request, Reply done);     // {GetNum, StartIndex, RankType}
    void getCrossFightRankListAward(const Value& request, Reply done);    // {RankType}
    enum Kind { ofGroup = 1, ofReputation };
    Value getRankAwardData(Kind kind);
    void setHasGroupAward();
    void getRankAwardRed();    // works the red dot out anew

    bool isShowPromotionBox() const;           // the player's rank promotes
    static std::int64_t lastPromotedRank();    // of his group; 0 where none does
    // The awards of a group's ranges, with the ticket in front of those that promote. They are changed in place.
    struct Group {
        Value awards = {}, ranges = {}, stage = {}, matchId = {};    // each else the player's own
        bool isRankAward = false;                                    // then the champion's range has a mark, too
    };
    Value getCurGroupAwardList(const Group& group) const;
    static Value getNextMatchTypeCfg(const Value& matchId);
    static Value getMatchStageAward(const Value& matchId);
    bool getIsSameMatchType() const;    // the player has stayed in his tier

    void useVoteItem(const Value& vote, Reply done);    // {roleGuid, count}
    // Those who have votes, and then the rest of the group, which they are taken out of.
    Value getVoteRankData(const Value& group, const Value& voted);

private:
    static Value rankFields(const Value& request);
    static bool isFinal();
};

inline CrossFightRankMod& crossFightRankMod() { return module<CrossFightRankMod>(); }
