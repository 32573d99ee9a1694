#include "modules/session/serverTbData/ServerTbDataMod.h"

#include "configs/CfgManager.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/serverCfg/tableFiles.h"
#include "runtime/Runtime.h"
#include "value/lists.h"

using namespace serverDataSaveMod;

namespace {
const std::string folder = "stb/";
const char* const notHeld = "0";    // the server sends the whole table
}

void ServerTbDataMod::init() {
    versions = tableOr(archiveMod().getLocalTbVersion());
    copies = Value::table();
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
    // No file changes under a version of other content, even if the client is killed here.
    for (const auto& [name, table] : tables.fields()) forget(name);
    archiveMod().saveLocalTbVersion(versions);
    for (const auto& [name, table] : tables.fields())
        if (saveServerDataFile(name.text(), table["CfgData"], folder))
            versions.set(
                name, {{"ver", table["Ver"].text(notHeld)}, {"templateId", reply["TemplateId"]}, {"rid", role}});
    archiveMod().saveLocalTbVersion(versions);
}

void ServerTbDataMod::forget(Key name) {
    versions.set(name, {});
    copies.set(name, {});
}

Value ServerTbDataMod::getServerTbDataWithTbName(std::string_view name) {
    if (!versions[name]) return {};
    const Value table = getServerDataContent(std::string(name), folder, copies);
    if (!table) {
        forget(name);
        archiveMod().saveLocalTbVersion(versions);
    }
    return table;
}
