// What the client runs on.
#pragma once
#include <filesystem>
#include <string>

std::string deviceModel();
std::string devicePlatform();    // "Android", "iOS", "Linux" ...
std::string deviceLanguage();    // the one its user prefers, as "es-es" or "en"; empty if it does not tell

// Where this program keeps its files; empty if the device has no place for them.
std::filesystem::path deviceFolder(const std::string& program);
