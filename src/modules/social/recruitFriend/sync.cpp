/*
 * Hooks two handlers into the entrances of a synced reply: one feeds the RecruitFriendActivity
 * block to the red dot and the module, the other passes the whole reply on to the button's event.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/social/recruitFriend/RecruitFriendMod.h"

namespace {
const SyncBlock friendsBlock(
    syncReply::entrances, 190, "RecruitFriendActivity", [](const Value& recruiting, const Value&) {
        syncReply::tell({"ui_update_recruit_friend_btn_point"}, recruiting["HasRedDot"]);
        recruitFriendMod().updataRecruitFriendActivity(recruiting);
    });
const SyncBlock friendsButton(syncReply::entrances, 200,
    [](const Value& reply) { syncReply::tell({"ui_update_recruit_friend_btn_show"}, reply); });
}
