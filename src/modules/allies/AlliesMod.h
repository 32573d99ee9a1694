// Allied countries across servers.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"
#include "modules/unbuilt.h"
#include "value/lists.h"

// Looks up a country's row in the table TcCrossAlliesCountry and reads single fields from it. The
// row is found anew through dataMod on each call, so this lookup keeps no copy that could go
// stale.
class AlliesMod : public Module {
public:
    Value checkIsJoinAlliesCountry() const { return unbuilt(); }    // the country's id
    Value getAlliesChatMessageId() const { return unbuilt(); }
    Value getAlliesRoleData() const { return unbuilt(); }
    void updateAlliesRoleData(const Value& /*changes*/) { unbuilt(); }
    Value getAlliesLimit() const { return unbuilt(); }
    void setAlliesLimitCfg(const Value& /*block*/) { unbuilt(); }
    void setAlliesAutoChooseFlag(Key /*name*/, const Value& /*value*/) { unbuilt(); }
    // Matches the row whose Id equals countryId; other lookups by country can build on it, as
    // judgeIsNeutralCountry does.
    Value countryCfg(const Value& countryId) const {
        return findRecord(dataMod().getTcData("TcCrossAlliesCountry"), {{"Id", countryId}});
    }
    // Gives the row's CountryType as it stands, not a yes or no, so the caller has to interpret
    // the value.
    Value judgeIsNeutralCountry(const Value& countryId) const { return countryCfg(countryId)["CountryType"]; }

    bool checkAlliesRedPointStatus() const { return unbuilt(); }
    Value getAlliesRedPointStatus(Key /*name*/) const { return unbuilt(); }
    void setAlliesRedPointStatus(Key /*name*/, const Value& /*value*/) { unbuilt(); }

    std::string getServerName(const Value& /*serverId*/) const { return unbuilt(); }    // its zone
    Value getServerListWithChat() const { return unbuilt(); }
    void setServerListWithChat(const Value& /*servers*/) { unbuilt(); }
};

inline AlliesMod& alliesMod() { return module<AlliesMod>(); }
