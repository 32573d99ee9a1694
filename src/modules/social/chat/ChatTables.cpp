/*
 * Looks up rows and names in the tables of the login, role and data modules at each call and keeps
 * nothing itself. The emoticon methods share one filter for what may be seen, so that a hidden
 * item is missing from all of them.
 */
#include "modules/social/chat/ChatTables.h"

#include "enum/CHAT.h"
#include "enum/SHOW_CLASS_TYPE.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/text.h"
#include "value/lists.h"

Value ChatTables::getZoneNameTable(const Value& serverId) {
    for (const Value& server : loginMod().getData("routeData")["Root"]["servers"].items())
        if (isSameId(server["ZoneId"], serverId)) return getZoneNameTableWithStr(server["name"]);
    return {};
}

// Gives at least two words, so callers can read both places. Repeated spaces add no empty words:
// "Dawn" gives "Dawn" and "", while "S1  Dawn" gives "S1" and "Dawn". A third word is kept.
Value ChatTables::getZoneNameTableWithStr(const Value& serverName) {
    const Value words = Value::table();
    for (const std::string& word : split(serverName.text(), " "))
        if (!word.empty()) words.push(word);
    while (words.length() < 2) words.push("");
    return words;
}

Value ChatTables::getCanSeeEmoticonsCfg() {
    const Value shown = roleMod().getCanSeeByClassCfg(SHOW_CLASS_TYPE::EMOJI)["AllCanSee"];
    return filter(
        dataMod().getTcData("TcItemEmoticons"), [&](const Value& row) { return containsId(shown, row["ItemId"]); });
}

Value ChatTables::getEmoticonsCfg() {
    const Value byType = Value::table();
    // The keys are the types as text, and a type without visible emoticons has no group.
    for (const Value& row : getCanSeeEmoticonsCfg().items()) byType.make(row["EmoticonsType"].text()).push(row);
    return byType;
}

Value ChatTables::getEmoticonsCfg(const Value& itemId) {
    return findRecord(getCanSeeEmoticonsCfg(), {{"ItemId", itemId}});
}

Value ChatTables::getRedBoxCfg(const Value& redBoxId) {
    // The default argument covers only a call without an id; this also turns a none that was
    // passed into 1.
    return findById(dataMod().getTcData("TcRedBoxCfg"), "RedBoxId", firstOf({redBoxId, 1}));
}

Value ChatTables::getCateCfg(const Value& itemId) {
    return findById(dataMod().getTcData("TcItemCateFood"), "ItemId", itemId);
}

Value ChatTables::getRehearseScoreAwardCfg(const Value& redId) {
    return findById(dataMod().getTcData("TcCrossRehearseScoreAward"), "RedId", redId);
}

// Only the first entry of a setting is used, and other channels get none.
Value ChatTables::getChatConstant(const Value& seasonChannel) {
    if (seasonChannel == CHAT::WHOLE_AREA) return dataMod().getEnvCfg("CrossSeasonChatItem")[1];
    if (seasonChannel == CHAT::SUB_AREA) return dataMod().getEnvCfg("CrossSeasonGroupChatItem")[1];
    return {};
}
