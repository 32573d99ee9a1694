#include "modules/session/serverCfg/SentTables.h"

#include "engine/files.h"
#include "engine/replaceFile.h"
#include "log/log.h"
#include "modules/session/serverCfg/tableFiles.h"
#include "value/lists.h"

#include <chrono>

using namespace serverDataSaveMod;

void SentTables::begin(const Value& held) {
    finish();
    versions = tableOr(held);
    copies = Value::table();
    unwritten = Value::table();
}

void SentTables::take(const Value& newVersions, const Value& rowsByName) {
    versions.merge(newVersions);
    for (const auto& [name, rows] : rowsByName.fields()) {
        copies.set(name, {});
        unwritten.set(name, rows);
        waiting.insert(name.text());
    }
    save();
    if (waiting.empty()) return;
    constexpr std::size_t few = 20;    // as many as an event has
    if (waiting.size() <= few)
        while (!waiting.empty()) writeNext();
    onFrame = frames().each([this](double) { goOn(); });
    goOn();
}

// Many tables, as at a login, take several frames. Then the disk is flushed beside them.
void SentTables::goOn() {
    using Clock = std::chrono::steady_clock;
    constexpr auto share = std::chrono::milliseconds(2);    // of a frame
    for (const auto end = Clock::now() + share; !waiting.empty() && Clock::now() < end;) writeNext();
    if (flushing.valid()) {
        if (flushing.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
        if (flushing.get()) beingFlushed = Value::table();
        save();
    }
    if (!waiting.empty()) return;
    if (unflushed.size() == 0) return void(onFrame = {});
    beingFlushed.merge(std::exchange(unflushed, Value::table()));
    flushing = disk.run([place = files::pathOf(Folder::documents, folder)] { return flushDisk(place); });
}

// What cannot be written serves from memory until the next session, and leaves no older file behind.
void SentTables::writeNext() {
    const std::string name = waiting.extract(waiting.begin()).value();
    const auto [path, content] = serverDataFile(name, unwritten[name], folder);
    const std::filesystem::path place = files::pathOf(Folder::documents, path);
    if (!place.empty() && replaceFile(place, content, Flush::no)) {
        unwritten.set(name, {});
        unflushed.set(name, true);
    } else {
        files::remove(Folder::documents, path);
        report("cannot write " + path);
    }
}

void SentTables::finish() {
    if (waiting.empty() && unflushed.size() + beingFlushed.size() == 0) return;
    while (!waiting.empty()) writeNext();
    unflushed = Value::table();
    beingFlushed = Value::table();
    save();
    onFrame = {};
}

// No file changes under a version of other content, even if the client is killed on the way: a version is saved only once
// its file is there.
void SentTables::save() const {
    const Value saved = versions.copy();
    saved.removeIf(
        [this](const Value& name, const Value&) { return unwritten[name] || unflushed[name] || beingFlushed[name]; });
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
