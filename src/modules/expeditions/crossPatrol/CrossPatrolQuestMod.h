// The patrol's quests: an endless row, numbered from 1, of which the player dispatches the next ones for vitality.
// A quest is the list {id, type, level, start, end}; one that is not dispatched yet has no times.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"

class HeldBack;

class CrossPatrolQuestMod : public crossPatrol::Subject {
public:
    enum Place { id = 1, type, level, start, end };

    // The level of new quests, which rises with the experience that tasks give
    Value getCrossPatrolQuestLv() const;    // none below the first
    Value getCrossPatrolMaxQuestLv() const;
    std::int64_t getCrossPatrolNowExp() const { return role()["QuestExp"].integer(); }
    std::int64_t getCrossPatrolUpdateNeedExp(const Value& ofLevel = {}) const;    // in all, for the level after it
    bool getCrossPatrolFullFlag() const;

    // Tables
    static Value getCrossPatrolQuestCfg(const Value& questType, const Value& questLevel);
    static Value getCrossPatrolQuestType(std::int64_t questId);
    static std::string getCrossPatrolQuestImgPath(const Value& questType, const Value& questLevel);
    static constexpr int vitalityType = 19;
    static Value getCommentRecoverVit(int vitId = 1, int vitType = vitalityType);    // a way to get vitality

    // The quests. Those shown are the ones not yet collected and the next few, by id.
    std::int64_t getCrossPatrolNowDispatchIndex() const { return role()["CurrentQuestId"].integer() + 1; }
    std::int64_t getCrossPatrolNowShowQuestNum() const;    // the last id that is shown
    Value getCrossPatrolSubQuestData(const Value& questId) const;
    Phase getCrossPatrolQuestStatus(const Value& questId) const;    // a QUEST_STATUS
    bool getCrossPatrolOneKeyAwardShowFlag() const;                 // some quest can be collected
    void setCrossPatrolQuestRed() { crossPatrolMod().setRedFlag("QuestRed", getCrossPatrolOneKeyAwardShowFlag()); }
    Value getCrossPatrolQuestShowData() const;
    int getCrossPatrolNoOverNum() const;                                                     // how many wait or run
    std::pair<Value, int> getCrossPatrolHandleSubAffairsInfo(const Value& questId) const;    // and its position
    int getCrossPatrolDispatchedNeedMoveNum(const Value& questId) const;                     // to stand second
    Value getCrossPatrolDispatchUpdateOrderId() const;    // the last few of the last dispatch
    Value getCrossPatrolUpdateLvQuestList() const;        // the last few that are shown
    void crossPatrolUpdateQuestData(const Value& added);
    void crossPatrolRemoveQuestData(const Value& removed);
    void setCrossPatrolQuestData(const Value& quest);
    static Value getCrossPatrolQuestAwardList(const Value& awardLists, const Value& coins);    // to show

    // Requests
    void getCrossPatrolDispatchInfo(std::int64_t count, Reply done);
    void getCrossPatrolSubQuestAward(const Value& questId, Reply done);
    void getCrossPatrolAllQuestAward(Reply done);
    void getCrossPatrolGoldByVit(int vitId, std::int64_t count, Reply done);    // buys vitality
    void getCrossPatrolCanUseSpeedCarNum(Reply done) { sendAndTake(22764, {}, done); }

    // Uses as many items as `useSpeedNum` of the player's record says. The last few of the changed quests keep their
    // old times for the show, until each is set or the held-back rest is applied.
    void getCrossPatrolUseSpeedUpItem(Callback<Value /*reply*/, Value /*quests*/, HeldBack> done);
    Value getCrossPatrolSpeedUpQuestList(int count, const Value& changed);

private:
    void takeCollected(int action, const Value& reply);
    HeldBack newTimesOf(const Value& quests);
};

inline CrossPatrolQuestMod& crossPatrolQuestMod() { return module<CrossPatrolQuestMod>(); }
