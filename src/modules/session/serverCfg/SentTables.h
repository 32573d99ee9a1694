// Tables that the server has sent, by name. They serve from memory at once, and from the device in later sessions.
#pragma once
#include "engine/FileBatch.h"
#include "engine/Life.h"
#include "value/value.h"

#include <functional>
#include <string_view>

class SentTables {
public:
    using Save = std::function<void(const Value& versions)>;    // of the tables whose files are there
    SentTables(std::string inFolder, Save save) : folder(std::move(inFolder)), saveVersions(std::move(save)) {}

    void begin(const Value& held = {});    // a session, in which these versions count
    void take(const Value& newVersions, const Value& rowsByName);
    Value versionOf(Key name) const { return versions[name]; }
    Value find(std::string_view name);    // none: not held, or its file does not read

private:
    struct Sent {
        std::string name;
        Value rows;
    };
    void prepareFiles();    // some in each frame
    void noteWritten(const std::vector<Sent>& tables, const FileBatch::Lost& lost);
    void save() const;

    const std::string folder;
    const Save saveVersions;
    Value versions = Value::table();
    Value copies = Value::table();       // the tables read so far
    Value unwritten = Value::table();    // the rows of those whose files are not there yet
    std::vector<Sent> waiting;
    std::vector<FileBatch::File> files;    // of the first ones that wait
    FrameListener onFrame;
    Life session;
};
