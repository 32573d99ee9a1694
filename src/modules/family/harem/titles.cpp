/*
 * Raises a consort's title, or leads the player to the vassals when her experience falls short.
 * The reply's buffs are taken out and handed to the event's listeners as a held-back step, so that
 * the totals change when that step is applied and not on arrival. The former queen steps down
 * before the new title is written.
 */
#include "configs/CfgManager.h"
#include "modules/court/vassal/VassalMod.h"
#include "modules/family/harem/HaremActionMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/harem/replies.h"
#include "modules/ministers/buff/BuffMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "scene/SceneManager.h"
#include "tools/time.h"
#include "ui/GameUi.h"

namespace {
Value totalsOf(const Value& buffType) { return picked(buffMod().getBuffData(buffType), {"AddValue", "AddPercent"}); }

// There is one queen at a time.
void replaceQueen() {
    // Must run before the new title is merged, or the search could find the new queen herself and
    // lower her.
    const Value queen = haremMod().getConcubineInfosForTitle(haremMod().getTcConcubineTitle().size())[1];
    if (queen) queen.add("Title", -1);
    // The time is set even if there was no queen before; getUpgradeQueenFlag counts its wait from
    // it.
    roleMod().updateRoleInfo("LastQueenTime", secToDate(dataMod().getNowTime()));
}

void goToVassals() {
    const Value enumerations = cfgManager()["enum"];
    adExtMod().sendAdExt(enumerations["AD_EXT_BURIED"]["COMMON_ENTER_SYSTEM"],
        Value::list({enumerations["SYSTEM_ICON_ID"]["VASSAL"], enumerations["SYSTEM_ENTER_TYPE"]["VASSAL"][2]}));
    sceneManager().showOverlay("foreignAffairs.vassalOverlay");
}
}

void HaremActionMod::offerVassals(const Callback<>& vassalsKnown) {
    const Value texts = cfgManager().contents("GARDEN");
    const auto go = [=](const Value& reply) {
        // Without a reply the player stays where they are and vassalsKnown is not called.
        if (!reply) return;
        vassalsKnown();
        goToVassals();
    };
    gameUi().showConfirmDialog({.title = texts["TIP_TXT"].text(),
        .body = texts["BESTOW_A_REWARD"].text(),
        .confirm = [=] { vassalMod().askVassalData(go); }});
}

// Totals that came meanwhile are newer.
HeldBack HaremActionMod::holdBuffs(const Value& buffs) {
    // Totals are noted now and compared when the step is applied. If a type stood at 10 and still
    // does, the held totals are written; if it has moved to 12, that type is left out.
    const Value before = Value::table();
    for (auto [type, totals] : buffs.fields()) before.set(type, totalsOf(type));
    return HeldBack(session.whileAlive([=] {
        const Value due = Value::table();
        for (auto [type, totals] : buffs.fields())
            if (totalsOf(type).sameContent(before[type])) due.set(type, totals);
        buffMod().updateBuffData(due);
    }));
}

void HaremActionMod::upgradeConcubineTitle(const Value& concubineId, Callback<> done, Callback<> vassalsKnown) {
    const Value concubine = consortOf(concubineId), titles = haremMod().getTcConcubineTitle();
    const Value next = titles[concubine["Title"].integer() + 1];
    // Too little experience ends here without a request, and done is not called.
    if (next["NeedTitleExp"].integer() > concubine["TitleExp"].integer()) return offerVassals(vassalsKnown);
    send(13106, {{"CfgId", concubineId}}, [=, this](const Value& reply) {
        if (reply["Title"] == haremMod().getTcConcubineTitle().size()) replaceQueen();
        const Value buffs = reply["RoleBuff"];
        reply.set("concubineBuff", buffs);
        reply.set("RoleBuff", {});    // or else they count before the show
        consortOf(concubineId).merge(picked(reply, {"Title"}));
        eventManager().dispatchEvent("harem_concubine_upgradeTitle",
            {{"concubineBuff", buffs}, {"buffUpdateFunc", Value::handle(holdBuffs(buffs))}});
        done();
        toast("TIPS", "PROMOTE_SUCCESS");
    });
}
