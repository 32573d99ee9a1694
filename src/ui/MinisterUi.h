// Ministers as the player sees them.
#pragma once
#include "engine/registry.h"
#include "ui/Figure.h"

struct MinisterGuard {
    Value guardLv = {}, adornGuardId = {};
};

class MinisterUi {
public:
    FigurePtr createMinisterImg(const Value& id, const MinisterGuard& guard = {}, const Value& costumeId = {});
    GroupPtr createMinisterCard(const Value& id);    // with his name
    // For a card of the caller's own. An awakening level stands in place of the rank.
    GroupPtr createMinisterIcon(
        const Value& id, const Value& rank = {}, const Value& costumeId = {}, const Value& awakeningLv = {});
    GroupPtr createMinisterHead(const Value& id);    // null for an unknown minister
    GroupPtr createMinisterSelectBox();              // lies around the card that is chosen
    GroupPtr createMinisterStrengthenLv(const Value& id);
    GroupPtr createMinisterNameGroup(const Value& id);    // on a plate
    GroupPtr createImgMinisterName(const Value& id);      // the name alone
    GroupPtr createMinisterRarityImg(const Value& id);
};
inline MinisterUi& ministerUi() { return module<MinisterUi>(); }
