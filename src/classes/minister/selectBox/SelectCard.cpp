/*
 * Builds one minister's card from a coloured frame, an icon, a name plate and the lines below, and
 * passes a tap on to the picker's `select`. What varies between pickers is asked of the picker:
 * the lines, the lock test, the lock mark and how a locked card looks. `updateIcon` brings the
 * changeable parts up to date and ends the constructor too, so the lines have to exist by then.
 */
#include "classes/minister/selectBox/SelectCard.h"

#include "classes/minister/selectBox/MinisterSelectBox.h"
#include "configs/CfgManager.h"
#include "enum/SPEC_MINISTER_ID.h"
#include "modules/ministers/destinyAwaken/DestinyAwakenMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/session/music/MusicMod.h"
#include "runtime/Switches.h"
#include "ui/MinisterUi.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"

namespace {
// A missing colour counts as 1, and a colour of 8 is drawn as 6.
std::int64_t colourOf(const Value& minister) {
    constexpr std::int64_t highest = 6;    // those above look the same
    const Value id = minister["Id"];
    const Value colour = id == SPEC_MINISTER_ID::PRINCE
                             ? ministerCfgMod().getMinisterCfg(id)["Rarity"]
                             : destinyAwakenMod().getMinisterCardColorId(id, minister["DestinyWakeLv"].integer());
    return std::clamp<std::int64_t>(colour.integer(1), 1, highest);
}
}

SelectCard::SelectCard(MinisterSelectBox& picker, const Value& minister) : ministerInfo(minister), box(picker) {
    constexpr float linesY = pictureHeight / 2 + 16;
    add<Panel>("item_frame_" + std::to_string(colourOf(minister)), pictureWidth, pictureHeight);
    addIcon();
    addName();
    insert(lines = box.createIconInfo(minister));
    // Added to, not assigned, so an offset that the picker gave its lines is kept.
    lines->y += linesY;
    btnClick(*this, [this] {
        musicMod().play("button", 1);
        selectIcon();
    });
    updateIcon();
}

void SelectCard::addIcon() {
    constexpr float iconY = -18;
    const Value id = ministerIdOf(ministerInfo), awakening = ministerInfo["ShowWakeLv"];
    // With `ShowWakeLv` set, the rank is withheld and an empty value goes in its place.
    imgIcon = ministerUi().createMinisterIcon(id, awakening ? Value() : ministerInfo["Rank"],
        ministerCfgMod().getMinisterCurrentCostumeId(id).first, awakening);
    imgIcon->y = iconY;
    insert(imgIcon);
}

void SelectCard::addName() {
    constexpr float edge = 8, lowest = 30;
    const Value id = ministerIdOf(ministerInfo);
    const Value name = isClone(ministerInfo) ? cfgManager().contents("MINISTER_TALENT")["ROLE_CLONE"][id]
                                             : ministerCfgMod().getMinisterCfg(id)["Name"];
    const float size = switches().LANGUAGE == "vi-vn" ? 14 : 16;
    auto text = std::make_shared<Text>(
        name.text(), TextStyle{.size = size, .colour = Colour::heading, .width = pictureWidth - 2 * edge});
    // The text is measured first because the plate grows with it: a height of 28 gives 36, centred
    // at (150 - 36) / 2 = 57, so its lower edge stays at 75.
    const float plate = std::max(lowest, text->height() + edge);
    add<Panel>("panel_tip", pictureWidth, plate)->y = (pictureHeight - plate) / 2;
    insert(text);
    text->y = (pictureHeight - plate) / 2;
}

void SelectCard::selectIcon() { box.select(ministerInfo); }

void SelectCard::updateIcon() {
    const bool isLocked = box.checkMinisterLock(ministerInfo);
    box.setLockIcon(*this, ministerInfo, isLocked);
    // The mark is made at the first lock and from then on only shown or hidden.
    if (isLocked && !lock) insert(lock = box.createIconLockGroup(ministerInfo));
    if (lock) lock->isVisible = isLocked;
    if (isLocked) {
        uiCommon().cancelFillColor(*lock);
        lock->update(ministerInfo);
    }
    lines->update(ministerInfo);
}
