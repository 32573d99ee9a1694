// The teams with which the strongholds of trade cities are attacked: five lists of five minister ids, 0 in an empty
// slot.
#pragma once
#include "engine/HeldBack.h"
#include "modules/expeditions/crossSeaTrade/TradeCitySubject.h"

class CrossSeaTradeTeamMod : public TradeCitySubject {
public:
    static constexpr int teamCount = 5, teamSize = 5;

    // A full copy of the stored teams. `overrides` has, for some teams, ids by slot.
    Value getEditTeamSquad(const Value& overrides = {}) const;
    Value updateMyTeamData() const { return getEditTeamSquad(); }    // changes nothing
    Value getTeamMinisterId() const;

    // The same lists with copies of the ministers' records, and an empty one in an empty slot
    Value getCrossSeaTradeMinisters(const Value& teams = {}) const;
    Value editMinisters(const Value& teams, const Value& ids) const;
    static Value getMinisterData(const Value& byTeamId);

    bool checkMinisterIsComplete(const Value& newTeams) const;    // they hold no fewer ministers than the stored ones
    static int checkBattleMinisterIsComplete(const Value& teams, int count);    // the first team with a gap; 0: none

    static Value getTeamActiveBuff(const Value& ministerIds = {});    // {buffType, buffId, sortId, num}
    static std::int64_t getRarityBuffAdd(const Value& ministerId);

    // Where the playback of a battle stands
    std::int64_t getTradeCityBattleIndex() const;
    void updateTradeCityBattleIndex(std::int64_t index) const;
    std::int64_t getTradeCityRoundIndex() const;
    void updateTradeCityRoundIndex(std::int64_t round) const;

    void editTeamBattle(const Value& teams, Reply done);
    // A first-pass award with a minister or a consort, `BattleReward`, waits while the screen holds the second argument,
    // or until the next win.
    using Attacked = Callback<Value, std::shared_ptr<HeldBack>>;
    void attackStrongHold(const Value& cityId, const Value& strongholdId, const Value& teams, Attacked done);

private:
    void init() override { session.renew(); }    // the login has brought what still waited
    void logout() override { session.renew(); }
    std::shared_ptr<HeldBack> takeVictory(const Value& reply);
    std::shared_ptr<HeldBack> takeFirstPassAward(const Value& reply);

    std::weak_ptr<HeldBack> waiting;
    Life session;
};

inline CrossSeaTradeTeamMod& crossSeaTradeTeamMod() { return module<CrossSeaTradeTeamMod>(); }
