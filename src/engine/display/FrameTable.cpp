/*
 * Turns names, or a part of a name, into frame numbers by the table read from JSON.
 */
#include "engine/display/FrameTable.h"

std::vector<int> FrameTable::getFrameIndexs(const std::vector<std::string>& names) const {
    std::vector<int> numbers;
    // An unknown name keeps its place in the result, as 0.
    for (const std::string& name : names) numbers.push_back(getFrameIndex(name));
    return numbers;
}

std::map<int, int> FrameTable::getFrames(const std::string& text) const {
    std::map<int, int> frames;
    for (auto [key, frame] : table["frameIndex"].fields()) {
        const std::string name = key.text();
        const std::size_t digits = name.find_first_of("0123456789");
        // For "run", "run_07" is entered under 7. Of two names with the same number, the later one
        // stays.
        if (digits != name.npos && name.find(text) != name.npos)
            frames[std::atoi(name.c_str() + digits)] = int(frame.integer());
    }
    return frames;
}
