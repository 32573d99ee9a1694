/*
 * Opens a box about another player and lets the user send him a gift from the bag. What the
 * caller's list knew is completed by what the server tells, so the profile can be drawn from
 * either. Sending goes through two pickers, first the item and then its count.
 */
#include "scene/set/playerProfile.h"

#include "modules/player/item/ItemUseMod.h"
#include "modules/player/role/RoleRequestMod.h"
#include "scene/bag/bagItems.h"
#include "scene/page/pickers.h"
#include "scene/set/texts.h"
#include "value/lists.h"

using namespace page;
using settings::text;

namespace {
void sendGift(const Value& player, const Done& done) {
    const auto cellOf = [](const Value& item) { return Cell{Icon::item(item), itemName(item)}; };
    // The toast is tied to the request's end, so leaving either picker sends nothing and announces
    // nothing.
    const auto sent = done.after([] { Module::toast(text("GIFT_SENT")); });
    pickOne({.title = text("SEND_GIFT"), .among = bagItems()}, cellOf, [=](const Value& item) {
        // The item's count in the bag is given to the picker as its limit.
        pickCount({itemName(item), Icon::item(item), item["Count"].integer()}, [=](std::int64_t count) {
            itemUseMod().sendGiftToRole({.itemType = item["ItemType"],
                                            .itemId = item["ItemId"],
                                            .count = int(count),
                                            .serverId = player["ServerId"],
                                            .rid = player["Rid"]},
                sent);
        });
    });
}

void showProfile(Sheet& sheet, const Value& player) {
    const Value known = player.copy();    // a list told less, but it may have told the name
    // Fetched fields are laid over the list's. The copy keeps them out of the captured record,
    // which is used again at each drawing.
    known.merge(sheet.fetched);
    sheet.status(words("UI_BOXES", "POWER"), amount(known["Comprehensive"]));
    sheet.row({.icon = Icon::player(known),
        .title = known["NickName"].text(common("NAMELESS")),
        .detail = text("LEVELS", {{"{level}", known["RoleLv"].integer(1)}, {"{vip}", known["VipLv"].integer()}}),
        .note = known["AllianceName"].text()});
    sheet.button({text("SEND_GIFT"), [player](const Done& done) { sendGift(player, done); }, Action::plain});
}
}

void showPlayerProfile(const Value& player) {
    // The caller's record must hold all three ids; the gift later needs Rid and ServerId from it,
    // too.
    const RoleRequestMod::Player whom{player["Uid"], player["Rid"], player["ServerId"]};
    openBox({.title = words("UI_BOXES", "PLAYER"),
        .tabs = {{.show = [player](Sheet& sheet) { showProfile(sheet, player); },
            .fetch = [whom](const Done& done) { roleRequestMod().seekOtherPlayerInfo(whom, done); }}}});
}
