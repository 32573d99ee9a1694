/*
 * Reads, writes and lists files below a few root folders. Calls that take a path go through
 * pathOf, which joins it to its root or returns an empty path if it leads out, and that ends as a
 * failure. Whole files are written by replaceFile beside the old one and then renamed, so that a
 * reader finds either the old content or the new; append adds in place. Failures come back as
 * false, no value or an empty list.
 */
#include "engine/files.h"

#include "engine/registry.h"
#include "engine/replaceFile.h"
#include "log/log.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <fstream>

namespace fs = std::filesystem;

namespace {
struct Roots {
    // In the order of the values of Folder, which rootOf uses as the index.
    std::array<fs::path, 4> all{"resources", "documents", fs::temp_directory_path(), "practice"};
};

fs::path& rootOf(Folder folder) { return process<Roots>().all[std::size_t(folder)]; }

bool staysInside(const fs::path& path) {
    // Judges the parts as written: "a/../b" is refused although it would end up inside, while
    // "a..b" is an ordinary name.
    return path.is_relative() && std::ranges::none_of(path, [](const fs::path& part) { return part == ".."; });
}

bool writeAll(int file, std::string_view content) {
    while (!content.empty()) {
        // One call may take only part of the content: if 6 of 10 bytes were written, the next
        // round sends the other 4.
        const ssize_t written = ::write(file, content.data(), content.size());
        if (written <= 0) return false;
        content.remove_prefix(std::size_t(written));
    }
    return true;
}

// A rename changes the folder, not the file, so it needs a flush of its own to last through a loss
// of power.
void flushFolder(const fs::path& path) {
    const int folder = open(path.c_str(), O_RDONLY | O_DIRECTORY);
    if (folder < 0) return;
    fsync(folder);
    close(folder);
}
}

bool replaceFile(const fs::path& file, std::string_view content, Flush flush) {
    std::error_code failed;
    fs::create_directories(file.parent_path(), failed);
    // In the same folder, because a rename cannot cross from one file system to another.
    fs::path temporary = file;
    temporary += ".new";
    const int out = open(temporary.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    // Flushed before the rename; otherwise the new name could reach the disk before the content
    // does.
    bool isDone = out >= 0 && writeAll(out, content) && (flush == Flush::no || fsync(out) == 0);
    // The close stands first so that it runs even after a failed write; its own error counts as
    // well.
    if (out >= 0) isDone = close(out) == 0 && isDone;
    if (isDone) fs::rename(temporary, file, failed);
    if (isDone && !failed) {
        if (flush == Flush::yes) flushFolder(file.parent_path());
        return true;
    }
    fs::remove(temporary, failed);
    return false;
}

bool flushDisk(const fs::path& folder) {
    const int place = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (place < 0) return false;
    // Writes out the whole file system that holds the folder, which also settles files replaced
    // with Flush::no.
    const bool isDone = syncfs(place) == 0;
    close(place);
    return isDone;
}

void files::setRoot(Folder folder, fs::path root) { rootOf(folder) = std::move(root); }

fs::path files::pathOf(Folder folder, std::string_view path) {
    const fs::path inside(path);
    if (staysInside(inside)) return rootOf(folder) / inside;
    report("a path that leads out of its folder: " + std::string(path));
    return {};
}

std::optional<std::string> files::read(Folder folder, std::string_view path) {
    const fs::path file = pathOf(folder, path);
    std::error_code ignored;
    if (file.empty() || !fs::is_regular_file(file, ignored)) return std::nullopt;
    std::ifstream in(file, std::ios::binary | std::ios::ate);
    // Opened at its end, so the position is the size. If opening failed it is -1, taken as 0, and
    // the check after reading returns no value; an empty file gives an empty string.
    std::string content(std::size_t(std::max<std::streamoff>(0, in.tellg())), '\0');
    in.seekg(0).read(content.data(), std::streamsize(content.size()));
    if (!in) return std::nullopt;
    return content;
}

bool files::exists(Folder folder, std::string_view path) {
    const fs::path file = pathOf(folder, path);
    std::error_code ignored;
    return !file.empty() && fs::exists(file, ignored);
}

bool files::write(Folder folder, std::string_view path, std::string_view content) {
    const fs::path file = pathOf(folder, path);
    if (file.empty()) return false;
    const bool isDone = replaceFile(file, content, Flush::yes);
    if (!isDone) report("cannot write " + file.string());
    return isDone;
}

bool files::append(Folder folder, std::string_view path, std::string_view content) {
    const fs::path file = pathOf(folder, path);
    if (file.empty()) return false;
    std::error_code ignored;
    fs::create_directories(file.parent_path(), ignored);
    std::ofstream out(file, std::ios::binary | std::ios::app);
    out << content;
    // Hands the content to the system but does not wait for the disk, as write does.
    return bool(out.flush());
}

bool files::remove(Folder folder, std::string_view path) {
    const fs::path file = pathOf(folder, path);
    std::error_code failed;
    return !file.empty() && fs::remove(file, failed);
}

bool files::makeFolder(Folder folder, std::string_view path) {
    const fs::path made = pathOf(folder, path);
    std::error_code failed;
    fs::create_directories(made, failed);
    // Asks whether the folder is there now, so one that existed before is a success, too.
    return fs::is_directory(made, failed);
}

std::vector<files::Entry> files::list(Folder folder, std::string_view path) {
    std::vector<Entry> entries;
    std::error_code failed;
    // A folder that cannot be opened gives no entries.
    for (const auto& entry : fs::directory_iterator(pathOf(folder, path), failed))
        entries.push_back({entry.path().filename().string(), entry.is_directory(failed)});
    // The system lists a folder in no particular order; sorting makes the result the same each
    // time.
    std::ranges::sort(entries, {}, &Entry::name);
    return entries;
}
