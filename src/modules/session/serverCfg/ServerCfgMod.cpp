#include "modules/session/serverCfg/ServerCfgMod.h"

#include "engine/files.h"
#include "event/EventManager.h"
#include "modules/session/archive/ArchiveMod.h"
#include "net/NetProtocol.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "ui/NetPopup.h"

namespace {
const std::string folder = "scfg/";
constexpr int fetchTables = 10003;
constexpr const char* heldOrigin = "LocalTcTableOrigin";

// Each server counts its versions for itself, and its tables have the names in the language of the request.
Value origin() { return {{"sid", runtime().serverId}, {"lang", switches().LANGUAGE}}; }

Value heldVersions() {
    const Value from = archiveMod().getLocalData()[heldOrigin];
    return !from || from.sameContent(origin()) ? archiveMod().getLocalTcTableNameDict() : Value();
}

void tellEnd() { eventManager().dispatchEvent("get_server_tcdata_success"); }
}

ServerCfgMod::ServerCfgMod()
    : tables(folder, [](const Value& versions) { archiveMod().saveLocalTcTableNameDict(versions); }) {
    archiveMod();    // outlives this, which saves at its end
}

void ServerCfgMod::getServerTcData() {
    tables.begin();
    if (!files::makeFolder(Folder::documents, folder)) return tellEnd();
    const Value held = heldVersions();
    auto answered = [this, from = origin()](const Value& reply) {
        const Value versions = reply["TableVersion"];
        if (reply["Stat"] == 0 && versions.isTable()) {
            archiveMod().getLocalData().set(heldOrigin, from);    // saved with the versions
            tables.take(versions, reply["ProfileDict"]);
        }
        tellEnd();
    };
    auto lost = [session = runtime().loginCount] {
        // Neither the next player's login may go on by this, nor one behind the box that asks for a new login.
        if (session == runtime().loginCount && !netPopup().isSessionOver()) tellEnd();
    };
    netProtocol().action(
        fetchTables, {{"TableNameDict", held.size() ? held.json() : "{}"}}, life.whileAlive(answered), lost);
}
