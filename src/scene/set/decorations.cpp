/*
 * Fills the tab of decorations with three lists: backgrounds, message bubbles and looks of the
 * palace. Every row marks what is in use and has one button, whose refusal says why it can't be
 * pressed. Backgrounds and looks may first have to be unlocked, with a condition item or a
 * voucher; bubbles are either held or locked. The looks are first gathered from the palace's own
 * and the won ones into one form, so that a single function draws both.
 */
#include "scene/set/decorations.h"

#include "enum/ITEMTYPE.h"
#include "enum/OTHER.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/BubbleMod.h"
#include "modules/player/role/DecorationMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/page/price.h"
#include "scene/set/texts.h"
#include "value/lists.h"

#include <algorithm>

using namespace page;
using settings::text;

namespace {
// Any one of its conditions is enough: the one that the player has is named.
Value conditionOf(const Value& background) {
    for (const Value& item : background["ConditionType"].items())
        if (itemMod().holds(item)) return item;
    // With none in hand the first condition is named. If there is none at all, the empty answer
    // makes backgroundRow treat the background as owned.
    return background["ConditionType"][1];
}

Row backgroundRow(const Value& background) {
    const Value id = background["Id"], item = conditionOf(background);
    const bool isWorn = id.integer() == roleMod().getRoleInfo("BackgroundId").integer();
    // What is worn counts as owned even if the item can't be found, and so does a background
    // without a condition.
    const bool isOwned = isWorn || !item || itemMod().getItemNum(ITEMTYPE::BACKGROUND, id) > 0;
    const auto wear = [id](const Done& done) { decorationMod().changeBackground(id, done); };
    const auto unlock = [=](const Done& done) {
        decorationMod().unlockBackground(id, {item[1], item[2], item[3]}, done);
    };
    // Holding some of the item isn't enough, the whole count is needed. An owned background may
    // have no condition, so it is settled before the lack is worked out.
    const bool canUnlock = isOwned || lackOf(Value::list({item})).empty();
    return {.icon = Icon::picture("glyph_mountain"),
        .title = background["Name"].text(),
        .detail = isOwned ? "" : background["FromDesc"].text(),
        .actions = {isOwned ? Action{.label = text(isWorn ? "WORN" : "WEAR"),
                                  .run = wear,
                                  .refusal = isWorn ? common("IS_CHOSEN") : ""}
                            : Action{.label = text("UNLOCK"),
                                  .run = unlock,
                                  .refusal = canUnlock ? "" : text("WON_IN_EVENTS")}},
        .isMarked = isWorn};
}

std::string validityOf(const Value& bubble) {
    if (bubble["IsGet"]) return "";    // it is the player's for good, whatever end it once had
    const Value end = bubble["ExpiredTime"];
    // An end of 0 or less means that there is none, and the note stays empty.
    return end.integer() <= 0 ? "" : hasPassed(end) ? text("EXPIRED") : timeLeft(end);
}

Row bubbleRow(const Value& bubble) {
    const Value id = bubble["BubbleId"], worn = roleMod().getRoleInfo("BubbleId");
    // A worn id of 0 means that none was chosen, so the default bubble is marked. Otherwise ids
    // are compared.
    const bool isWorn = worn.integer() == 0 ? bubble["IsDefault"] == true : isSameId(id, worn);
    // A bubble can be held and yet have run out; then it is refused as locked, like one never won.
    const bool canWear = bubble["IsHave"] && !bubbleMod().checkBubbleIsExpired(id, bubble);
    return {.icon = Icon::player({{"SmallHeadId", roleMod().getSmallHeadId()},
                {"HeadFrameId", roleMod().getHeadFrameId()}, {"SpeaksIn", id}}),
        .title = bubble["TcCfg"]["Name"].text(),
        .detail = bubble["TcCfg"]["FromDesc"].text(),
        .note = validityOf(bubble),
        .actions = {{.label = text(isWorn ? "WORN" : "WEAR"),
            .run = [id](const Done& done) { bubbleMod().requestExchangeBubble(id, done); },
            .refusal = isWorn    ? common("IS_CHOSEN")
                       : canWear ? ""
                                 : common("LOCKED")}},
        .isMarked = isWorn};
}

struct Look {
    Value theme;
    // An empty lock lets the look be chosen; any other text becomes the refusal.
    std::string name, lock;    // what is still to be reached or won
    Value voucher = {};        // unlocks it, if the player has one
};

// The palace has these looks of its own; others are won.
std::vector<Look> palaceLooks() {
    const Value names = textsOf("SETTINGS")["PALACE_LOOKS"];
    // The palace's own looks are themes 1 to 3. The first is always open, and the other two take
    // their lock from the system that opens them.
    std::vector<Look> looks{{1, names[1].text(), ""}, {2, names[2].text(), otherLock(OTHER::THEME_2)},
        {3, names[3].text(), otherLock(OTHER::THEME_3)}};
    for (const Value& row : dataMod().getTcData("TcItemAmbience").items()) {
        const Value theme = row["ItemId"];
        const bool isOwned = decorationMod().getAmbienceChangeStatus(theme).canChange;
        Look look{theme, row["Name"].text(), isOwned ? "" : row["FromDesc"].text(text("WON_IN_EVENTS"))};
        const Value voucher = decorationMod().getAmbienceExchangeId(theme);
        // The voucher matters only while the look isn't owned. The lock stays set beside it, but
        // lookRow then offers the unlocking instead of the refused choice.
        if (!isOwned && itemMod().getItemNum(ITEMTYPE::VOUCHER_FRAME, voucher) > 0) look.voucher = voucher;
        looks.push_back(look);
    }
    return looks;
}

Row lookRow(const Look& look) {
    // A theme of 0 counts as 1, so a player who never chose sees the first look marked. Without
    // this no row would be.
    const bool isShown = std::max<std::int64_t>(roleMod().getThemeId().integer(), 1) == look.theme.integer();
    const auto unlock = [look](const Done& done) {
        decorationMod().changeMainUiSkin(ITEMTYPE::VOUCHER_FRAME, look.voucher, look.theme, done);
    };
    const Action choose{.label = common(isShown ? "CHOSEN" : "CHOOSE"),
        .run = [theme = look.theme](const Done& done) { decorationMod().changeTheme(theme, done); },
        .refusal = isShown ? common("IS_CHOSEN") : look.lock};
    return {.icon = Icon::picture("glyph_court"),
        .title = look.name,
        .actions = {look.voucher ? priced({text("UNLOCK"), unlock}, ITEMTYPE::VOUCHER_FRAME, look.voucher, 1) : choose},
        .isMarked = isShown};
}

void showDecorations(Sheet& sheet) {
    // The third word heads the backgrounds and the second the bubbles; the first is the tab's own
    // label.
    const Value names = textsOf("ROLE")["DECORATE"];
    sheet.heading(names[3].text());
    sheet.rows(dataMod().getTcData("TcItemBackground"), backgroundRow);
    sheet.heading(names[2].text());
    sheet.rows(bubbleMod().getAllBubbleData(), bubbleRow);
    sheet.heading(text("PALACE"));
    for (const Look& look : palaceLooks()) sheet.row(lookRow(look));
}
}

Tab decorationsTab() {
    const auto markSeen = [](const Done& done) {
        bubbleMod().setHaveData();
        done();
    };
    // Both the red mark and what clears it concern the bubbles alone; new backgrounds or looks
    // don't light it.
    return {textsOf("ROLE")["DECORATE"][1].text(), showDecorations, markSeen,
        [] { return bubbleMod().getBubbleRedStatus(); }};
}
