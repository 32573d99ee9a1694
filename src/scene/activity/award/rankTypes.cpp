/*
 * Adds a figure and a name to a ranking's banner when the record is about a minister (type 100) or
 * a consort (type 101). Other types keep just the pictures offered.
 */
#include "scene/activity/award/rankTypes.h"

#include "configs/CfgManager.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/princeMansion/PrinceMansionMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "ui/RoleUi.h"
#include "value/lists.h"

namespace {
constexpr int princess = 0;
constexpr float figureScale = 0.6f;

GroupPtr halfFigure(const Value& id, bool isWoman, float scale) {
    auto figure =
        roleUi().createFeltOrHalfImg(FigureSize::half, isWoman ? FigureRole::consort : FigureRole::minister, id);
    figure->setScale(scale);
    return figure;
}

// Each consort's picture has her face in another place.
GroupPtr consortFigure(const Value& id) {
    constexpr double usualOffset = -160;
    const Value place = cfgManager()["concubineEnvset"]["RANK_SPECIFIC_CONCUBINE_HEAD_CFG"][id];
    auto figure =
        halfFigure(id, haremMod().getConcubineSex(id) == HaremMod::woman, float(place["scale"].number(figureScale)));
    // The configured offset counts from the usual -160: an offset of -130 moves the figure by 30,
    // and a missing one leaves it at 0.
    figure->x = float(place["offset"].number(usualOffset) - usualOffset);
    return figure;
}
}

bool isCrownPrincess(const Value& ministerId) {
    // The id is compared only once the feature is open, and the prince's sex is asked last.
    return princeMansionMod().checkIsOpenFemalePrince() &&
           isSameId(ministerId, cfgManager()["envset"]["CROWN_PRINCE_ID"]) &&
           princeMansionMod().getCrownPrinceSexual() == princess;
}

// choices is moved from in whichever branch returns, so it must not be read after that.
Banner bannerOfRank(const Value& record, std::vector<PictureName> choices) {
    const Value id = record["SpecificId"];
    if (record["ActivityType"] == ministerRank)
        return {std::move(choices), halfFigure(id, isCrownPrincess(id), figureScale),
            ministerCfgMod().getMinisterCfg(id)["Name"].text()};
    if (record["ActivityType"] == consortRank)
        return {std::move(choices), consortFigure(id), haremMod().getConcubineName(id)};
    return {std::move(choices)};
}
