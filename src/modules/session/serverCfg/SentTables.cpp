#include "modules/session/serverCfg/SentTables.h"

#include "modules/session/serverCfg/tableFiles.h"
#include "value/lists.h"

#include <algorithm>
#include <chrono>

using namespace serverDataSaveMod;

void SentTables::begin(const Value& held) {
    versions = tableOr(held);
    copies = Value::table();
    unwritten = Value::table();
    waiting.clear();
    files.clear();
    onFrame = {};
    session.renew();
}

void SentTables::take(const Value& newVersions, const Value& rowsByName) {
    versions.merge(newVersions);
    for (const auto& [name, rows] : rowsByName.fields()) {
        copies.set(name, {});
        unwritten.set(name, rows);
        if (const auto older = std::ranges::find(waiting, name.text(), &Sent::name); older != waiting.end()) {
            files.clear();    // they are prepared anew, as no batch may have two files of one name
            waiting.erase(older);
        }
        waiting.push_back({name.text(), rows});
    }
    save();
    if (!waiting.empty()) onFrame = frames().each([this](double) { prepareFiles(); });
}

void SentTables::prepareFiles() {
    using Clock = std::chrono::steady_clock;
    constexpr auto share = std::chrono::milliseconds(2);    // of a frame
    for (const auto end = Clock::now() + share; files.size() < waiting.size() && Clock::now() < end;) {
        const auto& [name, rows] = waiting[files.size()];
        files.push_back(serverDataFile(name, rows, folder));
    }
    if (files.size() < waiting.size()) return;
    onFrame = {};
    const auto written = [this, tables = std::exchange(waiting, {})](
                             const FileBatch::Lost& lost) { noteWritten(tables, lost); };
    fileBatch().write(Folder::documents, std::exchange(files, {}), session.whileAlive(written));
}

// What could not be written serves from memory until the next login. A newer table may have come meanwhile.
void SentTables::noteWritten(const std::vector<Sent>& tables, const FileBatch::Lost& lost) {
    for (std::size_t at = 0; at < tables.size(); at++)
        if (const auto& [name, rows] = tables[at]; !std::ranges::count(lost, at) && unwritten[name] == rows)
            unwritten.set(name, {});
    save();
}

// No file changes under a version of other content, even if the client is killed on the way: a version is saved only once
// its file is there.
void SentTables::save() const {
    const Value saved = versions.copy();
    saved.removeIf([this](const Value& name, const Value&) { return unwritten[name]; });
    saveVersions(saved);
}

Value SentTables::find(std::string_view name) {
    if (!versions[name]) return {};
    if (const Value known = copies[name]) return known;
    const std::string file(name);
    const Value sent = unwritten[name], table = sent ? serverDataOf(file, sent) : getServerDataContent(file, folder);
    copies.set(name, table);
    if (!table) {
        versions.set(name, {});
        save();
    }
    return table;
}
