// What `files::write` does with a path that `files::pathOf` gave. It runs on any thread, and tells nobody of a failure.
#pragma once
#include <filesystem>
#include <string_view>

// Unflushed, it doesn't wait for the disk, and if the device itself stops within the next seconds the file may be damaged.
enum class Flush { no, yes };
bool replaceFile(const std::filesystem::path& file, std::string_view content, Flush flush);

// Whatever was written to the disk of this folder by then is safe. It takes as long as the disk does.
bool flushDisk(const std::filesystem::path& folder);
