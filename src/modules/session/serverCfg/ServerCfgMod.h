// The server's own copies of configuration tables, which go before those that came with the client.
#pragma once
#include "engine/Life.h"
#include "engine/registry.h"
#include "value/value.h"

#include <string_view>

class ServerCfgMod {
public:
    void getServerTcData();    // fetches what changed; ends with "get_server_tcdata_success" in any case
    Value getServerTcDataWithTcName(std::string_view name);    // none: the built-in table counts

private:
    void take(const Value& reply);

    Value versions;                   // of the tables that the server replaces in this session
    Value copies = Value::table();    // the tables read so far
    Life life;
};

inline ServerCfgMod& serverCfgMod() { return module<ServerCfgMod>(); }
