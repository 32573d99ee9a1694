// A file that reaches the disk beside the frames. Of several contents in a row perhaps only the last one does.
#pragma once
#include "engine/SideThread.h"

#include <filesystem>
#include <optional>
#include <string>

class FlushedFile {
public:
    explicit FlushedFile(std::filesystem::path path) : file(std::move(path)) {}
    // Waits until the last content is on the disk.
    ~FlushedFile() {
        disk.run([] {}).wait();
    }
    void write(std::string content);

private:
    void writeNext();

    const std::filesystem::path file;
    std::mutex guard;
    std::optional<std::string> next;
    SideThread disk;    // so that no picture waits for a slow one
};
