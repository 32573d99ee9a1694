// The season's screens write their lines in several colours, and so in several pieces.
#pragma once
#include "ui/Finger.h"

inline bool shows(std::string line) {
    std::string all;
    for (const std::string& piece : shownTexts()) all += piece;
    for (std::string* text : {&all, &line}) std::erase(*text, ' ');    // no piece ends with a blank
    return all.find(line) != std::string::npos;
}

// Taps, and waits for what follows to stand.
inline void press(const std::string& text) {
    tapText(text);
    passTime(200);
}
