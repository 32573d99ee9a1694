#include "modules/social/love/LoveFeastMod.h"

#include "configs/CfgManager.h"
#include "modules/expeditions/crossChess/CrossChessMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/love/LoveFeastRoomMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/LoveTables.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/text.h"
#include "tools/time.h"

using namespace loveCfg::FEAT_STATUS;

namespace {
bool hasSettled(const Value& feast) { return containsId(feast["CleanRoleList"], roleMod().getRid()); }

void clearFeastFlags() { loveMod().clearLoginFlags({"NoFeastRed", "HasNoCleanFeastRed"}); }
}

void LoveFeastMod::askMyFeastInfo(Callback<> done) {
    clearFeastFlags();
    send(22033, {}, [=, this, redo = login.changes.fromNow()](const Value& reply) {
        loveMod().takeDetails(reply);
        setFeastRecord(reply["FeastRecord"]);
        takeReserved(reply);
        redo();
        done();
    });
}

void LoveFeastMod::askHoldFeast(const Value& params, Reply done) {
    const auto take = [=, this, redo = login.changes.fromNow()](const Value& reply) {
        // The partner may have agreed already, which opens the feast.
        redo.after([=, this, feast = reply["FeastRecord"]] {
            if (feast) setFeastRecord(feast);
            takeReserved(reply);
            loveFeastRoomMod().updateHeatValue(feast["HeatValue"]);
        });
        itemMod().takeLeft(reply["RemainItemList"]);
        done(reply);
    };
    send(22019, picked(params, {"FeastCfgId", "FeastId"}), take);
}

void LoveFeastMod::askCancelFeast(const Value& feastId, Reply done) {
    send(22020, {{"FeastId", feastId}}, [=, this, redo = login.changes.fromNow()](const Value& reply) {
        redo.after([=, this] { takeReserved(reply); });
        itemMod().takeLeft(reply["RemainItemList"]);    // what was paid for it comes back
        done(reply);
    });
}

void LoveFeastMod::askShareFeast(const Value& channelList, Reply done) {
    const Value feastId = login.feastRecord["FeastId"];
    const auto shared = [=, this](const Value& reply) {
        login.changes.make([=, this] {
            if (!isSameId(login.feastRecord["FeastId"], feastId)) return;
            const Value channels = login.feastRecord.make("ShareRoleDict").make(roleMod().getRid().text());
            for (const Value& channel : channelList.items()) channels.set(channel, true);
        });
        done(reply);
    };
    send(22021, {{"FeastId", feastId}, {"ChannelList", channelList.json()}}, shared);
}

void LoveFeastMod::askSettlementFeast(const Value& feastId, Reply done) {
    send(22026, {{"FeastId", feastId}}, [=, this](const Value& reply) {
        itemMod().saveAwardList(reply["GiftAwardList"]);
        login.changes.make([=, this] {
            const Value& feast = login.feastRecord;
            if (isSameId(feast["FeastId"], feastId) && !hasSettled(feast))
                feast.make("CleanRoleList").push(roleMod().getRid());
        });
        done(reply);
    });
}

Value LoveFeastMod::getCurFeastCfgId() const {
    return firstOf({login.feastRecord["FeastCfgId"], loveCfg::FEAST_LEVEL::NORMAL});
}

Value LoveFeastMod::getShareDict() const { return login.feastRecord["ShareRoleDict"][roleMod().getRid()]; }

bool LoveFeastMod::getIsCanHoldFeast() const { return login.feastRecord["FeastStatus"].integer() < OPEN; }

bool LoveFeastMod::awaitsSettlement(const Value& feast) { return feast["FeastStatus"] == END && !hasSettled(feast); }

bool LoveFeastMod::getIsMyFeast() const {
    if (!loveMod().getHaveLove()) return false;
    if (!loveMod().getCoupleRecord()["FeastId"].text().empty()) {
        const Value status = login.feastRecord["FeastStatus"];
        if (status == COMPLETE_END || hasSettled(login.feastRecord)) return false;
        if (status == OPEN || status == END) return true;
    }
    const std::int64_t period = loveTables().getConfigEnvSet("CrossCoupleFeastCanHoldTime").integer();
    return dataMod().getNowTime() < dateToSec(loveMod().getMarryTime()) + period;
}

LoveFeastMod::Offer LoveFeastMod::getFeastStatus(const Value& level) const {
    using namespace loveCfg::HOLD_FEAT_STATUS;
    const Value feast = firstOf({findById(login.reserved, "FeastCfgId", level), login.feastRecord});
    if (feast.size() == 0) return {HOLD, ""};
    const Value id = feast["FeastId"];
    if (feast["FeastStatus"] == OPEN) return {ENTER, id};
    if (awaitsSettlement(feast)) return {SETTLEMENT, id};
    return {isSameId(feast["FirstRoleGuid"], roleMod().getRid()) ? CANCEL : AGREE, id};
}

void LoveFeastMod::forgetFeasts() {
    login.changes.make([this] {
        login.feastRecord = Value::table();
        login.reserved = Value::table();
    });
}

void LoveFeastMod::updateFeastStatus() {
    if (login.feastRecord.size() > 0) login.feastRecord.set("FeastStatus", END);
}

void LoveFeastMod::updateFeastRecord(const Value& pushed) {
    login.changes.make([this, feast = pushed["FeastRecord"]] { takeFeast(feast); });
}

void LoveFeastMod::takeFeast(const Value& feast) {
    const Value status = feast["FeastStatus"];
    if (status == OPEN) {
        login.feastRecord = feast;
        login.reserved = Value::table();
        loveFeastRoomMod().updateHeatValue(feast["HeatValue"]);
    } else if (status == RESERVE) {
        const bool hasOpened = !getIsCanHoldFeast() && isSameId(feast["FeastId"], login.feastRecord["FeastId"]);
        if (!hasOpened) putRecord(login.reserved, "FeastCfgId", feast);
    } else if (status == loveCfg::FEAT_STATUS::NONE) {
        if (const int at = positionOf(login.reserved, {{"FeastCfgId", feast["FeastCfgId"]}})) login.reserved.remove(at);
    }
}

void LoveFeastMod::askFeastList(std::optional<int> page, const Value& filters, Reply done) {
    clearFeastFlags();
    const auto turn = login.pages.turn(page);
    const auto take = [=, this](const Value& reply) {
        if (reply["IssueFeastList"].size() == 0) login.pages.page = turn.ifEmpty;
        if (page == 1) login.sueFeastList = tableOr(reply["IssueFeastList"]);
        done(reply);
    };
    send(22022,
        {{"page", turn.page}, {"OnlyServiceId", filters["onlyServiceId"]}, {"IsAssociated", filters["IsAssociated"]}},
        take, [=, this](const Value&) { login.pages.page = turn.ifFailed; });
}

std::string LoveFeastMod::getFeastChatMsg(const Value& extras) {
    constexpr int heatText = 29;
    const Value info = extras["FeastHeatValueInfo"];
    if (!info) return {};
    const Value level = loveTables().getTcCrossCoupleFeast(info["FeastCfgId"].integer(1));
    return extraStringGsub(cfgManager().contents("LOVE")["LOVE_FEAST_TXT"][heatText],
        {{"#{firstName}#", CrossChessMod::getStrPlayerName(info["FirstRoleNickName"], info["FirstRoleServerId"])},
            {"#{secondName}#", CrossChessMod::getStrPlayerName(info["SecondRoleNickName"], info["SecondRoleServerId"])},
            {"#{feastName}#", level["FeastName"].text()}, {"#{heatValue}#", info["HeatValue"].integer()}});
}
