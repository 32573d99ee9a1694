#include "modules/session/serverTbData/ServerTbDataMod.h"

#include "configs/CfgManager.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/serverCfg/tableFiles.h"
#include "runtime/Runtime.h"
#include "value/lists.h"

#include <algorithm>

using namespace serverDataSaveMod;

namespace {
const std::string folder = "stb/";
const char* const notHeld = "0";    // the server sends the whole table
}

void ServerTbDataMod::init() {
    versions = tableOr(archiveMod().getLocalTbVersion());
    copies = Value::table();
    unwritten = Value::table();
    lifeOfWriting.renew();
}

void ServerTbDataMod::updateServerTbData(
    int action, Reply done, const Value& templateId, const Value& extra, Reply failed) {
    const Value names = Value::record({}), role = runtime().rid;
    for (const Value& name : cfgManager()["serverTbEnvset"][action].items())
        names.set(name, versionFor(name, templateId));
    Value fields = {{"TableNameDict", names.json()}};
    if (extra) fields.set("ExtraDict", extra.json());
    send(
        action, fields,
        [=, this](const Value& reply) {
            take(reply, role);
            done(tableOr(reply["CfgInfo"]));
        },
        failed);
}

std::string ServerTbDataMod::versionFor(const Value& name, const Value& templateId) const {
    const Value held = versions[name];
    const bool isOurs = isSameId(held["rid"], runtime().rid);
    return isOurs && (!templateId || isSameId(held["templateId"], templateId)) ? held["ver"].text() : notHeld;
}

void ServerTbDataMod::take(const Value& reply, const Value& role) {
    const Value tables = reply["CfgInfo"];
    if (tables.size() == 0) return;
    // No file changes under a version of other content, even if the client is killed on the way: a version is saved only
    // once its file is there.
    std::vector<FileBatch::File> files;
    for (const auto& [name, table] : tables.fields()) {
        versions.set(name, {{"ver", table["Ver"].text(notHeld)}, {"templateId", reply["TemplateId"]}, {"rid", role}});
        copies.set(name, {});
        unwritten.set(name, table);
        files.push_back(serverDataFile(name.text(), table["CfgData"], folder));
    }
    saveVersions();
    fileBatch().write(Folder::documents, std::move(files),
        lifeOfWriting.whileAlive([this, tables](const FileBatch::Lost& lost) { noteWritten(tables, lost); }));
}

// What could not be written serves from memory until the next login. A newer table may have come meanwhile.
void ServerTbDataMod::noteWritten(const Value& tables, const FileBatch::Lost& lost) {
    std::size_t at = 0;
    for (const auto& [name, table] : tables.fields())
        if (!std::ranges::count(lost, at++) && unwritten[name] == table) unwritten.set(name, {});
    saveVersions();
}

void ServerTbDataMod::saveVersions() const {
    const Value saved = versions.copy();
    saved.removeIf([this](const Value& name, const Value&) { return unwritten[name]; });
    archiveMod().saveLocalTbVersion(saved);
}

void ServerTbDataMod::forget(Key name) {
    versions.set(name, {});
    copies.set(name, {});
}

Value ServerTbDataMod::getServerTbDataWithTbName(std::string_view name) {
    if (!versions[name]) return {};
    if (const Value sent = unwritten[name]; sent && !copies[name])
        copies.set(name, serverDataOf(std::string(name), sent["CfgData"]));
    const Value table = getServerDataContent(std::string(name), folder, copies);
    if (!table) {
        forget(name);
        saveVersions();
    }
    return table;
}
