// What the player meets in the festival's searches, and the fights against it.
#pragma once
#include "modules/expeditions/naadam/NaadamSubject.h"

class NaadamAffairMod : public NaadamSubject {
public:
    enum AffairType { npcFight = 1, welfare, ministerFight };
    static constexpr int treasureItem = 77;

    Value getCurAffairData() const { return login->affair; }
    void updateCurAffairData(const Value& changes);
    void replaceAffair(const Value& affair);    // as the play area brings it, or none
    bool checkAffairDone() const;
    bool getmaskStatus() const { return login->isUnmarked; }    // true while the affair is not marked
    Value getAtkCount() const { return kept->attacks; }
    void setAtkCount(const Value& count);
    bool getMaskAwardStatus(const Value& affairId) const { return bool(kept->collected[affairId.text()]); }

    void dispatchMinister(const Value& ministerId, Reply done);
    void searchAffair(Reply done);
    void useTreasure(const Value& treasureId, Reply done);

    // Without an id these are about the current affair.
    void fightNpc(const Value& affairId, bool isAssistScene, Reply done);
    void fightRoleNpc(const Value& affairId, bool isAssistScene, Reply done);
    void getNpcAward(const Value& affairId, Reply done);
    Value idOrCurrent(const Value& affairId) const { return affairId ? affairId : login->affair["AffairId"]; }

    // What the screens show of a reply, and of another player's minister
    static Value getChallengeNpcAward(const Value& fightReply);
    static Value getmaskNpcAwardList(const Value& awardReply);
    static Value getMinisterNaadamCfg(const Value& snapshot);

private:
    void init() override { login.clear(); }
    bool isCurrent(const Value& affairId) const { return isSameId(affairId, login->affair["AffairId"]); }
    Value contentIn(const Value& reply, const Value& affairId) const;
    void fight(int action, int status, const Value& affairId, bool isAssistScene, Reply done);
    void takeFightState(const Value& reply, const Value& affairId, bool isAssistScene);
    void takeFightGains(const Value& reply);

    struct Login {
        Value affair;
        bool isUnmarked = true;
    };
    struct Kept {
        Value attacks, collected = Value::table();
    };
    KeptForEvent<Login> login{*this};
    KeptForEvent<Kept> kept{*this};
};

inline NaadamAffairMod& naadamAffairMod() { return module<NaadamAffairMod>(); }
