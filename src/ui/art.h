// Where the game's own pictures of things and people lie. Whoever draws one of these takes it if its file is there, else
// what the skin has in its place.
#pragma once
#include "value/value.h"

#include <string>

namespace art {
std::string ofItem(const Value& type, const Value& id);
std::string ofHeadFrame(const Value& id);
std::string ofHead(const Value& row);    // of TcItemHead
std::string ofTitle(const Value& id);
std::string ofTheme(const Value& id);                       // of the palace
std::string ofEmoticon(const Value& id, int number = 1);    // each has several pictures

// In full size, its upper half, the face alone, and the clothes alone. What has no file of its own is empty.
struct Looks {
    std::string figure = {}, half = {}, head = {}, robe = {};
};
Looks ofClothes(const Value& row);    // of the ruler, in TcItemClothes
Looks ofCostume(const Value& row);    // of a minister or a consort, in TcCostume

struct Building {
    std::string icon, whole;
};
Building ofHall(const Value& id);      // a look of the banquet hall
Building ofPalace(const Value& id);    // a look of a consort's palace

// Each file is looked for once, and again after a download.
bool isThere(const std::string& file);
inline std::string orSkin(const std::string& file, const std::string& ofSkin) { return isThere(file) ? file : ofSkin; }
}
