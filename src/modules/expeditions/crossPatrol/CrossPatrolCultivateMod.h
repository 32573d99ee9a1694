// The ministers of the patrol and their feat, which stars, quests and merit cards raise. The server works it out; the
// previews here follow its rule. A record is {MinisterId, Feat, FightPower, StarLv, QuestFeat, CardFeat, FeatureId,
// PvpPow}.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"

class CrossPatrolCultivateMod : public crossPatrol::Subject {
public:
    enum Request { spendMeritCards = 22771 };

    // Records
    Value getCrossPatrolCultivateMinisterData(const Value& ministerId) const;
    Value getCrossPatrolCultivateSortMinister() const;    // the stored list, the highest id first
    void setCrossPatrolCultivateMinisterData(const Value& ministerId, const Value& changes);
    Value getCrossPatrolGetQuestMinisterData(const Value& ministerId, bool beforeCollecting = false) const;
    Value getCrossPatrolShowMinisterFeatData() const;    // copies, with the `oldFeat` from before the last collecting
    void takeWithMinisters(const Value& reply);          // one whose `MinisterList` holds these records

    // Stars
    static double getCrossPatrolStarBuffRatio(std::int64_t star);
    static Value getCrossPatrolStarCostItem(const Value& star);
    Value getCrossPatrolHaveStarItemList() const;
    bool getCrossPatrolStarRed(const Value& ministerId) const;
    bool getCrossPatrolBtnStarRed() const;

    // Feat, for a base and a buff that the event tells
    static std::int64_t featOf(const Value& minister, double base, double powerBuff);
    // What would be gained by this many cards, or without a count by the next star.
    std::int64_t getCrossPatrolUseFeatCardFeat(const Value& ministerId, std::optional<std::int64_t> cards = {}) const;
    double getCrossPatrolCultivateMinisterAddFeat() const;    // of one card, before the stars multiply it
    // Of a minister without stars, quests and cards; `isPlain` leaves the server's buff out.
    std::int64_t getCrossPatrolStarFeat(const Value& fightPower, bool isPlain = false) const;
    std::int64_t getCrossPatrolPvpFightNum(const Value& pvpPower) const;

    // Requests
    void getCrossPatrolCultivateInfo(Reply done);
    void getCrossPatrolUpgradeMinisterStarNeedItemList(const Value& ministerId, Reply done);
    void getCrossPatrolUpgradeMinisterStar(const Value& ministerId, Reply done);
    void getCrossPatrolChangeFeatureItem(const Value& ministerId, const Value& featureId, Reply done);
    void getCrossPatrolUseMeritCard(const Value& ministerId, Reply done);    // `useMeritCard` of the player's record

private:
    static void tellOfEach(const Value& reply, std::initializer_list<const char*> events);
    void recountDamage();
};

inline CrossPatrolCultivateMod& crossPatrolCultivateMod() { return module<CrossPatrolCultivateMod>(); }
