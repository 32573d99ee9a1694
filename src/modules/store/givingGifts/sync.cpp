/*
 * Hands the PushGift block to the module before it announces the button's event.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"

namespace {
const SyncBlock pushGifts(syncReply::state, 170, "PushGift", [](const Value& gifts, const Value&) {
    givingGiftsMod().updateFullTbGiftsData(gifts);
    syncReply::tell({"show_givingGift_btn"});
});
}
