/*
 * Sends the player's requests and writes what the server answers into the shared role record and
 * the resources, where the other modules read it. Requests made with `send` run their callback on
 * success only. Those that must react to a refusal themselves use `netProtocol().action` and look
 * at `Stat`. New values are mostly written before an event or callback runs, so that listeners
 * find them in place; `askAdvice` deliberately differs.
 */
#include "modules/player/role/RoleRequestMod.h"

#include "configs/CfgManager.h"
#include "engine/display/Stage.h"
#include "enum/ITEMTYPE.h"
#include "enum/OTHER.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "ui/GameUi.h"
#include "value/lists.h"

namespace {
constexpr int renameItem = 95;    // a SPECIAL_ITEM

void setReview(const Value& status) { roleMod().getRoleInfo().set("ReviewRenameStatus", status); }
}

// The gold total is taken over for every type; type 1 also uses up either the free rename or an
// item. `RemainItem` is what is left, not what was spent, so it is stored as it comes.
void RoleRequestMod::pay(const Renaming& renaming, const Value& reply) {
    roleMod().updateResource("Golds", reply["GameGold"]);
    if (renaming.renameType != 1) return;
    if (renaming.isFree) {
        roleMod().getRoleInfo().set("IsFirstRename", 0);
        roleMod().setFreeRenameFlag(false);
    } else itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, renameItem, reply["RemainItem"]);
}

// The name goes into the record before the event, because listeners of `role_rename` read it from
// there. `done` comes last, when the price has been booked too.
void RoleRequestMod::reName(const Renaming& renaming, Callback<> done) {
    send(10101, {{"NickName", renaming.nickName}, {"RenameType", renaming.renameType}}, [=, this](const Value& reply) {
        roleMod().updateRoleInfo("NickName", renaming.nickName);
        eventManager().dispatchEvent("role_rename");
        toast("TIPS", "RENAME_SUCCESS");
        pay(renaming, reply);
        done();
    });
}

// The status is pending before the request leaves, so `getIsAuditing` can already hold while the
// answer is awaited. A review record settles status and name through `updateReviewRename`; a
// refusal or the second callback takes the pending status back. An answer with `Stat` 0 but no
// record leaves the name pending and doesn't run `done`.
void RoleRequestMod::reviewReName(const Renaming& renaming, Callback<> done) {
    constexpr int pending = 0;
    setReview(pending);
    auto answered = [=, this](const Value& reply) {
        if (const Value review = reply["RenameAuditRecord"]) {
            roleMod().updateReviewRename(review);
            pay(renaming, reply);
            done();
        } else if (reply["Stat"] != 0) {
            setReview({});
            toast(reply["Info"].text());
        }
    };
    netProtocol().action(10132, {{"NickName", renaming.nickName}, {"RenameType", renaming.renameType}},
        life.whileAlive(answered), life.whileAlive([] { setReview({}); }));
}

// `failed` gets the refusing reply, or an empty value from the second callback, which shows no
// toast. A caller must therefore not count on fields such as `Info`.
void RoleRequestMod::seekOtherPlayerInfo(const Player& player, Reply done, Reply failed) {
    auto answered = [=](const Value& reply) {
        if (reply["Stat"] == 0) return done(reply);
        failed(reply);
        toast(reply["Info"].text());
    };
    netProtocol().action(10105,
        {{"OtherRid", player.roleId}, {"OtherUid", player.userId}, {"OtherServerId", player.serverId}},
        life.whileAlive(answered), life.whileAlive([=] { failed({}); }));
}

void RoleRequestMod::getRoleSeasonInfo(const Value& serverId, Reply done, Reply failed) {
    send(10118, {{"ServiceId", serverId}}, done, failed);
}

// The level is written first, so listeners of `recharge_success` already read the new one. `done`
// runs whether or not the level rose.
void RoleRequestMod::vipUpLevel(Callback<> done) {
    send(10108, {}, [=](const Value& reply) {
        roleMod().updateRoleInfo("VipLv", reply["VipLv"]);
        const bool isUp = bool(reply["UpdateFlag"]);
        if (isUp) eventManager().dispatchEvent("recharge_success");
        toast("VIP", isUp ? "SUCESS_ACTIVATE" : "WAITTING_FOR_OPEN");
        done();
    });
}

// What is stored is the setting in the reply, not the one asked for. A setting of 0 counts as
// present and is stored. If the reply lacks the setting, the old one stays and `done` still runs.
void RoleRequestMod::keepPrivacy(int action, const Value& fields, const char* name, Callback<> done) {
    netProtocol().action(action, fields, life.whileAlive([=](const Value& reply) {
        if (reply["Stat"] != 0) return;
        if (const Value setting = reply["PrivacySetting"][name])
            roleMod().getRoleInfo().make("PrivacySetting").set(name, setting);
        done();
    }));
}

void RoleRequestMod::setSettingState(const Value& costumeRank, Callback<> done) {
    keepPrivacy(10116, {{"CostumeRank", costumeRank}}, "CostumeRank", done);
}

// No wanted state is sent, so the reply alone tells which state now holds.
void RoleRequestMod::setMinisterPowerState(Callback<> done) {
    keepPrivacy(10135, Value::table(), "MinisterRank", done);
}

// `tableOr` gives the sort and the caller a table to work on even if the reply has no monarchs.
void RoleRequestMod::getMonarchData(Callback<Value, Value> done) {
    send(13501, {}, [=](const Value& reply) {
        const Value monarchs = tableOr(reply["MonarchData"]);
        sortBy(monarchs, [](const Value& monarch) { return monarch["TitleId"].integer(); });
        done(monarchs, reply["IsAsk"]);
    });
}

void RoleRequestMod::getHistoryData(const Value& titleId, Reply done) {
    send(13502, {{"TitleId", titleId}}, [=](const Value& reply) { done(reply["History"]); });
}

void RoleRequestMod::askAdvice(const Value& titleId, Reply done) {
    send(13503, {{"TitleId", titleId}}, [=](const Value& reply) {
        // The reply holds the new total, so the gain is the difference to the gold held: 500 held
        // and 620 in the reply make 120. This must be read before `updateResource`, after which it
        // would be 0. Without `GameGold` the fallback makes the gain 0.
        const std::int64_t held = roleMod().getResource("Golds"), gain = reply["GameGold"].integer(held) - held;
        done(Value::list({{{"ItemType", ITEMTYPE::GAME_GOLD}, {"ItemId", 0}, {"Count", gain}}}));
        roleMod().updateResource("Golds", reply["GameGold"]);
    });
}

Value RoleRequestMod::getAskAdviceGold(const Value& level) const {
    return roleMod().getRoleUpgrade(level ? level : roleMod().getRoleInfo("RoleLv")).row["AskAdviceGold"];
}

void RoleRequestMod::sendRedeemCode(const std::string& code, Callback<> done) {
    send(19901, {{"RedeemCode", code}}, [done](const Value& reply) {
        const Value awards = reply["AwardList"];
        if (awards.size() == 0) return done();
        itemMod().saveAwardList(awards);
        const Point touched = stage().lastTouch();
        gameUi().showNewGettAwardEffect({.itemList = awards, .setX = touched.x, .setY = touched.y});
        done();
    });
}

// Each level from the first one on opens one exam, and those taken are subtracted. With a first
// level of 10, a role of level 12 that took one has 12 - 9 - 1 = 2. Below the first level the
// result is 0 or negative, so callers should test for more than 0.
std::int64_t RoleRequestMod::getExamNum() const {
    const Value first = cfgManager()["envset"]["OTHER_UNLOCK_CONDITION"][OTHER::EXAM][2],
                role = roleMod().getRoleInfo();
    return role["RoleLv"].integer() - (first.integer() - 1) - role["ExamTimes"].integer();
}
