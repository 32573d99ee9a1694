/*
 * Remembers for each player when certain chat channels were last opened and which status a red
 * packet had. Both lie in the archive's record under the role id. A channel without a name in
 * touchTimeOf is neither saved nor found, and reads as 0.
 */
#include "enum/CHAT.h"
#include "configs/CfgManager.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "sdkManager/SdkManager.h"

namespace {
const char* touchTimeOf(const Value& channel) {
    if (channel == CHAT::ALLIANCE) return "allianceChatTouchTime";
    if (channel == CHAT::ALLIES) return "alliesChatTouchTime";
    if (channel == CHAT::WHOLE_AREA) return "wholeAreaChatTouchTime";
    if (channel == CHAT::SUB_AREA) return "subAreaChatTouchTime";
    return nullptr;    // the others keep no time
}
}

void ArchiveMod::saveLocalTouchTime(const Value& channel, const Value& seconds) {
    if (const char* name = touchTimeOf(channel)) setForRole(name, seconds ? seconds : dataMod().getNowTime());
}

std::int64_t ArchiveMod::getLocalTouchTime(const Value& channel) const {
    const char* name = touchTimeOf(channel);
    return name ? getForRole(name).integer() : 0;
}

// The practice server begins anew with the program, and then the same ids are those of other packets.
void ArchiveMod::saveRedPacketRecord(const Value& guid, const Value& status) {
    if (!guid) return;
    const Value records = data.make("redPacketRecord").make(runtime().rid.text());
    // The oldest record is at position 1 and makes room for the new one. With a limit of 50 and 50
    // records, one goes and one comes, so the size stays at 50.
    if (records.size() >= cfgManager()["envset"]["CHAT"]["RED_PACKET_MAX_RECORD"].integer(50)) records.remove(1);
    records.push({{"redRid", guid}, {"status", status}, {"Till", sdkManager().getTill()}});
    save();
}

Value ArchiveMod::getRedPacketStatus(const Value& guid) const {
    const Value till = sdkManager().getTill();
    // A record without a Till counts under whatever `till` is now, one with a Till only while the
    // two are equal. The search runs from the oldest, so the first fitting record decides.
    for (const Value& known : getForRole("redPacketRecord").items())
        if (known["redRid"] == guid && (!known["Till"] || known["Till"] == till)) return known["status"];
    return {};
}
