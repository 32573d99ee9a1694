// The picture of the skin that stands for an item: the words of its name decide, else its type.
#pragma once
#include "value/value.h"

#include <string>

struct ItemMark {
    std::string picture;    // empty if the skin has none for its type
    float hue = 0;          // tells apart what is of one kind
};
ItemMark itemMark(const Value& itemType, const Value& itemId);
std::string pictureOfWords(const std::string& name);    // of anything with that name; empty if the skin knows none
