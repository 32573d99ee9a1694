// The tables of timed events: the server sends them, the device keeps them for each player and template.
#pragma once
#include "engine/FileBatch.h"
#include "modules/Module.h"

#include <string_view>

class ServerTbDataMod : public Module {
public:
    // Fetches what changed in a bundle, named by an action of its event. `done` gets the tables that came, and runs only
    // when the server agreed: then the event's screen may open.
    void updateServerTbData(
        int action, Reply done = {}, const Value& templateId = {}, const Value& extra = {}, Reply failed = {});
    Value getServerTbDataWithTbName(std::string_view name);    // none: not held, or its file does not read

private:
    void init() override;
    std::string versionFor(const Value& name, const Value& templateId) const;
    void take(const Value& reply, const Value& role);
    void noteWritten(const Value& tables, const FileBatch::Lost& lost);
    void saveVersions() const;
    void forget(Key name);

    Value versions, copies;    // by table; a version is {ver, templateId, rid}
    Value unwritten;           // what the server sent for the tables whose files are not there yet
    Life lifeOfWriting;
};

inline ServerTbDataMod& serverTbDataMod() { return module<ServerTbDataMod>(); }
