/*
 * Keeps the sign-in record and collects the gift of the day. init takes the record from the login
 * data, and the request merges the new day into it before the awards are saved and shown, so
 * `done` already finds the new SignDay.
 */
#include "modules/festivals/activitySign/ActivitySignMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "ui/GameUi.h"
#include "value/lists.h"

void ActivitySignMod::init() { record = tableOr(dataMod().getRoleData("TbSevenDaySign")); }

Value ActivitySignMod::getSevenDaySignAwardList(const Value& day) const {
    return tableOr(findRecord(dataMod().getTcData("TcSevenDaySign"), {{"Id", day}})["Award"]);
}

void ActivitySignMod::getSevenDaySignAwards(Callback<> done, Callback<> shown) {
    send(14201, {}, [=, this](const Value& reply) {
        record.merge(picked(reply, {"SignDay", "LastSignTime"}));
        itemMod().saveAwardList(reply["Award"]);
        gameUi().showNewGettAwardEffect({.itemList = reply["Award"], .listFinish = shown});
        done();
    });
}
