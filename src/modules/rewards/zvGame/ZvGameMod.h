// The game hall that may have started the client, the membership that its platform sells, and the gifts of both.
#pragma once
#include "modules/Module.h"

class ZvGameMod : public Module {
public:
    ZvGameMod();

    // The id of a level gift is the role level that it needs. Among the members' gifts 100 and up are for super
    // members (daily gifts only), 1000 and up for annual ones.
    enum GiftType { hallNovice = 1, hallDaily, hallLevel, memberNovice, memberDaily, memberLevel };
    enum Status { closed, claimable, claimed };
    struct Membership {
        std::int64_t level = 0;    // above 100 for a super member
        bool isAnnual = false;
    };

    bool checkIsZVGame() const;
    Value getGameAppArgs() const;
    Value getGameAttach() const;
    Value buyGameVip(const Value& argument) const;
    Membership getZvLevel(const Value& code) const;    // nobody is a member outside the hall
    Membership getMyZvLevel() const;

    Value getZvAwardByLevel(GiftType type) const;    // all its rows
    Value getZvAwardByType(GiftType type) const;     // the first; this and the next give an empty record for none
    Value getZvAwardByTypeAndId(GiftType type, const Value& giftId) const;

    Status getQaAwardStatus(GiftType type, const Value& giftId) const;
    Status getAllReceiveStatus(GiftType type) const;
    void receiveAward(GiftType type, const Value& giftId, Reply done);
    void allReceiveAward(GiftType type, Reply done);

    // Badges
    bool getHallDiamondIconStatus() const;
    bool getKelvoGemIconStatus() const;
    bool updateKelvoTierDaileRed() const;    // whether a member's novice gift waits
    bool getkelvoGemRedPointStatus(std::string_view badge) const;

    void updateIsCloseMouse(bool flag) { login.isChatOpen = flag; }
    bool getIsCloseMouse() const { return login.isChatOpen; }    // true while the chat is open

private:
    struct Login {
        Value claimedGifts = Value::table(), claimedCounts = Value::table();    // by type
        Value lastClaims = Value::table();                                      // of the daily gifts
        bool isChatOpen = false;
    };

    void init() override;
    void updateKelvoTierLv() const;
    void updateZvGiftRoleData(const Value& record);
    void claim(int action, const Value& fields, Reply done);
    Status dailyStatus(bool isOpen, Key lastClaim) const;
    Status memberDailyStatus(std::int64_t giftId) const;
    int availableCount(GiftType type) const;

    Login login;
    Listener onLogin{[this](Value) { updateKelvoTierLv(); }};
};

inline ZvGameMod& zvGameMod() { return module<ZvGameMod>(); }
