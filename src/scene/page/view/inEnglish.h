#pragma once
#include <string>

namespace page {
std::string inEnglish(const std::string& shown);    // a text of the tables, whatever the language; any other as it is
}
