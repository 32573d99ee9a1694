// Ministers as the player sees them.
#pragma once
#include "engine/registry.h"
#include "ui/Figure.h"
#include "value/value.h"

struct MinisterGuard {
    Value guardLv = {}, adornGuardId = {};
};

class MinisterUi {
public:
    FigurePtr createMinisterImg(const Value& id, const MinisterGuard& guard = {}, const Value& costumeId = {});
    GroupPtr createMinisterIcon(
        const Value& id, const Value& rank = {}, const Value& costumeId = {}, const Value& awakeningLv = {});
    GroupPtr createMinisterHead(const Value& id);    // null for an unknown minister
    // Moves onto the chosen card; `tag` is that of its transitions.
    GroupPtr createMinisterSelectBox(const std::string& tag, int selectType = 1);
    GroupPtr createMinisterStrengthenLv(const Value& id);
    GroupPtr createMinisterNameGroup(const Value& id);
    GroupPtr createImgMinisterName(const Value& id, int style = 1);
    GroupPtr createMinisterRarityImg(const Value& id);
};
inline MinisterUi& ministerUi() { return module<MinisterUi>(); }
