// The player's lasting boosts: numbered buffs that the server works out and sends again whenever one changes.
#pragma once
#include "modules/Module.h"

#include <array>
#include <unordered_map>

class BuffMod : public Module {
public:
    // Rows {BuffType, AddValue, AddPercent}. A buff that the player does not have adds nothing.
    Value getBuffData() const { return login.store; }
    Value getBuffData(const Value& buffType) const;
    Value getRoleBuffCfg(const Value& buffType) const;
    double getBuffDataGain(int buffType) const;    // of 201 to 203: soldiers, food, silver

    // The buffs of single ministers, in the order of their attributes
    Value getMiniserSelfBuffList();    // by minister
    Value getMiniserSelfBuffList(const Value& ministerId) { return getMiniserSelfBuffList()[ministerId.integer()]; }

    // Which buffs act on an attribute of a minister; 0 stands for none.
    struct Sources {
        std::int64_t medal = 0, skill = 0, own = 0;
    };
    const Sources& sourcesOf(const Value& ministerId, int attributeType);

    // What they add together. The deltas are what the last update changed.
    struct MinisterBuff {
        double AddValue = 0, AddPercent = 0, deltaValue = 0, deltaPercent = 0;
    };
    MinisterBuff getMinisterBuffInfo(const Value& ministerId, int attributeType);

    // Takes the new totals {buff type: {value, percent}}, then works out the ministers again: all but the named one,
    // whose attributes came with the totals.
    void updateBuffData(
        const Value& roleBuff, const Value& ministerId = {}, const Value& attributes = {}, bool recompute = true);

private:
    // What begins anew with every login.
    struct Login {
        Value store = Value::table(), positions = Value::table();    // by buff type
        Value selfBuffs;
        std::unordered_map<std::int64_t, std::array<Sources, 4>> sources;
    };

    void init() override;
    void take(const Value& reply);

    Login login;
    Listener onReply{[this](Value reply) { take(reply); }};
};

inline BuffMod& buffMod() { return module<BuffMod>(); }
