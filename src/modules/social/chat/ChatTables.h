// What the chat looks up in the configuration and in the list of servers.
#pragma once
#include "value/value.h"

class ChatTables {
public:
    // A server's name in words: its zone, and then the name itself or "". None for a server that is not listed.
    static Value getZoneNameTable(const Value& serverId);
    static Value getZoneNameTableWithStr(const Value& serverName);

    // The emoticons that this edition shows to everyone: all, by their type, or one of them.
    static Value getCanSeeEmoticonsCfg();
    static Value getEmoticonsCfg();
    static Value getEmoticonsCfg(const Value& itemId);

    static Value getRedBoxCfg(const Value& redBoxId = 1);
    static Value getCateCfg(const Value& itemId);
    static Value getRehearseScoreAwardCfg(const Value& redId);
    static Value getChatConstant(const Value& seasonChannel);
};
