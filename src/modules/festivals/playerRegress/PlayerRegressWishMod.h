// What matures for a returning player: a wish, and the rebate of a gift that was bought for gold.
#pragma once
#include "modules/Module.h"

#include <optional>

class PlayerRegressWishMod : public Module {
public:
    enum Status { notBegun, maturing, claimed, ready };

    // The wish. Positions in its pool count from 1.
    Value getPlayerRegressWishPool() const;
    Value getPlayerRegressWishSelectNum() const;
    std::int64_t getPlayerRegressWishEndTimeCfg() const;    // so many seconds before the end the last one can be made
    void initPlayerRegressWishList();
    void addPlayerRegressWishList(int position, const Value& value);
    void deletePlayerRegressWishList(int position);
    bool getPlayerRegressWishCheckFlag(int position) const;    // it was wished for
    // Without a status: it is ready, if its time has come.
    void setPlayerRegressWishStatus(std::optional<Status> status = {});
    bool getPlayerRegressWishRed();
    bool getPlayerRegressWishShowFlag();
    void getPlayerRegressWish(Callback<> done);
    void getPlayerRegressWishAward(Reply done);    // answers with the awards

    // The gold gift
    Value getPlayerRegressPlayerRegressGoldGift() const;
    void setPlayerRegressGoldGiftStatus(std::optional<Status> status = {});
    bool getPlayerRegressGoldGiftRed();
    bool getPlayerRegressTimeoutFlag() const;        // true while a rebate would still mature in time
    int getPlayerRegressReturnGiftShowId() const;    // 1 while there is something to do, else 2
    void getPlayerRegressBuyGoldGift(Callback<> done);
    void getPlayerRegressRebateGold(Callback<> done);
};

inline PlayerRegressWishMod& playerRegressWishMod() { return module<PlayerRegressWishMod>(); }
