// Tables that the server has sent, by name. They serve at once, and from the device in later sessions.
#pragma once
#include "engine/Frames.h"
#include "engine/SideThread.h"
#include "value/value.h"

#include <functional>
#include <set>
#include <string_view>

class SentTables {
public:
    using Save = std::function<void(const Value& versions)>;    // of the tables whose files are safe
    SentTables(std::string inFolder, Save save) : folder(std::move(inFolder)), saveVersions(std::move(save)) {}
    ~SentTables() { finish(); }

    void finish();                         // writes at once what a session has left to write
    void begin(const Value& held = {});    // a session, in which these versions count
    void take(const Value& newVersions, const Value& rowsByName);
    Value versionOf(Key name) const { return versions[name]; }
    Value find(std::string_view name);    // none: not held, or its file does not read

private:
    void goOn();
    void writeNext();
    void save() const;

    const std::string folder;
    const Save saveVersions;
    Value versions = Value::table();
    Value copies = Value::table();       // the tables read so far
    Value unwritten = Value::table();    // rows that serve from memory, as their files are not there
    std::set<std::string> waiting;       // those of them that are still to be written
    // By name: whose files would not outlast it if the device itself stopped.
    Value unflushed = Value::table(), beingFlushed = Value::table();
    SideThread disk;
    std::future<bool> flushing;
    FrameListener onFrame;
};
