// The tables of timed events: the server sends them, the device keeps them for each player, template and language.
#pragma once
#include "modules/Module.h"
#include "modules/session/serverCfg/SentTables.h"
#include "runtime/PlayerId.h"

class ServerTbDataMod : public Module {
public:
    ServerTbDataMod();

    // Fetches what changed in a bundle, named by an action of its event. `done` gets the tables that came, and runs only
    // when the server agreed: then the event's screen may open.
    void updateServerTbData(
        int action, Reply done = {}, const Value& templateId = {}, const Value& extra = {}, Reply failed = {});
    // None: not held, or its file does not read.
    Value getServerTbDataWithTbName(std::string_view name) { return tables.find(name); }

private:
    void init() override;
    std::string versionFor(const Value& name, const Value& templateId) const;
    void take(const Value& reply, const PlayerId& player);

    SentTables tables;    // a version is {ver, templateId, rid, sid, lang}
};

inline ServerTbDataMod& serverTbDataMod() { return module<ServerTbDataMod>(); }
