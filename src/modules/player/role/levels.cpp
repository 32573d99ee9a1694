/*
 * Finds the upgrade row of a level, asks the server for a level-up and applies its reply, and
 * keeps the chat closed for a while after the level that opens it.
 */
#include "engine/Timer.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/store/timeLimitCashAward/TimeLimitCashAwardMod.h"

#include <algorithm>

namespace {
constexpr int oldLastLevel = 25;        // before the levels of a later version
constexpr int byLevel = 2;              // a condition of the time-limited cash gifts
constexpr double chatDelay = 5000;      // ms
constexpr double levelUpShow = 1375;    // ms
}

// The search stops at `last`, so a level that is not found gets the last row, marked as the end.
// With 30 rows and the feature locked, level 28 gives row 25 and true.
RoleMod::Upgrade RoleMod::getRoleUpgrade(const Value& level) const {
    const Value rows = dataMod().getTcData("TcRoleUpgrade");
    const bool all = versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::ROLE_INFO::ROLE_UPGRADE);
    const int last = all ? rows.size() : std::min(rows.size(), oldLastLevel);
    int at = 1;
    while (at < last && rows[at]["Lv"] != level) ++at;
    return {rows[at], at >= last};
}

std::string RoleMod::getRoleLvName(const Value& level) const {
    return dataMod().getTcData("TcRoleUpgrade")[level]["Name"].text();
}

void RoleMod::roleLvUp(Callback<> risen) {
    send(10104, {}, [this, risen](const Value& reply) {
        // Without a RoleLv in the reply only the experience changes.
        if (const Value level = reply["RoleLv"]) {
            updateRoleInfo("RoleLv", level);
            timeLimitCashAwardMod().tellIfCanUnlock(byLevel, level);
        }
        updateRoleInfo("RoleExp", reply["RoleExp"]);
        if (const Value awards = reply["AwardList"]; awards.size() != 0)
            performWithDelay(levelUpShow, [awards] {
                eventManager().dispatchEvent("role_hideitem_effect");
                itemMod().receive(awards);
            });
        // Runs at once, while the awards still wait for the level-up show.
        risen();
    });
}

// Must run before RoleLv is updated, since it compares the stored level with the new one. With a
// limit of 10, going from 9 to 10 holds the chat, from 10 to 11 does not.
void RoleMod::holdChat(std::int64_t newLevel) {
    const Value limit = dataMod().getEnvCfg("MsgSendLimitRoleLv");
    if (limit && newLevel >= limit.integer() && getRoleInfo("RoleLv").integer() < limit.integer())
        chatOpens = timer().uptime() + chatDelay;
}

bool RoleMod::getBanChatFlag() const { return timer().uptime() < chatOpens; }
