// Developing ministers. The server decides; what its reply brings is written into their records, and the reply is handed
// on with what changed. A refusal is a toast, after which nobody is called back.
#pragma once
#include "modules/Module.h"
#include "modules/ministers/minister/MinisterReadiness.h"

class MinisterGrowthMod : public Module, public MinisterReadiness {
public:
    enum Request { buyAptitude = 11010 };

    void ministerLevelUp(const Value& ministerId, int times, Reply done = {});
    // The reply's `attributeUpdateFunc` is a `HeldBack` with the new attributes, for the screen that shows the new rank.
    void ministerRankUp(const Value& ministerId, Reply done = {});
    void ministerConfer(const Value& ministerId, Reply done = {});    // the next grade

    // Books and fruits. `notHeld` runs when the event that asked is over. From scene 1 a question of the talent showdown
    // goes to `done`.
    struct Use {
        Value ministerId, itemId;
        int count = 1;
        bool showGain = false;
        int scene = 0, paragonCheck = 1, monthlyPrivilege = 0;
    };
    void ministerLargess(const Use& treasure, Reply done = {}, Callback<> notHeld = {});
    void ministerTrainByAptitude(const Use& fruit, Reply done = {}, Callback<> notHeld = {});

    // Aptitude and skills. The index of an attribute counts from 0.
    void ministerBreak(const Value& ministerId, int attributeIndex, Callback<> done = {});    // an attempt to grow
    void ministerBuyAptitude(const Value& ministerId, Reply done = {});
    // A point for each attribute: {1, 0, 0, 0}
    void ministerAllotAptitude(const Value& ministerId, const Value& allotment, Reply done = {});
    void ministerSkillUp(const Value& ministerId, int index, Reply done = {});
    void ministerOneKeyDev(const Value& ministerId, Reply done = {});    // all that the points allow

    // Ministers of a group. `replacement` {type, id} is paid in the place of the usual item.
    struct Strengthening {
        Value ministerId, replacement = {};
        int scene = 0, paragonCheck = 1;
    };
    void strengthenMinister(const Strengthening& step, Reply done = {});
    void activateMinisterTalent(const Value& ministerId, const Value& talentType, Reply done = {});
    void ministerBreakThrough(const Value& ministerId, Reply done = {}, int paragonCheck = 1);

    void guardLevelUp(const Value& ministerId, const Value& guardId, Callback<> done = {});
    void changeAdornGuardId(const Value& guardId, const Value& ministerId, Reply done = {});

    void requestChangeMinisterBackground(const Value& backgroundId, const Value& ministerId, Reply done = {});

private:
    using Question = std::function<bool(Value reply)>;    // whether the server asks back instead of doing it
    void sendChecked(int action, const Value& fields, Question isAskedBack, Reply agreed, Callback<> notHeld = {});
    Question askedFor(const Use& item, Reply done, std::function<void()> goOn);
    Question askedFor(const Value& ministerId, std::function<void()> goOn);
};

inline MinisterGrowthMod& ministerGrowthMod() { return module<MinisterGrowthMod>(); }
