/*
 * Supplies names, a rank title and coordinates for showing a mansion and its owner. Methods ending
 * in 1, getMinisterRank and the map coordinates follow the mansion that ministerMansionMod has as
 * current; those ending in 2 and the house coordinates follow the one of the house scene. The two
 * can differ, so they must not be mixed up.
 */
#include "modules/ministers/ministerMansion/MansionPlacesMod.h"

#include "configs/CfgManager.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "runtime/Switches.h"
#include "scene/ministerMansion/MinisterMansionHouseScene.h"

namespace {
constexpr double mapScale = 0.55;

const AdapterParams& screen() { return switches().ADAPTER_PARAMS; }
bool isTallScreen() { return screen().NAME != "none"; }

std::string nameOf(const Value& ministerId) {
    return ministerId ? ministerCfgMod().getMinisterCfg(ministerId)["Name"].text() : "";
}

// Coordinate 1 is x and 2 is y. The margin is taken off after scaling: 1000 with a margin of 20
// gives 550 - 20 = 530.
double onMap(int coordinate, double margin) {
    const Value place =
        cfgManager()["ministerMansionEnvset"]["MANSION_MAP_BUILDING_CFG"][ministerMansionMod().getmansionId()];
    return place[coordinate].number() * mapScale - margin;
}

struct Figure {
    std::int64_t rarity = 0;
    Value place;
};
Figure shownFigure() {
    const Value owner = mansionPlacesMod().getMinisterId2();
    // Without an owner the rarity stays 0 and the place empty.
    if (!owner) return {};
    const std::int64_t rarity = ministerCfgMod().getMinisterCfg(owner)["Rarity"].integer();
    const std::int64_t rank = ministerMod().getMinisterInfo(owner)["Rank"].integer();
    // Entries are shifted by three against the rank, so rank 5 reads entry 8.
    return {rarity, cfgManager()["ministerMansionEnvset"]["POSCFG"][rarity][rank + 3][1]};
}
}

Value MansionPlacesMod::getMinisterId1() const {
    return ministerMansionMod().ownerOf(ministerMansionMod().getmansionId());
}
Value MansionPlacesMod::getMinisterId2() const {
    return ministerMansionMod().ownerOf(mansionHouseScene::getmansionId1());
}
std::string MansionPlacesMod::getMinisterName1() const { return nameOf(getMinisterId1()); }
std::string MansionPlacesMod::getMinisterName2() const { return nameOf(getMinisterId2()); }

std::string MansionPlacesMod::getMinisterRank() const {
    const Value rank = ministerMod().getMinisterInfo(getMinisterId1())["Rank"];
    return ministerCfgMod().getMinisterRankCfg(rank)["RankName"].text();
}

double MansionPlacesMod::getMapBuildingX() const { return onMap(1, screen().SCREENORIGIN_X); }

double MansionPlacesMod::getMapBuildingY() const { return onMap(2, screen().SCREENORIGIN_Y); }

double MansionPlacesMod::getMinisterHouseX() const {
    // A place of 300 becomes 110 when the adapter's NAME is "none" and stays 300 otherwise.
    return shownFigure().place[1].number() - (isTallScreen() ? 0 : 190);
}

double MansionPlacesMod::getMinisterHouseY() const {
    const auto [rarity, place] = shownFigure();
    // Rarity 5 is moved by 50 instead of 40, so a place of 200 gives 150.
    return place[2].number() - (rarity == 5 ? 50 : 40);
}
