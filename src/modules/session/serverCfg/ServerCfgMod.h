// The server's own copies of configuration tables, which go before those that came with the client.
#pragma once
#include "engine/FileBatch.h"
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
    void prepareFiles();    // some in each frame
    void noteWritten(const FileBatch::Lost& lost);
    void saveVersions() const;

    Value versions;                      // of the tables that the server replaces in this session
    Value copies = Value::table();       // the tables read so far
    Value unwritten = Value::table();    // the rows that the server sent for the tables whose files are not there yet
    struct Writing {
        std::vector<std::string> tables;
        std::vector<FileBatch::File> files;    // of the first ones
        FrameListener onFrame;
    } writing;
    Life life, lifeOfWriting;
};

inline ServerCfgMod& serverCfgMod() { return module<ServerCfgMod>(); }
