#include "modules/session/serverCfg/ServerCfgMod.h"

#include "engine/files.h"
#include "event/EventManager.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/serverCfg/tableFiles.h"
#include "net/NetProtocol.h"
#include "runtime/Runtime.h"
#include "ui/NetPopup.h"
#include "value/lists.h"

using namespace serverDataSaveMod;

namespace {
const std::string folder = "scfg/";
constexpr int fetchTables = 10003;

void tellEnd() { eventManager().dispatchEvent("get_server_tcdata_success"); }
}

void ServerCfgMod::getServerTcData() {
    versions = {};
    copies = Value::table();
    if (!files::makeFolder(Folder::documents, folder)) return tellEnd();
    const Value held = archiveMod().getLocalTcTableNameDict();
    auto answered = [this](const Value& reply) {
        if (reply["Stat"] == 0) take(reply);
        tellEnd();
    };
    auto lost = [session = runtime().loginCount] {
        // Neither the next player's login may go on by this, nor one behind the box that asks for a new login.
        if (session == runtime().loginCount && !netPopup().isSessionOver()) tellEnd();
    };
    netProtocol().action(
        fetchTables, {{"TableNameDict", held.size() ? held.json() : "{}"}}, life.whileAlive(answered), lost);
}

void ServerCfgMod::take(const Value& reply) {
    // No file changes under a version of other content, even if the client is killed here.
    const Value held = tableOr(archiveMod().getLocalTcTableNameDict());
    if (held.removeIf([&](const Value& name, const Value&) { return reply["ProfileDict"][name]; }))
        archiveMod().saveLocalTcTableNameDict(held);
    versions = reply["TableVersion"].isTable() ? reply["TableVersion"] : Value();
    for (const auto& [name, rows] : reply["ProfileDict"].fields())
        if (!saveServerDataFile(name.text(), rows, folder) && versions)
            versions.set(name, {});    // comes again next time
    archiveMod().saveLocalTcTableNameDict(versions);
}

Value ServerCfgMod::getServerTcDataWithTcName(std::string_view name) {
    if (!versions[name]) return {};
    const Value table = getServerDataContent(std::string(name), folder, copies);
    if (!table) {
        versions.set(name, {});
        archiveMod().saveLocalTcTableNameDict(versions);
    }
    return table;
}
