// The server's own copies of configuration tables, which go before those that came with the client.
#pragma once
#include "engine/Life.h"
#include "engine/registry.h"
#include "modules/session/serverCfg/SentTables.h"

class ServerCfgMod {
public:
    ServerCfgMod();
    void getServerTcData();    // fetches what changed; ends with "get_server_tcdata_success" in any case
    // None if the built-in table counts.
    Value getServerTcDataWithTcName(std::string_view name) { return tables.find(name); }

private:
    SentTables tables;
    Life life;
};

inline ServerCfgMod& serverCfgMod() { return module<ServerCfgMod>(); }
