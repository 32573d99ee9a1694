/*
 * Picks a title's size by language and, for a few long titles, by the wording itself, then adds a
 * width limit where one is configured.
 */
#include "classes/minister/selectBox/titleStyle.h"

#include "configs/CfgManager.h"
#include "i18n/I18nUiManager.h"
#include "runtime/Switches.h"

namespace {
bool speaksOneOf(std::initializer_list<const char*> languages) {
    return std::ranges::count(languages, switches().LANGUAGE) > 0;
}

float sizeOf(const std::string& title) {
    const Value treasure = cfgManager().contents("TREASURE"), use = treasure["USE_TIEM"];
    if (speaksOneOf({"fr-fr", "pt-pt", "pl-pl"})) return 18;
    // These two Italian titles have to be tested before the next line, which would give them 20
    // like other Italian titles.
    if (speaksOneOf({"it-it"}) && (use[3] == title || use[4] == title)) return 18;
    if (speaksOneOf({"vi-vn", "ms-my", "ru-ru", "de-de", "es-es", "th-la", "it-it"})) return 20;
    const bool isLong =
        treasure["TITLE_TXT2"] == title || cfgManager().contents("NAME_TXT_CFG")["TITLE_TXT"][95] == title;
    return isLong ? 22 : 24;
}
}

TextStyle titleStyle(const std::string& title) {
    TextStyle style{
        .size = sizeOf(title), .colour = Colour::onPicture, .face = TextStyle::title, .bottomColour = Colour::heading};
    // Other languages keep the default width of `TextStyle`.
    if (speaksOneOf({"th-la", "es-es", "ru-ru", "it-it"}))
        style.width = float(i18nUiManager()["MINISTER"]["TITLE_WIDTH"].number());
    return style;
}
