// Where files on demand come from, and the names that they may have on the device.
#pragma once
#include <string>

std::string listVersion();
std::string downloadAddress(const std::string& path);

// What has arrived of a file so far has this behind its name.
constexpr const char* partEnding = ".part";

// False for a name that leads out of the documents, or to what the client itself keeps there.
bool mayBeStored(const std::string& path);
