// The run of the rehearsal: who makes it, his ladders, tricks and vitality, and the awards for the steps of the day.
#pragma once
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"
#include "modules/timed/EventSubject.h"
#include "modules/timed/KeptForEvent.h"

#include <optional>

class RehearseClimbMod : public EventSubject<ministerRehearseMod> {
public:
    using Level = MinisterRehearseMod::Level;

    // The level whose awards are meant. It outlives a login, and is to be set before that level's data are asked for.
    Level getLevelTypeFlag() const { return state->level; }
    void setLevelTypeFlag(Level level) { state->level = level; }
    void getMinisterRehearseMapSceneData(Level level, Reply done);
    void getMinisterRehearseChangeMinisterData(const Value& ministerId, Reply done);

    void getMinisterRehearseSetLadder(Level level, std::int64_t length, Reply done);
    void getMinisterRehearseReplay(Level level, Reply done);

    // A trick is named by the position of its row.
    static Value getRehearseCheatItem();
    static std::int64_t getRehearseCheatItemRemainTimes(int number);
    void getMinisterRehearseUseCheat(Level level, int number, Reply done);

    static std::int64_t getMinisterRehearsePowerMax();
    static std::int64_t vitalityPeriod();    // in seconds, from one point to the next
    struct Vitality {
        std::int64_t remaining, lastGain;
    };
    static std::optional<Vitality> regained(const Value& ofRole);    // if a point is due
    static void setMinisterRehearseVit(std::int64_t remaining, const Value& lastGain);
    void getMinisterRehearseBuyVitData(Reply done);

    // The awards for the most steps of the day, each named by the position of its row.
    Value getRehearseProcessAward() const;
    struct ProcessStatus {
        bool isUnlocked, isClaimed;
    };
    ProcessStatus geRehearseAwardStaus(int index) const;
    int getRehearseProcessFlagIndex(const Value& steps) const;    // of the row that so many would unlock; else 0
    int getMinisterRehearseBreakProssceId() const { return state->justUnlocked; }    // by the last climb; else 0
    void setMinisterRehearseBreakProssceId() { state->justUnlocked = 0; }            // the player has seen it
    void getMinisterRehearseProcessWard(Level level, int index, Reply done);

private:
    struct State {
        Level level = MinisterRehearseMod::normal;
        int unlocked = 0, justUnlocked = 0;
    };
    void init() override { *state = {.level = state->level}; }
    static Value role() { return ministerRehearseMod().getMinisterRehearseRoleCfg(); }
    void setRehearseProcessLock();
    void noteNewRow(int unlockedBefore);
    void recoverFrom(const Value& refusal, Level level);

    KeptForEvent<State> state{*this};
};

inline RehearseClimbMod& rehearseClimbMod() { return module<RehearseClimbMod>(); }
