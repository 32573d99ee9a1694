// The feast that the player has entered, as a host or as a guest: congratulations, gifts, and the heat that they raise.
#pragma once
#include "modules/Module.h"
#include "modules/NewerChanges.h"

class LoveFeastRoomMod : public Module {
public:
    void askEnterFeast(const Value& feastId, Reply done);
    void askCongratsFeast(const Value& feastId, Reply done);
    void askGiftFeast(const Value& feastId, const Value& giftId, Reply done);

    // Pushes about the feast that was entered last; those about others are left out.
    void takeGift(const Value& pushed);              // {FeastId, GiftRecord}
    void takeCongratulation(const Value& pushed);    // {FeastId, NickName, HeatValue}

    Value getCelebrateData() const { return login.room.giftRecords; }    // each a `love::gift`, the newest first
    void updateCelebrateData(const Value& record);

    // Congratulations wait to be shown one after another.
    void saveFeastCelebrateChatPushData(const Value& record);
    Value getNextFeastCelebrateChatData();

    std::int64_t getHeatValue() const { return login.room.heatValue; }
    void updateHeatValue(const Value& value);    // none changes nothing

    // Gifts of one kind: those of the player, and those of all guests
    std::int64_t getGiveGiftStat(const Value& giftId) const { return login.room.ownGifts[giftId.text()].integer(); }
    void updateGiveGiftStat(const Value& giftId, std::int64_t added) { login.room.ownGifts.add(giftId.text(), added); }
    std::int64_t getAllGiveGiftStat(const Value& giftId) const { return login.room.allGifts[giftId.text()].integer(); }
    void updateAllGiveGiftStat(const Value& giftId, std::int64_t added) {
        login.room.allGifts.add(giftId.text(), added);
    }

    std::int64_t getCongratsCount() const;    // of today
    void updateCongratsCount(const Value& count);

private:
    struct Room {
        Value giftRecords = Value::table(), congratulations = Value::table();
        Value ownGifts = Value::table(), allGifts = Value::table();
        std::int64_t heatValue = 0;
    };
    struct Login {
        Room room;
        Value feastId;
        NewerChanges changes;
    };

    void init() override { login = {}; }

    Login login;
};

inline LoveFeastRoomMod& loveFeastRoomMod() { return module<LoveFeastRoomMod>(); }
