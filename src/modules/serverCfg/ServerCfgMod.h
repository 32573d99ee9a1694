// The server's own copies of configuration tables, which go before those that came with the client.
#pragma once
#include "modules/unbuilt.h"
#include "net/NetProtocol.h"

class ServerCfgMod {
public:
    void getServerTcData() { unbuilt(); }    // fetches what changed; ends with "get_server_tcdata_success" in any case
    Value getServerTcDataWithTcName(std::string_view) { return unbuilt(); }    // none: the built-in table counts
};

inline ServerCfgMod& serverCfgMod() { return module<ServerCfgMod>(); }
