#include "modules/social/love/LoveFeastRoomMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/entries.h"
#include "tools/lists.h"

namespace gift = love::gift;

void LoveFeastRoomMod::askEnterFeast(const Value& feastId, Reply done) {
    login.feastId = feastId;
    send(22023, {{"FeastId", feastId}}, [=, this, redo = login.changes.fromNow()](const Value& reply) {
        updateCongratsCount(reply["TodayCongratsCount"].integer());
        login.room = {joined({reply["FeastGiftRecordList"]}), joined({reply["HistoryFeastCongratsRecordList"]}),
            tableOr(reply["GiveGiftStat"]), tableOr(reply["FeastGiveGiftStat"])};
        updateHeatValue(reply["HeatValue"].integer());
        redo();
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

// A record has all that its guest has given of the kind, so one that comes twice adds nothing.
void LoveFeastRoomMod::takeGift(const Value& pushed) {
    if (!isSameId(pushed["FeastId"], login.feastId)) return;
    login.changes.make([this, record = pushed["GiftRecord"]] {
        const Value id = record[gift::giftId];
        const Value known =
            findRecord(login.room.giftRecords, {{gift::giver, record[gift::giver]}, {gift::giftId, id}});
        const std::int64_t added = record[gift::count].integer() - known[gift::count].integer();
        if (added <= 0) return;
        updateAllGiveGiftStat(id, added);
        updateCelebrateData(record);
    });
}

void LoveFeastRoomMod::takeCongratulation(const Value& pushed) {
    if (!isSameId(pushed["FeastId"], login.feastId)) return;
    login.changes.make([=, this] {
        const auto isThis = [&](const Value& line) { return line.sameContent(pushed); };
        if (filter(login.room.congratulations, isThis).size() == 0) saveFeastCelebrateChatPushData(pushed);
    });
}

void LoveFeastRoomMod::updateCelebrateData(const Value& record) {
    if (!record.isTable()) return;
    updateHeatValue(record[gift::heatValue]);
    const int at =
        positionOf(login.room.giftRecords, {{gift::giver, record[gift::giver]}, {gift::giftId, record[gift::giftId]}});
    if (at > 0) {
        login.room.giftRecords.set(at, record);
        eventManager().dispatchEvent("update_feast_gift_record", {{"index", at}, {"count", record[gift::count]}});
    } else {
        login.room.giftRecords.insert(1, record);
        eventManager().dispatchEvent("add_feast_gift_record", record.copy());
    }
}

void LoveFeastRoomMod::saveFeastCelebrateChatPushData(const Value& record) {
    if (!record.isTable()) return;
    updateHeatValue(record["HeatValue"]);
    login.room.congratulations.push(record);
}

Value LoveFeastRoomMod::getNextFeastCelebrateChatData() { return login.room.congratulations.remove(1); }

void LoveFeastRoomMod::updateHeatValue(const Value& value) {
    if (!value) return;
    login.room.heatValue = value.integer();
    eventManager().dispatchEvent("update_love_feast_heat_dialog");
}

std::int64_t LoveFeastRoomMod::getCongratsCount() const { return loveMod().getCoupleRole()["CongratsCount"].integer(); }

void LoveFeastRoomMod::updateCongratsCount(const Value& count) {
    loveMod().changeCoupleRole({{"CongratsCount", count}});
}
