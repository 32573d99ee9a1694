#include "modules/player/item/validity.h"

#include "modules/session/data/DataMod.h"
#include "tools/time.h"

bool isForGood(const Value& item) {
    // The past times that stand for "never" in items without a limit
    const Value time = item["ExpireTime"];
    return item["IsTimeLimit"].integer() == 0 && (time == "2010-01-01 00:00:00" || time == "2010-01-10 09:00:00");
}

bool isAhead(const Value& expireTime) { return dateToSec(expireTime) > dataMod().getNowTime(); }

bool hasExpired(const Value& item) {
    return item["IsTimeLimit"].integer() != 0 && dateToSec(item["ExpireTime"]) < dataMod().getNowTime();
}
