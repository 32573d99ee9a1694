// Tables that come with the client or that it has written, as JSON.
#pragma once
#include "engine/files.h"
#include "value/value.h"

// None if there is no such file, or no table in it; what is wrong there is told with its line and column.
Value readJson(Folder folder, const std::string& path);
