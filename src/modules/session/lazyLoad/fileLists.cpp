// Which files there are to download, and which of them are here.
#include "engine/files.h"
#include "modules/session/lazyLoad/LazyLoadMod.h"
#include "modules/session/lazyLoad/sealed.h"
#include "modules/session/lazyLoad/source.h"
#include "runtime/Switches.h"
#include "tools/timeSlot.h"

namespace {
constexpr SealedFile serverFile{"lazy/shld", "lazy/shlh"}, localFile{"lazy/fld", "lazy/flh"},
    folderFile{"lazy/fidld", "lazy/fidlh"};

bool isOfThisVersion(const Value& list) { return list["VERSION"].text() == listVersion(); }
}

void LazyLoadMod::readLists() {
    const Value server = serverFile.read(), local = localFile.read(), folders = folderFile.read();
    serverFiles = isOfThisVersion(server) ? server["FILE_LIST"] : Value();
    // Files of an earlier version may still be the right ones.
    localList = isOfThisVersion(local) ? local : Value{{"VERSION", listVersion()}, {"FILE_LIST", Value::table()}};
    if (local && !isOfThisVersion(local)) localList.set("CHECK_LOCAL", true);
    folderList =
        isOfThisVersion(folders) ? folders : Value{{"VERSION", listVersion()}, {"FILE_IN_DIR", Value::table()}};
    checkLocal();
}

void LazyLoadMod::fetchServerList() {
    if (serverFiles || switches().UPDATER.URL.empty() || std::exchange(isFetching, true)) return;
    keep(http().request(
        {.url = downloadAddress("lazyFileHash.json") + "?" + timeSlot(),
            .headers = {{"Content-Type", "application/x-www-form-urlencoded"}, {"Accept-Language", "zh-CN"}}},
        life.whileAlive([this](const HttpAnswer& answer) { takeServerList(answer); })));
}

void LazyLoadMod::takeServerList(const HttpAnswer& answer) {
    isFetching = false;
    if (answer.isError && fetchErrors++ <= MAX_DOWNLOAD_NUM) return fetchServerList();
    fetchErrors = 0;
    const Value list = Value::parse(answer.response);
    if (answer.isError || !isOfThisVersion(list) || !list["FILE_LIST"].isTable()) return;
    list["FILE_LIST"].removeIf([](const Value& path, const Value&) { return !mayBeStored(path.text()); });
    serverFile.write(list);
    serverFiles = list["FILE_LIST"];
    checkLocal();
    for (const auto& [folder, info] : folderInfos.fields()) count(folder.text(), info);
}

void LazyLoadMod::checkLocal() {
    if (!serverFiles || !localList["CHECK_LOCAL"]) return;
    for (const auto& [path, file] : serverFiles.fields()) {
        const auto content = files::read(Folder::documents, path.text());
        if (content && file["info"] == keyedDigest(*content)) localList["FILE_LIST"].set(path, file["info"]);
    }
    localList.set("CHECK_LOCAL", {});
    saveLocalList();
}

void LazyLoadMod::saveLocalList() { localFile.write(localList); }
void LazyLoadMod::saveFolderList() { folderFile.write(folderList); }

// What the server does not list is part of the package.
bool LazyLoadMod::isHere(const std::string& path) const {
    const Value listed = serverFiles[path], fetched = localList["FILE_LIST"][path];
    return !listed || (fetched && fetched == listed["info"]);
}
