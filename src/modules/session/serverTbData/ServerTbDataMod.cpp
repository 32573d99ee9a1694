/*
 * Fetches the tables of an event and files each under the player, template and language it belongs
 * to. A request names the version held of each table, and "0" where the held one does not fit.
 * What comes back goes into `tables` before `done` runs, so that the callback can already look it
 * up there.
 */
#include "modules/session/serverTbData/ServerTbDataMod.h"

#include "configs/CfgManager.h"
#include "modules/session/archive/ArchiveMod.h"
#include "runtime/Switches.h"

namespace {
const char* const notHeld = "0";    // the server sends the whole table
}

ServerTbDataMod::ServerTbDataMod()
    : tables("stb/", [](const Value& versions) { archiveMod().saveLocalTbVersion(versions); }) {
    archiveMod();    // outlives this, which saves at its end
}

void ServerTbDataMod::init() {
    // `begin` finishes as well, but its argument is read before that, and would miss the versions
    // saved at the end.
    tables.finish();    // which saves the versions that count now
    tables.begin(archiveMod().getLocalTbVersion());
}

void ServerTbDataMod::updateServerTbData(
    int action, Reply done, const Value& templateId, const Value& extra, Reply failed) {
    const Value names = Value::record({});
    for (const Value& name : cfgManager()["serverTbEnvset"][action].items())
        names.set(name, versionFor(name, templateId));
    Value fields = {{"TableNameDict", names.json()}};
    if (extra) fields.set("ExtraDict", extra.json());
    // The player is noted when asking, so a late reply is filed under whoever asked, not whoever
    // plays by then.
    send(
        action, fields,
        [=, this, player = PlayerId::now()](const Value& reply) {
            take(reply, player);
            done(tableOr(reply["CfgInfo"]));
        },
        failed);
}

std::string ServerTbDataMod::versionFor(const Value& name, const Value& templateId) const {
    const Value held = tables.versionOf(name);
    const std::string& language = switches().LANGUAGE;
    // A version without a language counts as one of the current language.
    const bool isOurs =
        PlayerId{held["rid"], held["sid"]} == PlayerId::now() && held["lang"].text(language) == language;
    // Without a template in the request, a table held for any template will do.
    return isOurs && (!templateId || isSameId(held["templateId"], templateId)) ? held["ver"].text() : notHeld;
}

void ServerTbDataMod::take(const Value& reply, const PlayerId& player) {
    const Value versions = Value::table(), rows = Value::table();
    for (const auto& [name, table] : reply["CfgInfo"].fields()) {
        // A table that comes without a version gets "0", so the next request asks for it whole.
        versions.set(name, {{"ver", table["Ver"].text(notHeld)}, {"templateId", reply["TemplateId"]},
                               {"rid", player.role}, {"sid", player.server}, {"lang", switches().LANGUAGE}});
        rows.set(name, tableOr(table["CfgData"]));
    }
    if (rows.size() > 0) tables.take(versions, rows);
}
