// Writes many files beside the frames, with one flush of the disk for all of them.
#pragma once
#include "engine/Callback.h"
#include "engine/Frames.h"
#include "engine/files.h"

#include <deque>
#include <future>

class FileBatch {
public:
    struct File {
        std::string path, content;
    };
    using Lost = std::vector<std::size_t>;    // which of them have no file now, neither the new one nor an older one

    // Batches are written in the order of the calls. `done` runs in a later frame, when the files would outlast a crash.
    void write(Folder folder, std::vector<File> files, Callback<Lost> done);
    bool isIdle() const { return waiting.empty(); }

private:
    struct Batch {
        std::filesystem::path root;
        std::vector<std::filesystem::path> places;
        std::vector<File> files;
        Callback<Lost> done;
    };
    void startNext();
    void hear();

    std::deque<Batch> waiting;    // the first one is being written
    std::future<Lost> running;    // ends before the batches do that it reads
    FrameListener onFrame;
};

inline FileBatch& fileBatch() { return module<FileBatch>(); }
