// The group purchase across servers: everybody's purchases of a gift fill a bar of stages, whose awards those may claim
// who have bought it. A free award comes on top each day.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/timed/EventModule.h"

#include <optional>
#include <vector>

class GroupPurchaseMod : public EventModule {
public:
    static constexpr const char* productKind = "16";
    Value eventId() const override { return login.activity["ActivityId"]; }

    void updateGroupShopActivityCfg(const Value& block);    // an empty one: there is none
    Value getActivityCfg() const { return login.activity; }
    Value getGroupThemeId() const;
    std::pair<Value, Value> getGroupActivityDailyTime() const {
        return {login.activity["StartTime"], login.activity["EndTime"]};
    }
    Value getCashGroupRechargeInfo(const Value& amount = {}) const;    // the row, or else all rows of such gifts

    bool getGroupActivityIsEntry() const;    // until its awards end
    bool getGroupShopIsEnd() const;          // nothing is sold any more
    bool getGroupShopIsOpen() const;         // within today's hours, also while only awards are left
    bool getGroupShopIsOpen2() const;        // within today's hours, while it sells, and to this player

    // Gifts. Their order is that of the last list: what is sold out since keeps its place.
    void handleGiftInfoList(const Value& giftInfoDict);
    Value getGiftInfoList(const Value& giftId = {}) const;    // the gift, or else all of them
    void getSortingGiftInfoList() const;                      // sorts the list itself
    std::optional<int> getGiftPositionId(const Value& giftId) const;
    void updateRoleGiftInfo(const Value& giftId, const Value& fields);
    void updateTaskRoleGiftInfo(const Value& fieldsByGift);
    void takeCounts(const Value& giftId, const Value& purchase);    // {Count, BuyCount, TodayBuyCount}
    bool isRoleBuyGift(const Value& giftId) const { return gift(giftId)["BuyCount"].integer() > 0; }
    static std::optional<std::int64_t> getLeft(const Value& gift);    // as of now; none: it has no limit

    // Stages: rows that begin with the count they need. Claims and statuses go by their place in that order.
    enum class Stages { rows = 1, keys };
    Value getGiftCumulateCfg(const Value& giftId, const Value& key = {}, Stages otherwise = Stages::keys) const;
    enum class Status { ahead, claimable, claimed };
    std::vector<Status> setGiftProgressStatus(const Value& giftId) const;     // works them out, and stores nothing
    const std::vector<Status>& getGiftProgressStatus(const Value& giftId);    // and keeps them
    enum class Direction { back = 1, forward };
    // The next stage in that direction, unless it is the outermost one
    Value getProgressIndexId(const Value& giftId, const Value& key, Direction direction) const;
    double getGiftProcessValue(const Value& giftId, double count) const;    // 0 to 1, each stage an equal step

    // Red dots
    const Value& getGroupShopRed() const { return kept->red; }
    void setGroupShopRed(const Value& flag) { kept->red = flag; }
    bool getDailyAwardFlag() const { return kept->hasDailyAward; }
    void setDailyAwardFlag(bool isWaiting) { kept->hasDailyAward = isWaiting; }
    bool getProcessRed() const;
    void setGroupShopBtnRed() { setGroupShopRed(getDailyAwardFlag() || getProcessRed()); }

    void enterGroupShopPack(Reply done = {});
    void getGiftProcessAward(const Value& giftId, int index, Reply done = {});
    void getGiftDailyAward(Reply done = {});
    void useGoldGetGift(const Value& giftId, Reply done = {});

private:
    void init() override;
    void forgetEvent() override;
    Value gift(const Value& giftId) const { return findRecord(login.gifts, {{"GiftId", giftId}}); }
    bool isOpenUntil(const char* end) const;

    struct Login {
        Value activity = Value::table(), gifts = Value::table();
        std::vector<Status> statuses;
    };
    struct Kept {
        Value red;
        bool hasDailyAward = false;
    };
    Login login;
    KeptForRole<Kept> kept;
};

inline GroupPurchaseMod& groupPurchaseMod() { return module<GroupPurchaseMod>(); }
