// What the player asks the server about himself, other players and the monarch hall. A refusal is a toast, after which
// nobody is called back, unless it says otherwise.
#pragma once
#include "modules/Module.h"

#include <string>

class RoleRequestMod : public Module {
public:
    // Names. With type 1 the first one of a role is free, and every other takes a rename item. The callback of a reviewed
    // name runs when the server tells how it stands.
    struct Renaming {
        std::string nickName;
        int renameType = 1;
        bool isFree = false;
    };
    void reName(const Renaming& renaming, Callback<> done = {});
    void reviewReName(const Renaming& renaming, Callback<> done = {});

    // Players
    void getRank(Reply done) { send(10103, {}, done); }
    struct Player {
        Value userId, roleId, serverId;
    };
    void seekOtherPlayerInfo(const Player& player, Reply done, Reply failed = {});    // which runs before the toast
    void getRoleSeasonInfo(const Value& serverId, Reply done, Reply failed = {});
    void vipUpLevel(Callback<> done = {});

    // Who sees the player in the rankings. A refusal tells nothing.
    void setSettingState(const Value& costumeRank, Callback<> done = {});
    void setMinisterPowerState(Callback<> done = {});

    // The monarch hall
    void getMonarchData(Callback<Value, Value> done);    // the monarchs by title, and whether the player asked
    void getHistoryData(const Value& titleId, Reply done);
    void askAdvice(const Value& titleId, Reply done);    // gets the awards, which are gold
    Value getAskAdviceGold(const Value& level = {}) const;

    void sendRedeemCode(const std::string& code, Callback<> done = {});    // of a gift
    std::int64_t getExamNum() const;                                       // exams open to the player

private:
    void pay(const Renaming& renaming, const Value& reply);
    void keepPrivacy(int action, const Value& fields, const char* name, Callback<> done);
};

inline RoleRequestMod& roleRequestMod() { return module<RoleRequestMod>(); }
