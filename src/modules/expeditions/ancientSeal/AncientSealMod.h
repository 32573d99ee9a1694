// The ruins of the player's server.
#pragma once
#include "modules/expeditions/ancientSeal/RuinsPlay.h"

// Adds to `RuinsPlay` what the ruins of the player's own server need: the activity record, the
// rankings with their awards, and the notices. The activity is kept for the role and supplies the
// event's id, while the rankings are kept for the event. Callers read stored rankings directly or
// use the overload with a listener, which asks when there is none.
class AncientSealMod : public RuinsPlay {
public:
    static constexpr int paidChestKey = 32;

    AncientSealMod();
    // Follows the stored activity, so replacing that record can change the event this module
    // belongs to.
    Value eventId() const override { return block->activity["ActivityId"]; }

    Value getSetRuinsActivityData(const Value& activity = {});
    Value getRuinsAwardInfo() const { return stores->awardInfo; }
    Value getLimitActiveMainData() const { return stores->goalsByType; }
    bool checkShowRankActivity() { return std::exchange(showsRanks, false); }    // once after each login

    void askAncientSealData(Reply done) override;
    void openPayBox(Reply done) { openChest(15430, paidChestKey, std::move(done)); }
    void fight(Reply done);
    void recoverPower(Reply done, const Value& itemNums, const Value& itemType, const Value& itemId);

    // Fields left empty set no filter of their own here; they go into the request as empty values.
    struct NoticeQuery {
        Value affairTypeList = {}, historyType = {}, limit = {}, affairTime = {}, isNotice = {}, isRoll = {};
        bool notLoading = false;    // in the background: what comes is kept as the history
        Reply listener = {};
    };
    void getNoticeRecord(const NoticeQuery& query);
    // Gives the layout of the reports; `compact` selects the lower of two row heights by name,
    // `compactRow` instead of `fullRow`.
    static ReportRows judgeIfNewInfo(const Value& reports, bool markNew, bool compact = false);

    // Rankings and their awards. Type 3 fetches both rankings.
    void getTheListOfSiteIndiana(int rankType, Reply done, const Value& rankNums = {}, bool notLoading = false);
    Value getRoleRankInfo(int rankType) const { return rankings->byType[rankType]; }
    void getRoleRankInfo(int rankType, Reply done);    // asks only for one that has not come yet
    void getRuinRewardCfg(bool setRed, Reply done) override;
    void getAncientActiveReward(int ranking, Reply done) override;

private:
    void init() override;
    // Keeps the inside score alone; the second number, which a robot fight also reports, is
    // dropped. Losses arrive as negative numbers.
    void noteScore(std::int64_t inside, std::int64_t) override { stores->lastAction.set("GetScore", inside); }
    Value rankAwardStatus(int ranking, const Value& record) const override;
    void tellGoalRed(bool canClaim) override;
    // Leaves out the flag of the goals, which has a red dot event of its own.
    bool hasRankAward() const { return getRuinsRed()[personal] || getRuinsRed()[alliance]; }

    struct Block {
        Value activity;
    };
    struct Rankings {
        Value byType = Value::table();
    };
    KeptForRole<Block> block;
    KeptForEvent<Rankings> rankings{*this};
    // `init` sets this again, and the first check after that clears it.
    bool showsRanks = true;
};

inline AncientSealMod& ancientSealMod() { return module<AncientSealMod>(); }
