// Allied countries across servers: what the client knows of the allies of its server, of the player's country and of the
// player's place in it.
#pragma once
#include "modules/Module.h"
#include "net/PushMod.h"

class AlliesMod : public Module {
public:
    // Everything anew. `failed` gets the server's reason in place of the toast, or none when no reply came.
    void askAlliesData(Reply done, Reply failed = {});
    void cleanerAlliesTbData();    // limits, flags and the country stay

    // Who the player is allied with
    Value getAlliesId() const;                  // of the server, whatever the phase
    Value getAlliesChatMessageId() const;       // the same, once the campaign is over
    Value checkIsJoinAlliesCountry() const;     // the country's id
    void setCountry(const Value& countryId);    // as the server has named it; none: the player has no country
    // The group of the country's chat: to be called after whatever may have changed the country or its campaign.
    void joinPushGroup();
    std::int64_t getPhase() const;    // one of `ALLIES_STATUS`; 0 while it is not known

    // The records, each none until it has come. Changes are taken field by field.
    void updateAlliesTbData(const Value& parts);    // of a reply, each to its record
    Value getAlliesData() const { return login.held.allies; }
    void updateAlliesData(const Value& changes);
    void updateMyCampaignRole(const Value& changes);
    Value getAlliesCountryData() const { return login.held.country; }
    void updateAlliesCountryData(const Value& changes);
    Value getAlliesRoleData() const { return login.held.role; }    // its `CountryId` is false after leaving
    void updateAlliesRoleData(const Value& changes);
    std::string getAlliesInnerMsg() const;
    void saveAlliesTipsList(const Value& tips);
    Value getAlliesTipsList(const Value& type) const { return login.held.tips[type]; }
    Value getAlliesDailyAward() const { return login.held.dailyAwards; }    // of teams; they are saved already
    void setAlliesDailyAward(const Value& entries) { login.held.dailyAwards = entries; }

    // Tables: the server's copy, if it sent one
    void updateAlliesTcData(const Value& tables);
    Value getAlliesTcData() const { return login.tables; }
    Value getAlliesTcData(const std::string& name) const;
    Value countryCfg(const Value& countryId) const;
    Value judgeIsNeutralCountry(const Value& countryId) const { return countryCfg(countryId)["CountryType"]; }
    bool isInNeutralCountry() const;

    // What the login and the syncs say of the entrance and the campaign
    Value getAlliesLimit() const { return login.limits; }
    void initAlliesLimitCfg(const Value& block = {});    // without one, that of the login
    void setAlliesLimitCfg(const Value& block);

    // Badges and other flags, by name
    bool checkAlliesRedPointStatus() const;    // any badge
    Value getAlliesRedPointStatus(Key name) const { return login.badges[name]; }
    void setAlliesRedPointStatus(Key name, const Value& value) { login.badges.set(name, value); }
    bool getAlliesAutoChooseFlag(Key name) const { return bool(login.flags[name]); }
    void setAlliesAutoChooseFlag(Key name, const Value& value) { login.flags.set(name, value); }

    // For the chat
    std::string getServerName(const Value& serverId) const;    // its zone
    Value getServerListWithChat() const;                       // none in place of an empty one
    void setServerListWithChat(const Value& servers) { login.held.chatServers = servers; }

private:
    struct Held {
        Value allies, country, role, tips, chatServers, dailyAwards = Value::table();
    };
    struct Login {
        Held held;
        Value tables = Value::table(), limits = Value::table(), badges = Value::table(), flags = Value::table();
        Value countryId;
        PushLabel pushGroup;
    };

    void init() override;
    void takeAlliesData(const Value& reply);
    void takeCountry(const Value& country);

    Login login;
};

inline AlliesMod& alliesMod() { return module<AlliesMod>(); }
