// "cup[s]" and "cup(s)" in the texts of the tables, which follow the number before them.
#pragma once
#include <string>

inline std::string withPlurals(std::string words, bool isOne) {
    for (const std::string mark : {"[s]", "(s)"})
        for (auto at = words.find(mark); at != std::string::npos; at = words.find(mark, at))
            words.replace(at, mark.size(), isOne ? "" : "s");
    return words;
}
