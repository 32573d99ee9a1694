// The client's folders. Paths are relative to them and never lead out.
#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

enum class Folder { resources, documents, temporary, practice };

namespace files {
// Where the folders are; those that do not exist are made by the first write.
void setRoot(Folder folder, std::filesystem::path root);
std::filesystem::path pathOf(Folder folder, std::string_view path);    // empty for a path that leads out

std::optional<std::string> read(Folder folder, std::string_view path);
bool exists(Folder folder, std::string_view path);

// The old file or the new one is there at every moment, also when the program is killed.
bool write(Folder folder, std::string_view path, std::string_view content);
bool append(Folder folder, std::string_view path, std::string_view content);
bool remove(Folder folder, std::string_view path);
bool makeFolder(Folder folder, std::string_view path);    // true as well if it is there already

struct Entry {
    std::string name;
    bool isFolder;
};
std::vector<Entry> list(Folder folder, std::string_view path = "");    // by name
}
