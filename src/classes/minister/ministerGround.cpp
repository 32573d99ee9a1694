/*
 * Turns a background id into the name of a picture, with "moon" for ids the configuration does not
 * know; ids 1 to 4 give moon_1 to moon_4, and 5 begins again at moon_1.
 */
#include "classes/minister/ministerGround.h"

#include "modules/ministers/minister/MinisterCfgMod.h"

std::string backgroundPicture(const Value& backgroundId) {
    constexpr int views = 4;    // of the skin, which come again
    const bool isKnown = bool(ministerCfgMod().getMinisterBackgroundCfg("ItemId", backgroundId));
    return isKnown ? "moon_" + std::to_string((backgroundId.within(1, 9999) - 1) % views + 1) : "moon";
}

std::string groundOf(const Value& ministerId) {
    return backgroundPicture(ministerCfgMod().getMinisterBgId(ministerId));
}
