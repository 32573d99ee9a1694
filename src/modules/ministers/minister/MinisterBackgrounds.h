// The pictures before which ministers are shown. Some are free, some are bought, and some belong to a dragon emperor.
#pragma once
#include "value/value.h"

#include <utility>

class MinisterBackgrounds {
public:
    Value getMinisterBackgroundCfg(Key field, const Value& value) const;    // the first such row
    Value getMinisterDefaultBgId() const;
    Value getMinisterBgId(const Value& ministerId) const;
    void setMinisterBgId(const Value& ministerId, const Value& backgroundId) const;
    Value getDragonEmperorBgId(const Value& ministerId) const;

    // Those that the minister may have, ids and rows. The last entry, 9999, is none of the table.
    std::pair<Value, Value> getMinisterBgList(const Value& ministerId) const;
    bool getMinisterBackgroundUnlockStatus(const Value& backgroundId) const;
    Value getAllCanUseBgIdList() const;
    Value getCommonMinisterBackgroundList() const;    // without those of the dragon emperors
    Value getServerMinisterBgSwitch() const;          // none: this server knows no backgrounds
};
