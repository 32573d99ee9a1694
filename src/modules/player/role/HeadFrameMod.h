// The frames around the role's portrait. Rows are those of TcItemHeadFrame.
#pragma once
#include "modules/Module.h"

#include <optional>

class HeadFrameMod : public Module {
public:
    Value getAppHeadFrame() const;    // the rows that this channel shows
    Value getHeadFrameCfg(const Value& frameId) const;

    bool headFrameUse(const Value& row) const;         // it can be worn, for one of these reasons or by level or power
    bool getMonthFrameList(const Value& row) const;    // its item is held
    bool checkCrossFightHeadFrame(const Value& row) const;
    bool checkSeasonHeadFrame(const Value& row) const;
    bool checkHeadFrame(const Value& frameId) const;    // held, be it expired

    // Vouchers that are exchanged for a frame
    std::optional<std::int64_t> getVoucherFrameList(const Value& row) const;    // how many the player has
    Value getExchangeItemId(const Value& itemId) const;                         // what the voucher is good for
    Value getItemExchangeCfg(const Value& itemType, const Value& itemId) const;
    bool getIfHaveExChangeFrame(const Value& itemId) const;

    void changeHeadFrame(const Value& frameId, Callback<> done = {});
};

inline HeadFrameMod& headFrameMod() { return module<HeadFrameMod>(); }
