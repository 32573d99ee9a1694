#include "modules/session/serverCfg/ServerCfgMod.h"

#include "engine/files.h"
#include "event/EventManager.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/serverCfg/tableFiles.h"
#include "net/NetProtocol.h"
#include "runtime/Runtime.h"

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
        if (session == runtime().loginCount) tellEnd();    // or the next player's login would go on too early
    };
    netProtocol().action(
        fetchTables, {{"TableNameDict", held.size() ? held.json() : "{}"}}, life.whileAlive(answered), lost);
}

void ServerCfgMod::take(const Value& reply) {
    versions = reply["TableVersion"];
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
