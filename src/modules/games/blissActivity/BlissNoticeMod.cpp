/*
 * Keeps the wins already announced, keyed by time, role and name, and raises an event for each new
 * one. Server replies and the player's own wins both enter through addUpdataNotice().
 */
#include "modules/games/blissActivity/BlissNoticeMod.h"

#include "tools/random.h"

namespace {
std::string keyOf(const Value& notice) {
    return notice["Time"].text() + notice["RoleGuid"].text() + notice["NickName"].text();
}
}

void BlissNoticeMod::reqNoticeData(Reply done) {
    send(21208, {{"ActivityId", blissActivityMod().getActivityID()}}, [=, this](const Value& reply) {
        addUpdataNotice(reply["MarqueeFlow"]);
        done(reply);
    });
}

void BlissNoticeMod::addUpdataNotice(const Value& notices) {
    const Value fresh = Value::table(), keys = Value::table();
    for (const Value& notice : notices.items()) {
        const std::string key = keyOf(notice);
        // New notices are stored only in the loop below, so keys has to catch doubles within the
        // same batch. Notices without a name are skipped.
        if (notice["NickName"].text().empty() || login->notices[key] || keys[key]) continue;
        keys.set(key, true);
        fresh.push(notice);
    }
    for (const int position : getRandomNum(fresh.size())) {
        // Stored before the event, so a listener can already find it.
        addUpdataNoticeData(fresh[position]);
        eventManager().dispatchEvent("bliss_add_notice_data", fresh[position].copy());
    }
}

void BlissNoticeMod::addUpdataNoticeData(const Value& notice) {
    if (notice.size() > 0) login->notices.set(keyOf(notice), notice);
}

// Rebuilds the key, so the time must read exactly as in the notice.
Value BlissNoticeMod::getSaveNoticeData(const Value& time, const Value& roleId, const Value& nickName) const {
    if (nickName.text().empty()) return Value::table();
    return tableOr(login->notices[keyOf({{"Time", time}, {"RoleGuid", roleId}, {"NickName", nickName}})]);
}
