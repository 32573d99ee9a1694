// Every table that comes with the client is read here once, so that no screen is the first to meet a broken one.
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "engine/files.h"

namespace {
using DataFilesTest = ClientTest;

std::vector<std::string> tablesIn(const std::string& folder) {
    std::vector<std::string> names;
    for (const files::Entry& entry : files::list(Folder::resources, folder))
        if (!entry.isFolder) names.push_back(entry.name.substr(0, entry.name.rfind('.')));
    return names;
}

void expectNoNameLeft(const Value& value, const std::string& where) {
    const std::string text = value.text();
    if (const std::size_t dot = text.find('.'); dot != text.npos && cfgManager()["enum"][text.substr(0, dot)])
        ADD_FAILURE() << where << ": no " << text;
    for (auto [key, entry] : value.fields()) {
        expectNoNameLeft(key, where);
        expectNoNameLeft(entry, where + "." + key.text());
    }
}
}

TEST_F(DataFilesTest, ConstantTablesNameOnlyMembersThatExist) {
    for (const std::string& name : tablesIn("configs")) expectNoNameLeft(cfgManager()[name], name);
}
