// What the client runs on.
#pragma once
#include <string>

std::string deviceModel();
std::string devicePlatform();
