// The cells that allies have a part in: gifts, traps, fights and secret paths.
#pragma once
#include "modules/expeditions/crossMonopoly/MonopolySubject.h"

class MonopolyAffairMod : public MonopolySubject {
public:
    void goldBuyGiftPort(const Value& giftId, Reply done = {});
    void forGiveGiftPort(Reply done = {});    // goes without; what he gains all the same is shown

    void trapUseVit(Callback<> done = {});
    void trapAssistHelp(Callback<> done = {});    // asks the alliance
    void exactTrapHelp(Callback<> done = {});
    // `refresh` runs where the server refuses because the caller's list is out of date.
    void trapAllianceHelp(const Value& affairId, Reply done = {}, Callback<> refresh = {});
    Value getTrapOldHelp() const;    // the player's appeal that still counts
    void clearTrapOldHelp(const Value& trapId);

    void getSecretInvitationMemberList(Reply done) { send(20017, {}, done); }
    void inviteMemberToSecretEnter(const Value& memberRid, Reply done = {});
    void giveUpInviteMember(Reply done = {}) { sendFromBoard(20019, {}, merging(std::move(done))); }
    void handleInvitation(const Value& isAdopt, const Value& affairId, Reply done = {});

    // Without an affair's id the foe is that of the player's own cell. A marked one takes only these two types.
    enum FightType { ownFight = 1, helping };
    void attackPveNpc(
        int fightType, Reply done = {}, const Value& affairId = {}, Callback<> refresh = {}, Reply failed = {});
    void giveUpPveNpc(Callback<> done = {});
    void markPveNpc(Reply done = {});
    void takeBattleAward(const Value& affairId, Reply done = {});
    void getOldMarkNpcData(Reply done, Reply failed = {});    // with the last mark whose foe lives, or with none
};

inline MonopolyAffairMod& monopolyAffairMod() { return module<MonopolyAffairMod>(); }
