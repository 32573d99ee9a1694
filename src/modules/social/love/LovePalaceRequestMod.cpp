/*
 * Sends the requests about palaces and passes their replies to `lovePalaceMod`. As the player can
 * move on and visitors can come while a reply is under way, the helpers note at sending which
 * palace is shown and from when visitor changes count, and check this when the reply arrives.
 * Entering a palace gives up the push label of the shown one before sending; `arrive` joins the
 * new one, and a refusal or failure joins the old one again. A palace that is merely looked at is
 * kept here as a snapshot.
 */
#include "modules/social/love/LovePalaceRequestMod.h"

#include "configs/CfgManager.h"
#include "modules/failingFirst.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "tools/firstOf.h"

namespace {
// For a request that is sent now, in the palace that is shown: visitors may come and go before its reply does.
auto applying(Reply done) {
    // The mark is set at sending. The reply may replace layout and roles with a state from before
    // a visitor came or went, so `redo` has to follow it, and `done` comes last to see the result
    // of both.
    return [done, redo = lovePalaceMod().changes().fromNow()](const Value& reply) {
        lovePalaceMod().applyPalaceReply(reply);
        redo();
        done(reply);
    };
}

// The same for one about the palace that is shown: the player may have gone on to another by then.
auto applyingHere(Reply done) {
    const std::string palaceId = lovePalaceMod().getShowPalaceId().text();
    // Asked in palace A and answered while B is shown, the reply is not applied and just `done`
    // runs. `apply` calls `done` itself, so it runs once either way.
    return [done, palaceId, apply = applying(done)](const Value& reply) {
        palaceId == lovePalaceMod().getShowPalaceId().text() ? apply(reply) : done(reply);
    };
}

// For single fields of its record.
Callback<Value> changingHere() {
    // The id is taken at sending; if another palace is shown by the time of the reply, the fields
    // are dropped rather than written into the wrong record.
    return [palaceId = lovePalaceMod().getShowPalaceId()](const Value& fields) {
        if (isSameId(palaceId, lovePalaceMod().getShowPalaceId())) lovePalaceMod().changePalace(fields);
    };
}

// Gives what joins it again, for when the player has to stay. Another request may have brought him on meanwhile.
Callback<> leaveShownPalace() {
    const Value shown = lovePalaceMod().getShowPalaceId();
    // Nothing was joined, so there is nothing to join again.
    if (!lovePalaceMod().removePalacePushLabel(shown)) return {};
    return [shown] {
        if (isSameId(shown, lovePalaceMod().getShowPalaceId())) lovePalaceMod().addPalacePushLabel(shown);
    };
}

// Tells whether the entry carried gold, which lets the loop over the remaining items stop at the
// first that does.
bool takeGold(const Value& left) {
    if (left["GameGold"]) roleMod().updateResource("Golds", left["GameGold"]);
    return bool(left["GameGold"]);
}
}

void LovePalaceRequestMod::requestCreateSinglePalace(Reply done) {
    send(buildPalace, {}, [apply = applying(done)](const Value& reply) {
        for (const Value& left : reply["RemainItemList"].items())
            if (takeGold(left)) break;
        // The login block learns the id before `apply` runs `done`, so `isOwnPalaceNow` is already
        // true there.
        if (const Value id = reply["PalaceRecord"]["PalaceId"]) lovePalaceMod().setNewPalaceId(id);
        apply(reply);
        eventManager().dispatchEvent("update_world_love_red_point");
    });
}

// The reply is applied first, because the label is joined for the id in the stored record. The
// intimacy is replaced even if the reply has none, so that of the former palace does not linger.
void LovePalaceRequestMod::arrive(const Value& reply) {
    lovePalaceMod().applyPalaceReply(reply);
    kept->intimacy = reply["IntimacyNum"];
    lovePalaceMod().addPalacePushLabel(lovePalaceMod().getShowPalaceId());
}

void LovePalaceRequestMod::requestEnterOwnPalace(Reply done, Callback<Value> refused) {
    // Left before the request goes out. Both ways of not getting in, a refusal with a `Stat` other
    // than 0 and a failed request, call `stay`.
    const Callback<> stay = leaveShownPalace();
    const auto answered = [=, this](const Value& reply) {
        if (reply["Stat"] != 0) {
            stay();
            return tellWhy(reply, refused);
        }
        arrive(reply);
        kept->singleItemCount = reply["SingleItemCount"];
        done(reply);
    };
    netProtocol().action(22042, Value::table(), life.whileAlive(answered), life.whileAlive(stay));
}

void LovePalaceRequestMod::requestVisitPalace(const Value& palaceId, Reply done) {
    const auto enter = [=, this](const Value& reply) {
        // Two calls are needed, as an id alone would keep the old chat joined too. Unlike the
        // palace label, the chat changes only once the visit has succeeded.
        lovePalaceMod().setCurrentChatPalaceId();    // that of the palace which is left
        lovePalaceMod().setCurrentChatPalaceId(palaceId);
        arrive(reply);
        done(reply);
    };
    // The label is given up while the arguments are built, thus before the request is sent.
    send(22043, {{"PalaceId", palaceId}}, enter, [stay = leaveShownPalace()](const Value&) { stay(); });
}

void LovePalaceRequestMod::requestPalaceOut(const Value& palaceId, Reply done) {
    // With an id other than the joined one the label stays, but the request is sent all the same.
    lovePalaceMod().removePalacePushLabel(palaceId);    // he has gone, whatever becomes of the answer
    send(22044, {{"PalaceId", palaceId}}, std::move(done));
}

void LovePalaceRequestMod::requestRolePalaceSpace(const Value& palaceId, Reply done, Callback<> failed) {
    const auto taken = [=, this](const Value& reply) {
        // Kept whole for `getShot` and replaced by the next one; `applyPalaceReply` is not called,
        // so the shown palace does not change.
        kept->snapshot = reply;
        done(reply);
    };
    netProtocol().action(
        22057, {{"PalaceId", palaceId}}, life.whileAlive(failingFirst(taken, failed)), life.whileAlive(failed));
}

void LovePalaceRequestMod::requestEditPalace(Reply done) {
    adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["LOVE_PALACE_EDIT"]);
    send(22045, {}, applyingHere(done));
}

void LovePalaceRequestMod::requestSavePalaceEditData(const Value& edits, Reply done) {
    // The edits travel as JSON text in one field, not as a nested table.
    send(22048, {{"EditDict", edits.json()}}, applyingHere(done));
}

void LovePalaceRequestMod::requestEditPalaceOff(Reply done) { send(22046, {}, applyingHere(done)); }

void LovePalaceRequestMod::requestChangePalaceName(const std::string& name, Reply done) {
    send(renamePalace, {{"PalaceName", name}}, [apply = applyingHere(done)](const Value& reply) {
        // The gold is the player's and is taken wherever he is by now; the rest of the reply is
        // applied only if the same palace is still shown.
        takeGold(reply["ItemLeft"][1]);
        apply(reply);
    });
}

void LovePalaceRequestMod::requestPalacePermission(Reply done) {
    send(22063, {}, [done, change = changingHere()](const Value& reply) {
        change(picked(reply, {"VisitType"}));
        done(reply);
    });
}

void LovePalaceRequestMod::requestChangePalacePermission(const Value& visitType, Reply done) {
    send(22051, {{"VisitType", visitType}}, [=, change = changingHere()](const Value& reply) {
        // Stores the value that was asked for; the reply is not read for it.
        change({{"VisitType", visitType}});
        done(reply);
    });
}

void LovePalaceRequestMod::requestChangePalaceCharacter(const Value& characterId, Reply done) {
    send(22052, {{"CharacterId", characterId}}, [=](const Value& reply) {
        // Changes the player's entry among the shown roles in place, and only its `CharacterId`.
        tableOr(lovePalaceMod().getClientShowRoleDict()[roleMod().getRid()]).merge(picked(reply, {"CharacterId"}));
        done(reply);
    });
}

void LovePalaceRequestMod::requestPalaceLvUpShow(const Value& level, Reply done) {
    send(22058, {{"PalaceLv", level}}, [done, change = changingHere()](const Value& reply) {
        // The new `UpgradeShow` is what makes `isShowUpgrade` stop reporting the rise.
        change(picked(reply, {"UpgradeShow"}));
        done(reply);
    });
}

void LovePalaceRequestMod::requestPalaceVisitRecord(const Value& visitTime, int pageSize, Reply done) {
    // Without a `visitTime` an empty text is sent, so the field is there either way.
    send(22054, {{"VisitTime", firstOf({visitTime, ""})}, {"PageSize", pageSize}},
        [done, change = changingHere()](const Value& reply) {
            // Only the prosperity figures go into the record; the visits themselves are left to
            // `done`.
            change(picked(reply, {"Prosperity", "VisitProsperity"}));
            done(reply);
        });
}
