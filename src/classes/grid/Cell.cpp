/*
 * Turns a map cell's type and data into display objects: the ground tile, what stands on it, and a
 * stove beside a building. Simple cells are a picture, with or without a tap that opens their
 * view, while stalls, buildings and award cells are built by classes and functions of their own.
 * Pictures are looked up by theme. The helpers at the end, for themes, taps, events and effects,
 * also serve such decorations.
 */
#include "classes/grid/Cell.h"

#include "classes/grid/Building.h"
#include "classes/grid/GiftStall.h"
#include "classes/grid/Stove.h"
#include "classes/grid/secretCells.h"
#include "configs/CfgManager.h"
#include "enum/CROSS_MONOPOLY_ACTIVITY.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "scene/crossMonopoly/CrossMonopolyUi.h"
#include "tools/firstOf.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/UiCommon.h"

using namespace CROSS_MONOPOLY_ACTIVITY::GRID_TYPE;

namespace grid {
namespace {
GroupPtr plain(const std::string& path) {
    auto group = std::make_shared<Group>();
    group->add<Image>(path);
    return group;
}

GroupPtr tappable(const std::string& path, Callback<> tapped) {
    auto group = std::make_shared<Group>();
    addTouchLight(*group, path, std::move(tapped));
    return group;
}

// The view shows the picture that was tapped.
GroupPtr opening(const char* key, const std::string& path, const Value& extraParams) {
    // The path is added here, so callers pass only what is particular to their view.
    extraParams.set("address", path);
    return tappable(path, [key, extraParams] { crossMonopolyUi().createMonopolyGridView(key, extraParams); });
}
}

// A cell without an `AffairType` counts as kind 1, so picture names and lookups have a number to
// work with.
Value Cell::kind() const { return firstOf({mapCfgData["AffairType"], 1}); }

std::string Cell::pathOf(const std::string& name, const char* imageKind) const {
    return crossMonopoly::selectThemeAssets(name, imageKind, themeId);
}

GroupPtr Cell::init() const {
    const auto tile = [this](const std::string& name) { return pathOf(name, "grid"); };
    switch (type) {
    case STARTING: return plain(tile("grid_starting"));
    case BUFF: return tappable(tile("grid_buff"), [] { crossMonopolyUi().createBuffGridView(); });
    case TRAP: return opening("trap_grid", tile("grid_trap"), {{"themeId", themeId}, {"trapId", kind()}});
    case SECRET_ENTRANCE:
        return opening("secret_enter_grid", tile("grid_secret_enter_" + kind().text()), {{"mapCfgData", mapCfgData}});
    // A treasure has the rare ground whatever its data, while a secret cell takes its stage from
    // `awardInfo`, or 1 if none is given.
    case TREASURE: return glowingGround(*this, crossMonopoly::rareStage);
    case SECRET: return glowingGround(*this, awardInfo["StageType"].integer(1));
    // Types with no tile of their own get the normal one, so each cell has some ground.
    default: return plain(tile("grid_normal"));
    }
}

GroupPtr Cell::showDecorate() const {
    const auto picture = [this](const std::string& name) { return pathOf(name, "decorate"); };
    switch (type) {
    case STARTING: return opening("starting_grid", picture("starting"), {{"mapCfgData", mapCfgData}});
    case SCORE: return opening("score_grid", picture("score_" + kind().text()), {{"scoreType", kind()}});
    case CHEST: return opening("chest_grid", picture("chest_" + kind().text()), {{"chestId", kind()}});
    // The id is passed as it stands in the map data, without the fallback to 1 that `kind` has.
    case PLOT: return opening("plot_grid", picture("plot_1"), {{"plotId", mapCfgData["AffairType"]}});
    case BATTLE:
        return tappable(
            picture("battle_" + kind().text()), [npcId = kind()] { crossMonopolyUi().createBattleGridView(npcId); });
    case GIFT: return std::make_shared<GiftStall>(*this);
    case BULID: return std::make_shared<Building>(*this);
    case SECRET_ENTRANCE: return entranceDecoration(*this);
    // The last argument marks the award as rare: fixed for a treasure, decided by the stage for a
    // secret cell.
    case TREASURE: return awardDisplay(*this, crossMonopoly::getTreasureAwardCfg(kind())["AwardList"][1], true);
    case SECRET:
        return awardDisplay(*this, awardInfo["AwardList"][1], awardInfo["StageType"] == crossMonopoly::rareStage);
    // Null means that nothing stands on the cell, and callers must expect it.
    default: return nullptr;
    }
}

// Null for all but building cells, as in `showDecorate`.
GroupPtr Cell::showExtraDecorate() const { return type == BULID ? std::make_shared<Stove>(*this) : nullptr; }

Value ofTheme(const char* table, const Value& themeId) {
    const Value themes = cfgManager()["crossMonopolyEnvset"][table];
    // A theme without an entry in the table uses that of theme 1.
    return firstOf({themes[themeId.text()], themes[1]});
}

std::shared_ptr<Image> addTouchLight(Group& parent, const std::string& path, Callback<> tapped) {
    // The image is returned so that the caller can adjust it further; it is already in the parent.
    auto image = parent.add<Image>(path);
    uiCommon().createMapTouchLight(image, std::move(tapped));
    return image;
}

void hearWhileShown(DisplayObject& shown, const std::string& event, std::function<void(const Value&)> run) {
    // The callback is bound to the life of `shown`, which also keeps the listener, so callers have
    // nothing to unregister.
    const auto listener = std::make_shared<Listener>(shown.whileAlive(std::move(run)));
    eventManager().addEventListener(event, *listener);
    shown.keep(listener);
}

SpritePtr addEffect(
    Group& parent, const char* animation, const char* standIn, Plays plays, DisplayObject::Blend blend) {
    // Only an effect that plays once removes itself; others stay until their parent drops them or
    // the caller removes them.
    const SpritePtr effect = sprite().create({.sprName = animation, .autoRemove = plays == Plays::once});
    effect->blendMode = blend;
    // A sprite without children has nothing to show, so the still picture takes its place, with
    // the same blend. If `standIn` is null the effect stays empty, but it is still inserted and
    // returned.
    if (effect->children().empty() && standIn) effect->add<Image>(standIn)->blendMode = blend;
    parent.insert(effect);
    return effect;
}
}
