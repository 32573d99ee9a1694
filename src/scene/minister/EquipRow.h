// A piece of equipment with its name and what it adds, or an empty slot. Its place is its middle.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

class EquipRow : public Group {
public:
    static constexpr Size extent{376, 88};

    explicit EquipRow(const Value& piece);

private:
    void addIcon(const Value& piece, int rarity);
    void addTexts(const Value& piece, int rarity);
};
