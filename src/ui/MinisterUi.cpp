/*
 * Builds figures, cards and portraits of ministers, and the small parts that callers combine into
 * cards of their own. Names and rarity are read from the minister's config record, the look comes
 * from faceOfMinister, and the strengthening level from ministerMod. Each call makes new objects
 * that show the values of that moment; they do not follow later changes.
 */
#include "ui/MinisterUi.h"

#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"

namespace {
std::string nameOf(const Value& id) { return ministerCfgMod().getMinisterCfg(id)["Name"].text(); }
}

FigurePtr MinisterUi::createMinisterImg(const Value& id, const MinisterGuard&, const Value& costumeId) {
    return std::make_shared<Figure>(faceOfMinister(id, costumeId));
}

GroupPtr MinisterUi::createMinisterCard(const Value& id) {
    const Value cfg = ministerCfgMod().getMinisterCfg(id);
    return personCard(faceOfMinister(id), cfg["Name"].text(), cfg["Rarity"]);
}

GroupPtr MinisterUi::createMinisterIcon(
    const Value& id, const Value& rank, const Value& costumeId, const Value& awakeningLv) {
    constexpr float side = 96;
    auto icon = portrait(faceOfMinister(id, costumeId), side, false);
    // The awakening level wins if there is one. The text hangs by its upper right corner in that
    // of the portrait, at 48, -48.
    auto badge = icon->add<Text>((awakeningLv ? awakeningLv : rank).text(),
        TextStyle{.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
    badge->setAnchor(1, 0);
    badge->setXY(side / 2, -side / 2);
    return icon;
}

GroupPtr MinisterUi::createMinisterHead(const Value& id) {
    return ministerCfgMod().getMinisterCfg(id) ? portrait(faceOfMinister(id)) : nullptr;
}

GroupPtr MinisterUi::createMinisterSelectBox() {
    auto group = std::make_shared<Group>();
    group->add<Panel>("frame_highlight", 128.f, 158.f);
    return group;
}

GroupPtr MinisterUi::createMinisterStrengthenLv(const Value& id) {
    auto group = std::make_shared<Group>();
    const auto level = ministerMod().getStrengthenWithMinisterId(id).integer();
    // Below level 1 the group stays empty but is still returned, so the caller can place it
    // without a test for null.
    if (level > 0)
        group->add<Text>("+" + std::to_string(level),
            TextStyle{.size = 20, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
    return group;
}

GroupPtr MinisterUi::createMinisterNameGroup(const Value& id) {
    auto group = std::make_shared<Group>();
    // Made before the plate, whose width depends on it, and inserted after it, so that it lies on
    // top. A name 80 wide gets a plate of 140.
    auto name = std::make_shared<Text>(nameOf(id), TextStyle{.size = 22, .face = TextStyle::title});
    group->add<Panel>("plate", name->width() + 60, 46.f);
    group->insert(name);
    return group;
}

GroupPtr MinisterUi::createImgMinisterName(const Value& id) {
    auto group = std::make_shared<Group>();
    group->add<Text>(nameOf(id), TextStyle{.size = 24, .colour = Colour::heading, .face = TextStyle::title});
    return group;
}

GroupPtr MinisterUi::createMinisterRarityImg(const Value& id) {
    constexpr float apart = 22;
    auto group = std::make_shared<Group>();
    const auto rarity = ministerCfgMod().getMinisterCfg(id)["Rarity"].integer();
    for (int i = 0; i < rarity; i++) {
        auto star = group->add<Image>("star_on", 22.f, 22.f);
        // Centres the row on the group's origin: three stars stand at -22, 0 and 22, four at -33,
        // -11, 11 and 33. A rarity of 0 leaves the group empty.
        star->x = (float(i) - float(rarity - 1) / 2) * apart;
    }
    return group;
}
