// The players whose messages the player does not want to see, of this server and of others, and reports to the operator.
#pragma once
#include "modules/Module.h"

class ChatShieldMod : public Module {
public:
    // `done` gets both lists, which are fetched once. `lost` runs when the server does not answer.
    void inquireShieldListMsg(Callback<Value, Value> done, bool notLoading = false, Callback<> lost = {});
    Value getOwnShields() const { return login.own; }        // {RoleGuid, NickName, ServiceId}; none until fetched
    Value getCrossShields() const { return login.cross; }    // {ShieldRoleGuid, ShieldServiceId}
    bool hides(const Value& message) const;

    void shieldOneMsg(const Value& message, Reply done);
    void crossShieldOneMsg(const Value& message, Reply done);
    // `done` gets the list that is left.
    void removeShieldList(const Value& roleIds, Reply done);
    void crossRemoveShieldList(const Value& roleIds, Reply done);

    // The player is thanked at once, whatever the server makes of it.
    void informOneMsg(const Value& message, const Value& reason, const Value& reportType, Callback<> done = {});

private:
    struct Login {
        Value own, cross;
    };

    void init() override { login = {}; }
    void release(int action, const Value& roleIds, const char* answered, Value& list, Reply done);

    Login login;
};

inline ChatShieldMod& chatShieldMod() { return module<ChatShieldMod>(); }
