/*
 * One merge takes the pass's blocks, the premium and poster rows included, and only then is the
 * status read, so the new one decides whether open screens close.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/newKingWarMakes/NewKingWarMakesMod.h"

namespace {
const SyncBlock kingsPass(syncReply::entrances, 270, "NewMonthlyActivityData", [](const Value& pass, const Value&) {
    newKingWarMakesMod().updateSpecValueTo(pass);
    syncReply::tell({"ui_update_king_war_makes_btn_point", "ui_update_king_war_makes_btn_visible"});
    const bool isOver = newKingWarMakesMod().getActivityData()["ActivityStatus"] != 1;
    if (isOver) syncReply::tell({"king_war_makes_out_side_close"});    // an open pass screen closes
});
}
