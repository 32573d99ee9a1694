/*
 * Writes batches one at a time on another thread: all contents under temporary names, one flush,
 * then the renames. `write` queues a batch and starts it if none is running. `hear` looks for the
 * result in each frame, starts the next batch and then tells the caller.
 */
#include "engine/FileBatch.h"

#include "log/log.h"

#include <fcntl.h>
#include <unistd.h>

#include <fstream>

namespace fs = std::filesystem;

namespace {
fs::path temporaryOf(fs::path place) { return place += ".new"; }

bool writeUnflushed(const fs::path& place, const std::string& content) {
    std::ofstream out(place, std::ios::binary);
    out << content;
    out.close();
    return bool(out);
}

// Everything that was written to the disk of this folder.
bool flushDisk(const fs::path& folder) {
    const int place = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (place < 0) return false;
    const bool isDone = syncfs(place) == 0;
    close(place);
    return isDone;
}

// Runs beside the game's own thread, so it touches nothing but these files.
FileBatch::Lost writeBatch(
    const fs::path& root, const std::vector<fs::path>& places, const std::vector<FileBatch::File>& files) {
    std::vector<bool> isWritten;
    std::error_code failed;
    for (std::size_t i = 0; i < files.size(); i++) {
        fs::create_directories(places[i].parent_path(), failed);
        isWritten.push_back(!places[i].empty() && writeUnflushed(temporaryOf(places[i]), files[i].content));
    }
    // The contents must be on the disk before the names change, or a crash could leave a new name
    // on an incomplete file. If this flush fails, the whole batch counts as lost.
    const bool isSafe = flushDisk(root);
    FileBatch::Lost lost;
    for (std::size_t i = 0; i < files.size(); i++) {
        failed.clear();
        if (isSafe && isWritten[i]) fs::rename(temporaryOf(places[i]), places[i], failed);
        if (isSafe && isWritten[i] && !failed) continue;
        lost.push_back(i);
        fs::remove(temporaryOf(places[i]), failed);
        // An older file goes too, so that nobody reads it as the new content.
        fs::remove(places[i], failed);
    }
    flushDisk(root);    // the new names
    return lost;
}
}

void FileBatch::write(Folder folder, std::vector<File> files, Callback<Lost> done) {
    Batch batch{files::pathOf(folder, ""), {}, std::move(files), std::move(done)};
    for (const File& file : batch.files) batch.places.push_back(files::pathOf(folder, file.path));
    waiting.push_back(std::move(batch));
    // With more than one waiting, `hear` starts this batch when its turn comes.
    if (waiting.size() == 1) startNext();
}

void FileBatch::startNext() {
    const Batch& next = waiting.front();
    // The task reads the queue's front by reference. Appending to a deque leaves that reference
    // valid, but the batch may be popped only after the result has arrived.
    running = std::async(std::launch::async, [&next] { return writeBatch(next.root, next.places, next.files); });
    if (!onFrame) onFrame = frames().each([this](double) { hear(); });
}

void FileBatch::hear() {
    if (running.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    const Lost lost = running.get();
    const Batch written = std::move(waiting.front());
    waiting.pop_front();
    // This drops the listener that is just running; `Frames::pass` holds it until the call
    // returns.
    if (waiting.empty()) onFrame = {};
    else startNext();
    for (const std::size_t at : lost) report("cannot write " + written.files[at].path);
    written.done(lost);
}
