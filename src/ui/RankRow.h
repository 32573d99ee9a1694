// A place of a ranking: place, portrait, name, score.
#pragma once
#include "engine/display/Colour.h"
#include "ui/RoleUi.h"

#include <optional>
#include <string>

struct RankEntry {
    Value place;
    std::string name, secondLine = {};    // below the name, as the server
    std::string score = {};
    std::optional<Portrait> head = {};
    bool isOwn = false;
    std::optional<Colour> colour = {};    // else that of the place
    float width = 752;
    std::optional<float> nameEnd = {};    // where something else stands before the score
};

class RankRow : public Group {    // its place is its upper left corner
public:
    static constexpr float height = 66, apart = 74;
    explicit RankRow(const RankEntry& entry);
};
