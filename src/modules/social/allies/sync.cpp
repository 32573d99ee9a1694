/*
 * Passes the allies' block of a sync reply on to AlliesMod: limits, red point, servers and
 * country.
 */
#include "modules/session/data/DataMod.h"
#include "modules/session/login/listeners.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/social/allies/AlliesMod.h"

namespace {
const MadeAtLogin campaign(alliesMod);    // wants its country's pushes
const SyncBlock alliedCountries(
    syncReply::crossServer, 160, "CrossAlliesData",
    [](const Value& allies, const Value&) {
        AlliesMod& mod = alliesMod();
        // The handler also runs without a block, and then only joins the push group.
        if (!allies) return mod.joinPushGroup();    // the campaign may have ended meanwhile
        mod.setAlliesLimitCfg(allies);
        mod.setAlliesRedPointStatus("EnterRed", allies["RedPoint"]);
        syncReply::tell({"world_map_set_allies_red_point", "world_map_allies_click_status"});
        mod.setServerListWithChat(allies["ServerList"]);
        // The login record takes over just the fields that came, so a block without them keeps its
        // earlier values.
        const Value atLogin = dataMod().getRoleData("CrossAlliesData");
        for (const char* name : {"AlliesId", "CampaignStartTime"})
            if (atLogin && allies[name]) atLogin.set(name, allies[name]);
        mod.setCountry(allies["CountryId"]);
    },
    SyncBlock::always);
}
