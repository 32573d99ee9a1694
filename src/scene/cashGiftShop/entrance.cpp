/*
 * Registers an event entrance for the gift scene, shown while the last message of its event says
 * so.
 */
#include "scene/placeMap/Entrance.h"

namespace {
const EntranceOf entrance({.way = Entrance::event,
    .label = {"ENTRANCES", "GIFT"},
    .glyph = "glyph_gift",
    .order = 3,
    .scene = "scene.cashGiftShop.cashGiftShopScene",
    .isShown = [] { return bool(lastTold("ui_update_cash_gift_btn_visible")); },
    .events = {"ui_update_cash_gift_btn_visible"}});
}
