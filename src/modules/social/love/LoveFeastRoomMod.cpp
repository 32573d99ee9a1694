#include "modules/social/love/LoveFeastRoomMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/entries.h"

namespace gift = love::gift;

void LoveFeastRoomMod::askEnterFeast(const Value& feastId, Reply done) {
    send(22023, {{"FeastId", feastId}}, [=, this](const Value& reply) {
        updateCongratsCount(reply["TodayCongratsCount"].integer());
        login = {joined({reply["FeastGiftRecordList"]}), joined({reply["HistoryFeastCongratsRecordList"]}),
            tableOr(reply["GiveGiftStat"]), tableOr(reply["FeastGiveGiftStat"])};
        updateHeatValue(reply["HeatValue"].integer());
        done(reply);
    });
}

void LoveFeastRoomMod::askCongratsFeast(const Value& feastId, Reply done) {
    send(22024, {{"FeastId", feastId}}, [=, this](const Value& reply) {
        if (reply["TodayCongratsCount"]) updateCongratsCount(reply["TodayCongratsCount"]);
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply);
    });
}

void LoveFeastRoomMod::askGiftFeast(const Value& feastId, const Value& giftId, Reply done) {
    send(22025, {{"FeastId", feastId}, {"GiftId", giftId}}, [=, this](const Value& reply) {
        itemMod().takeLeft(reply["RemainItemList"]);
        updateGiveGiftStat(giftId, 1);
        updateHeatValue(reply["HeatValue"]);
        done(reply);
    });
}

void LoveFeastRoomMod::updateCelebrateData(const Value& record) {
    if (!record.isTable()) return;
    updateHeatValue(record[gift::heatValue]);
    const int at =
        positionOf(login.giftRecords, {{gift::giver, record[gift::giver]}, {gift::giftId, record[gift::giftId]}});
    if (at > 0) {
        login.giftRecords.set(at, record);
        eventManager().dispatchEvent("update_feast_gift_record", {{"index", at}, {"count", record[gift::count]}});
    } else {
        login.giftRecords.insert(1, record);
        eventManager().dispatchEvent("add_feast_gift_record", record.copy());
    }
}

void LoveFeastRoomMod::saveFeastCelebrateChatPushData(const Value& record) {
    if (!record.isTable()) return;
    updateHeatValue(record["HeatValue"]);
    login.congratulations.push(record);
}

Value LoveFeastRoomMod::getNextFeastCelebrateChatData() { return login.congratulations.remove(1); }

void LoveFeastRoomMod::updateHeatValue(const Value& value) {
    if (!value) return;
    login.heatValue = value.integer();
    eventManager().dispatchEvent("update_love_feast_heat_dialog");
}

std::int64_t LoveFeastRoomMod::getCongratsCount() const { return loveMod().getCoupleRole()["CongratsCount"].integer(); }

void LoveFeastRoomMod::updateCongratsCount(const Value& count) {
    loveMod().changeCoupleRole({{"CongratsCount", count}});
}
