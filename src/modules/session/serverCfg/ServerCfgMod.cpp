#include "modules/session/serverCfg/ServerCfgMod.h"

#include "event/EventManager.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/serverCfg/tableFiles.h"
#include "net/NetProtocol.h"
#include "runtime/Runtime.h"
#include "ui/NetPopup.h"
#include "value/lists.h"

#include <chrono>

using namespace serverDataSaveMod;

namespace {
const std::string folder = "scfg/";
constexpr int fetchTables = 10003;

void tellEnd() { eventManager().dispatchEvent("get_server_tcdata_success"); }
}

void ServerCfgMod::getServerTcData() {
    versions = {};
    copies = Value::table();
    unwritten = Value::table();
    writing = {};
    lifeOfWriting.renew();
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

// A version is saved only once its file is there, so a client that is killed on the way asks for those tables again.
void ServerCfgMod::take(const Value& reply) {
    if (!reply["TableVersion"].isTable()) return;
    versions = reply["TableVersion"];
    for (const auto& [name, rows] : reply["ProfileDict"].fields()) {
        unwritten.set(name, rows);
        writing.tables.push_back(name.text());
    }
    saveVersions();
    if (!writing.tables.empty()) writing.onFrame = frames().each([this](double) { prepareFiles(); });
}

void ServerCfgMod::prepareFiles() {
    using Clock = std::chrono::steady_clock;
    constexpr auto share = std::chrono::milliseconds(2);    // of a frame
    auto& [tables, files, onFrame] = writing;
    for (const auto end = Clock::now() + share; files.size() < tables.size() && Clock::now() < end;) {
        const std::string& name = tables[files.size()];
        files.push_back(serverDataFile(name, unwritten[name], folder));
    }
    if (files.size() < tables.size()) return;
    onFrame = {};
    fileBatch().write(Folder::documents, std::move(files),
        lifeOfWriting.whileAlive([this](const FileBatch::Lost& lost) { noteWritten(lost); }));
}

// What could not be written serves from memory until the next login.
void ServerCfgMod::noteWritten(const FileBatch::Lost& lost) {
    const Value left = Value::table();
    for (const std::size_t at : lost) left.set(writing.tables[at], unwritten[writing.tables[at]]);
    unwritten = left;
    saveVersions();
}

void ServerCfgMod::saveVersions() const {
    const Value saved = versions.copy();
    saved.removeIf([&](const Value& name, const Value&) { return unwritten[name]; });
    archiveMod().saveLocalTcTableNameDict(saved);
}

Value ServerCfgMod::getServerTcDataWithTcName(std::string_view name) {
    if (!versions[name]) return {};
    if (!copies[name] && unwritten[name]) copies.set(name, serverDataOf(std::string(name), unwritten[name]));
    const Value table = getServerDataContent(std::string(name), folder, copies);
    if (!table) {
        versions.set(name, {});
        saveVersions();
    }
    return table;
}
