/*
 * Tells whether a gift has been opened, from two kinds of evidence. The marks that the gift
 * modules keep are asked first, and the receipt lists are searched only if none of them knows the
 * gift.
 */
#include "modules/social/chat/openedGifts.h"

#include "enum/CHAT.h"
#include "modules/activities/season/SeasonRedPacketMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/annals/AnnalsBoxMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/social/chat/ChatBoxMod.h"
#include "modules/social/chat/RedPacketMod.h"
#include "modules/social/chat/UnlimitedPacketMod.h"
#include "value/lists.h"

#include <algorithm>

namespace chat {
bool isOwnReceipt(const Value& receipt) {
    // An id decides alone, and the names are then not compared.
    if (const Value role = receipt["RoleGuid"]) return roleMod().judgeIsSelf(role);
    const Value name = roleMod().getNickName();
    // Players on different servers may share a name, so the server's id must match too.
    if (const Value opener = receipt["ChestReceiveNickName"])
        return isSameId(opener, name) && isSameId(receipt["ChestReceiveServerId"], loginMod().getData("sid"));
    return isSameId(receipt["NickName"], name);
}

// The device forgets the oldest, and knows nothing of what was opened on another one. The server's lists tell of those.
bool isOpened(const Value& guid) {
    if (archiveMod().getRedPacketStatus(guid) || unlimitedPacketMod().isOpened(guid) ||
        seasonRedPacketMod().isOpened(guid) || AnnalsBoxMod::checkRoleReceivedAscendRed(guid))
        return true;
    const Value receipts[] = {redPacketMod().receiptsOf(CHAT::WORLD).of(guid),
        redPacketMod().receiptsOf(CHAT::CROSS_SERVER).of(guid), chatBoxMod().getBoxReceipts(guid),
        chatBoxMod().getChestReceipts(guid)};
    // A found result is enough, whatever its value: an amount of zero would count as opened.
    return std::ranges::any_of(receipts, [](const Value& list) { return RedPacketMod::judgeGetRed(list).has_value(); });
}
}
