// Single files.
#include "engine/files.h"
#include "enum/LAZY_LOAD_FILE_STATUS.h"
#include "modules/session/lazyLoad/LazyLoadMod.h"
#include "modules/session/lazyLoad/sealed.h"
#include "modules/session/lazyLoad/source.h"
#include "runtime/Switches.h"

#include <cmath>

namespace {
// What has arrived lies here until it is known to be the right file.
std::string temporaryName(const std::string& path) { return path + partEnding; }

// The list tells kilobytes, and may have rounded them. Without a size any file will do.
std::optional<std::int64_t> mostBytes(const Value& size) {
    if (!size) return std::nullopt;
    return saturated((size.number() + 1) * 1024);
}

bool makeFolderOf(const std::filesystem::path& file) {
    std::error_code failed;
    std::filesystem::create_directories(file.parent_path(), failed);
    return !failed;
}
}

Value LazyLoadMod::getLazyLaodFileInfo(const std::string& path, bool isWanted) {
    const Value complete = {{"progress", 100}, {"status", LAZY_LOAD_FILE_STATUS::COMPLETE}};
    if (!switches().LAZY_LOAD) return complete;
    if (!serverFiles) fetchServerList();
    if (!serverFiles[path]) return {};
    if (isHere(path)) return complete;
    if (isWanted) download(path);
    return infoOf(path);
}

Value LazyLoadMod::infoOf(const std::string& path) {
    if (!fileInfos[path])
        fileInfos.set(path, {{"status", LAZY_LOAD_FILE_STATUS::NO_FILE}, {"progress", 0}, {"errorCount", 0}});
    return fileInfos[path];
}

void LazyLoadMod::download(const std::string& path, const Done& done) {
    waiting[path].push_back(done);
    if (infoOf(path)["status"] == LAZY_LOAD_FILE_STATUS::NO_FILE) fetch(path);
}

void LazyLoadMod::fetch(const std::string& path) {
    const std::filesystem::path file = files::pathOf(Folder::documents, temporaryName(path));
    const Value info = infoOf(path);
    info.set("status", LAZY_LOAD_FILE_STATUS::DOWNLOADING);
    if (!makeFolderOf(file)) return end(path, LAZY_DOWNLOAD_RESULT::FAILD);
    if (!checkSpaceEnough(serverFiles[path]["size"].number())) return end(path, LAZY_DOWNLOAD_RESULT::NOT_ENOUGH_SPACE);
    keep(http().download(
        {.url = downloadAddress(path), .most = mostBytes(serverFiles[path]["size"])}, file,
        [info](double share) { info.set("progress", std::floor(share * 100) / 100); },
        life.whileAlive([=, this](const HttpAnswer& answer) { checkFetched(path, answer.isError); })));
}

void LazyLoadMod::checkFetched(const std::string& path, bool isError) {
    const Value info = infoOf(path), digest = serverFiles[path]["info"];
    const std::string temporary = temporaryName(path);
    const std::string content = isError ? "" : files::read(Folder::documents, temporary).value_or("");
    files::remove(Folder::documents, temporary);
    if (!isError && digest == keyedDigest(content) && files::write(Folder::documents, path, content)) {
        localList["FILE_LIST"].set(path, digest);
        saveLocalList();
        return end(path, LAZY_DOWNLOAD_RESULT::SUCCESS);
    }
    if (info.add("errorCount", 1).integer() <= MAX_DOWNLOAD_NUM) {
        info.set("progress", 0);
        return fetch(path);
    }
    info.set("errorCount", 0);
    end(path, LAZY_DOWNLOAD_RESULT::FAILD);
}

void LazyLoadMod::end(const std::string& path, LAZY_DOWNLOAD_RESULT::Type result) {
    const bool isHereNow = result == LAZY_DOWNLOAD_RESULT::SUCCESS;
    infoOf(path).merge({{"status", isHereNow ? LAZY_LOAD_FILE_STATUS::COMPLETE : LAZY_LOAD_FILE_STATUS::NO_FILE},
        {"progress", isHereNow ? 100 : 0}});
    const std::vector<Done> heard = std::exchange(waiting[path], {});
    waiting.erase(path);
    for (const Done& done : heard) done(result);
    if (!isHereNow) return;
    recountFolders();
    eventManager().dispatchEvent("lazy_load_download_file_success");
}

// The end of the program has cut them off.
void LazyLoadMod::removeParts() {
    namespace fs = std::filesystem;
    std::vector<fs::path> parts;
    std::error_code failed;
    const fs::recursive_directory_iterator all(
        files::pathOf(Folder::documents, ""), fs::directory_options::skip_permission_denied, failed);
    for (auto entry = fs::begin(all); entry != fs::end(all); entry.increment(failed))
        if (entry->path().extension() == partEnding) parts.push_back(entry->path());
    for (const fs::path& part : parts) fs::remove(part, failed);
}

void LazyLoadMod::keep(Http::Handle request) {
    std::erase_if(requests, [](const Http::Handle& ended) { return ended.expired(); });
    requests.push_back(std::move(request));
}
