/*
 * Holds two lists of shielded players and tests messages against both. inquireShieldListMsg
 * fetches them together; as long as a list is none, `hides` finds no match in it. Adding or
 * releasing a player goes to the server first, and the held list changes only in the reply.
 * Reports touch neither list.
 */
#include "modules/social/chat/ChatShieldMod.h"

#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/login/LoginMod.h"
#include "tools/firstOf.h"
#include "value/lists.h"

namespace {
constexpr int thanksText = 13, shieldedText = 14;

void inform(int text) { Module::toast(cfgManager().contents("CHAT")["INFORMATION"][text].text()); }
}

void ChatShieldMod::inquireShieldListMsg(Callback<Value, Value> done, bool notLoading, Callback<> lost) {
    // Both lists must be present. After shieldOneMsg on a fresh login only `own` is filled, and
    // the fetch still takes place.
    if (login.own && login.cross) return done(login.own, login.cross);
    const auto agreed = [=, this](const Value& reply) {
        const Value own = reply["RoleShieldList"], cross = reply["CrossRoleShieldList"];
        // A reply that lacks either table changes nothing, and `done` is not called.
        if (!own.isTable() || !cross.isTable()) return;
        login = {own, cross};
        done(own, cross);
    };
    if (!notLoading) return send(14003, {}, agreed);
    // Nobody has asked for it, so nobody is told of a refusal.
    const auto answered = [agreed](const Value& reply) {
        // With any other Stat neither `done` nor `lost` runs.
        if (reply["Stat"] == 0) agreed(reply);
    };
    netProtocol().action(14003, {{"notLoading", true}}, life.whileAlive(answered), life.whileAlive([lost] { lost(); }));
}

bool ChatShieldMod::hides(const Value& message) const {
    // The message's id must exist, or a message without a ServiceId could match an entry that has
    // none either.
    const auto isKnown = [](const Value& hidden, const Value& id) { return id && isSameId(hidden, id); };
    // One match is enough. The RedSender in Ext is compared too, so a message can be hidden
    // although its own RoleGuid is not on the list.
    const auto isOn = [&](const Value& list, const char* serviceId, const char* roleGuid) {
        for (const Value& entry : list.items())
            if (isKnown(entry[serviceId], message["ServiceId"]) || isKnown(entry[roleGuid], message["RoleGuid"]) ||
                isKnown(entry[roleGuid], message["Ext"]["RedSender"]))
                return true;
        return false;
    };
    return isOn(login.own, "ServiceId", "RoleGuid") || isOn(login.cross, "ShieldServiceId", "ShieldRoleGuid");
}

void ChatShieldMod::shieldOneMsg(const Value& message, Reply done) {
    send(14002, {{"ShieldedRoleId", message["RoleGuid"]}}, [=, this](const Value& reply) {
        inform(shieldedText);
        // The list may not have been fetched yet, and the new entry needs a table to go into. It
        // is built from the message, as the reply is not read for it.
        login.own = tableOr(login.own);
        putRecord(login.own, "RoleGuid",
            {{"RoleGuid", message["RoleGuid"]}, {"NickName", message["Name"]}, {"ServiceId", message["ServiceId"]}});
        done(reply);
    });
}

void ChatShieldMod::crossShieldOneMsg(const Value& message, Reply done) {
    send(14011, {{"ShieldRoleGuid", message["RoleGuid"]}, {"ShieldServerId", message["ServerId"]}},
        [=, this](const Value& reply) {
            inform(shieldedText);
            // Here the server returns the whole list, which replaces the held one; without it the
            // old list stays.
            if (reply["CrossRoleShieldList"].isTable()) login.cross = reply["CrossRoleShieldList"];
            done(reply);
        });
}

void ChatShieldMod::removeShieldList(const Value& roleIds, Reply done) {
    release(14004, roleIds, "RoleShieldList", login.own, std::move(done));
}

void ChatShieldMod::crossRemoveShieldList(const Value& roleIds, Reply done) {
    release(14013, roleIds, "CrossRoleShieldList", login.cross, std::move(done));
}

void ChatShieldMod::release(int action, const Value& roleIds, const char* answered, Value& list, Reply done) {
    // `list` is caught by reference because the reply comes after this method has returned. It
    // must therefore be a member such as login.own, never a local value.
    send(action, {{"ShieldedRoleList", roleIds.json()}}, [=, &list](const Value& reply) {
        if (!reply[answered].isTable()) return;
        list = reply[answered];
        done(list);
    });
}

void ChatShieldMod::informOneMsg(const Value& message, const Value& reason, const Value& reportType, Callback<> done) {
    // `done` runs before the report is sent, so it says nothing about its success.
    inform(thanksText);
    done();
    const Value fields = picked(message, {"Id", "Text", "MsgType", "RoleGuid", "DeviceId", "UserId"});
    // An empty AllianceId is turned into none, so that the MessageId can take its place: "" with
    // MessageId 7 sends 7.
    const Value alliance = message["AllianceId"] == "" ? Value() : message["AllianceId"];
    fields.merge({{"ReportType", reportType.text()}, {"ReportReason", reason},
        {"AllianceId", firstOf({alliance, message["MessageId"], ""})}, {"MsgExt", message["Ext"]},
        {"Channel", firstOf({message["oldChannel"], message["Channel"]})}, {"MsgTime", message["Time"]},
        {"ReportedServerId", firstOf({message["ServerId"], loginMod().getData("sid")})},
        {"ReportDeviceId", loginMod().getData("deviceId")}, {"ReportUserId", loginMod().getData("uid")},
        {"ReportRoleGuid", roleMod().getRid()}, {"ReportExt", Value::record({})}, {"notLoading", true}});
    netProtocol().action(14001, fields, {});
}
