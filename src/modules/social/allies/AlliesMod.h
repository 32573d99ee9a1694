// Allied countries across servers.
#pragma once
#include "modules/Module.h"
#include "modules/session/data/DataMod.h"
#include "net/PushMod.h"
#include "value/lists.h"
#include "value/unbuilt.h"

class AlliesMod : public Module {
public:
    Value checkIsJoinAlliesCountry() const { return unbuilt(); }    // the country's id
    Value getAlliesChatMessageId() const { return unbuilt(); }
    Value getAlliesRoleData() const { return unbuilt(); }
    void updateAlliesRoleData(const Value& /*changes*/) { unbuilt(); }
    Value getAlliesLimit() const { return unbuilt(); }
    void setAlliesLimitCfg(const Value& /*block*/) { unbuilt(); }
    // The group of the country's chat: to be called after whatever may have changed the country or its campaign.
    void joinPushGroup() {
        const Value allies = getAlliesChatMessageId(), country = checkIsJoinAlliesCountry();
        pushGroup = pushMod().addPushLabel(allies && country ? Value(allies.text() + "_" + country.text()) : Value());
    }
    void setAlliesAutoChooseFlag(Key /*name*/, const Value& /*value*/) { unbuilt(); }
    Value countryCfg(const Value& countryId) const {
        return findRecord(dataMod().getTcData("TcCrossAlliesCountry"), {{"Id", countryId}});
    }
    Value judgeIsNeutralCountry(const Value& countryId) const { return countryCfg(countryId)["CountryType"]; }

    bool checkAlliesRedPointStatus() const { return unbuilt(); }
    Value getAlliesRedPointStatus(Key /*name*/) const { return unbuilt(); }
    void setAlliesRedPointStatus(Key /*name*/, const Value& /*value*/) { unbuilt(); }

    std::string getServerName(const Value& /*serverId*/) const { return unbuilt(); }    // its zone
    Value getServerListWithChat() const { return unbuilt(); }
    void setServerListWithChat(const Value& /*servers*/) { unbuilt(); }

private:
    PushLabel pushGroup;
};

inline AlliesMod& alliesMod() { return module<AlliesMod>(); }
