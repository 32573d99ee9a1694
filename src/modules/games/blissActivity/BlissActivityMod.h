// The draw in which secret scrolls turn over the cells of a board, round after round. The server decides every turn.
#pragma once
#include "engine/display/geometry.h"
#include "modules/KeptForRole.h"
#include "modules/timed/EventModule.h"

#include <optional>

class BlissActivityMod : public EventModule {
public:
    static constexpr int scrollId = 18, columns = 5;
    Value eventId() const override { return getActivityTimeCfg()["ActivityId"]; }

    // The event's block. The rules keep the last one that was not empty.
    void updateActivityCfg(const Value& block);
    void updateActivityCfg(Key key, const Value& value);
    Value getActivityCfg() const { return current; }
    Value getActivityCfg(Key key) const { return fieldOf(current, key); }
    Value getRuleActivityCfg() const { return ofRules; }
    Value getRuleActivityCfg(Key key) const { return fieldOf(ofRules, key); }
    Value getActivityTimeCfg() const { return getActivityCfg("ActivityData"); }
    Value getRuleActivityTimeCfg() const { return getRuleActivityCfg("ActivityData"); }
    Value getBlissActivityDataKey(Key key) const;    // "" for what it lacks
    Value getActivityID() const { return getBlissActivityDataKey("ActivityId"); }
    Value getTemplateId() const { return getBlissActivityDataKey("TemplateId"); }
    Value getBlissPosterShowAward() const { return tableOr(getActivityTimeCfg()["ShowAward"]); }
    Value getPropAcquireList() const { return tableOr(getActivityTimeCfg()["BuySecretScrollType"]); }
    std::int64_t getBlissActivityStatus() const { return getActivityTimeCfg()["ActivityStatus"].integer(2); }
    std::string getBlissThemeId() const;    // the path of its picture
    std::string getBlissActivityTimeStr() const;
    Value getBlissActivityItem(int itemType) const;    // the skins of this kind that the best awards hold

    // Times, each with both of its ends
    enum TimeState { playing = 1, awarding, over, noEvent };
    std::optional<TimeState> getBlissActivityTimeState() const;    // none before the start
    bool getIsBlissActivityTime() const;
    bool getIsBlissAwardActivityTime() const;    // from the start on
    // Outside those times the player is told so instead.
    void getReqAvtivityEnd(const Callback<>& action) const;
    void getReqAvtivityAwardEnd(const Callback<>& action) const;

    // Tables
    static Value getFragmentLordTbData(const char* name);
    static Value getTbBlissRoundCfg() { return getFragmentLordTbData("TbBlissRoundCfg"); }
    static Value getTbBlissDebrisTaskCfg() { return getFragmentLordTbData("TbBlissDebrisTaskCfg"); }
    static Value getTbBlissAchieveCfg() { return getFragmentLordTbData("TbBlissAchieveCfg"); }
    static Value getTcBlissBuff();
    static Value getTcBlissAwardLv();
    static Value getCurrentBuffId(const Value& buffId);    // its row
    static std::string getBuffIdUrl(const Value& buffId);
    static std::int64_t getBlissGoldBuySecretScroll();
    static std::int64_t getBlissMaxBout();
    static Value getActivityUseProp();

    // What the entry told
    Value getActivityEntranceData() const { return kept->entrance; }
    Value getActivityEntranceData(Key key) const { return fieldOf(kept->entrance, key); }
    void setActivityEntranceData(const Value& whole);
    void setActivityEntranceData(Key key, const Value& value) { kept->entrance.set(key, value); }
    std::int64_t getSecretScrollNum() const { return kept->entrance["SecretScrollNum"].integer(); }
    std::int64_t getNeedSecretScroll() const { return kept->entrance["NeedSecretScroll"].integer(); }
    std::int64_t getLeftGoldBuyTimes() const { return kept->entrance["LeftGoldBuyTimes"].integer(); }
    std::int64_t getCurDay() const { return kept->entrance["CurDay"].integer(); }
    void updateBlissResource(const Value& change);
    void resetLeftGoldBuyTimes();    // moves on to the next day

    // The board
    std::int64_t getCurrentRound() const { return board()["RoundId"].integer(1); }
    Value getCurrentJewellery() const { return tableOr(board()["BestAward"]); }
    std::string getCurrentAwardName() const;
    Value getAlreadyAfterAward(Key position) const { return fieldOf(board()["GetBestAwardHistory"], position); }
    Value getCurrentDrawSituation() const { return tableOr(board()["Chart"]); }    // a record is a turned cell
    Value getCurrentIndexAward(int cell = 1) const { return fieldOf(board()["Chart"], cell); }
    std::pair<Value, Value> getCurrentRoundAwardNum() const;    // the other awards of level 2, and of level 1
    bool getIsShowBuffAward() const;

    // Rounds. Beyond the table they run through its end again and again. Without a round it is the present one.
    using Round = std::optional<std::int64_t>;
    enum RoundState { past = 1, present, toCome };
    std::int64_t getCurrentProcessedRoundID(Round round = {}) const;
    Value getCurrentRoundAward(std::int64_t round = 1) const;    // from which the best award is chosen
    std::int64_t getRoundIsJewellery(Round round = {}) const { return rowOf(round)["IsSuperRound"].integer(); }
    RoundState getRoundState(std::int64_t round) const;
    std::pair<std::int64_t, std::int64_t> getPlayEffectRoundId() const;    // the first and the last of seven

    // The price of a turn
    Value getRoundCostSecretScroll(Round round = {}) const { return tableOr(rowOf(round)["CostSecretScroll"]); }
    struct Price {
        std::int64_t scrolls;
        int until;    // turns until it changes
    };
    Price getCurrentRoundNextConsumption() const;
    bool getConfigNumIsAlick() const;    // the prices of this round differ
    // Whether no more can be opened: the next one costs more scrolls than are left.
    bool getIsNoOpenGrid() const { return getSecretScrollNum() < getCurrentRoundNextConsumption().scrolls; }

    // Debris fill one task after another; the last one repeats.
    std::int64_t getCurrentFragmentAmount() const { return board()["DebrisTaskCount"].integer(1); }
    static std::int64_t getSomeOrOtherFragmentAmount(std::int64_t taskId = 1);
    std::int64_t getNextFragmentAmount() const { return getSomeOrOtherFragmentAmount(finishedTasks() + 1); }
    Value getCurrentProgressAward() const;
    std::int64_t getAwardLvAddTaskCount(const Value& awardLevel) const;

    // The last turn
    Value getCurrentOverturnData() const { return login.turn; }
    Value getCurrentOverturnData(Key key) const { return fieldOf(login.turn, key); }
    void upCurrentOverturnData(const Value& whole) { login.turn = tableOr(whole); }
    void upCurrentOverturnData(Key key, const Value& value) { login.turn.set(key, value); }
    std::int64_t getCurrentAwardLv() const { return login.turn["AwardLv"].integer(1); }
    Value getCurrentOverturnBoardAward() const { return tableOr(login.turn["AwardList"]); }
    bool getCurrentAwardRoundEnd() const { return login.turn["RoundEnd"] == Value(true); }
    std::int64_t getCurrentGridBuffId() const { return login.turn["BuffId"].integer(); }
    std::int64_t getDrawAddProgress() const { return login.turn["AddSecretDebris"].integer(); }
    Value getProgressFullAward() const { return tableOr(login.turn["SecretDebrisAwardList"]); }
    Value getCurrentBuffIDOneTable() const;    // {x, y, cell from 1, awards, level} for each cell that its buff opened

    // Red dots
    bool getBlissAchieveRed() const { return bool(current["RedData"]["AchieveRed"]); }
    bool getSecretScrollRed() const { return bool(current["RedData"]["SecretScrollRed"]); }
    void setBlissAchieveRed(bool isRed) { setRed("AchieveRed", isRed); }
    void setSecretScrollRed(bool isRed) { setRed("SecretScrollRed", isRed); }
    bool getEntranceRed() const { return getBlissAchieveRed() || getSecretScrollRed(); }

    // Requests
    void reqBlissEnterTBActivity(Callback<> done = {});    // with the tables first
    void reqBlissEnterActivity(Callback<> done = {});
    void reqBlissSelectRoundAward(int awardIndex, Callback<> done = {});
    void reqGoldBuyDenseVolume(Point button, Reply done = {});
    // A turn whose buff opens further cells is shown in two steps: first the debris of the turned cell alone, then
    // the rest. The second step counts once, and the next turn makes up for it if nobody has taken it.
    void reqUnlockGrid(int cellIndex, Reply done = {});
    void setAddDebrisTaskCount();
    struct Standing {
        std::int64_t bout = 0, count = 0;
    };
    std::int64_t getBuff1CurrentNum() const { return login.boutOfTurn; }
    Value getIsExistSaveAward() const { return login.heldAward; }    // the award itself
    Standing getIsExistSaveDebrisTaskInfo() const { return login.heldStanding; }

    // Ways out
    bool getCurrentIsLastDay() const;    // and scrolls are left for a turn
    void closeActivityIsLastDay(const Callback<>& action) const;
    enum Way { giftShop = 2, cashGifts };
    void gotoActivity(const Value& way);

    // What screens keep here
    bool getBlissPosterShowFlag() const { return login.showsPoster; }
    void setBlissPosterShowFlag(bool flag) { login.showsPoster = flag; }
    bool getBlissIsLottery() const { return login.isDrawing; }
    void setBlissIsLottery(bool flag) { login.isDrawing = flag; }
    bool getBlissIsShowLotteryBtn() const { return login.showsDrawButton; }
    void setBlissIsShowLotteryBtn(bool flag) { login.showsDrawButton = flag; }
    bool getBlissAutoChooseFlag(Key key) const { return bool(kept->ticks[key]); }
    void setBlissAutoChooseFlag(Key key, bool flag) { kept->ticks.set(key, flag); }

private:
    void init() override;
    void forgetEvent() override;
    static Value fieldOf(const Value& record, Key key) { return record[key] ? record[key] : Value::table(); }
    Value board() const { return kept->entrance["BlissRoleData"]; }
    void setBoard(const Value& roleData);
    void setRed(Key name, bool isRed);
    Value rowAt(std::int64_t round) const;
    Value rowOf(Round round) const;
    std::int64_t finishedTasks() const { return board()["DebrisTaskBout"].integer(1); }
    void takeTurn(const Value& reply);
    void holdBackDebris(const Value& reply);

    struct Login {
        Value turn = Value::table(), heldAward = Value::table();
        std::int64_t boutOfTurn = 1;
        Standing heldStanding;
        bool isStandingDue = false;
        bool showsPoster = true, isDrawing = false, showsDrawButton = false;
    };
    struct Kept {
        Value entrance = Value::table(), ticks = Value::table();
    };
    Value current = Value::table(), ofRules = Value::table();
    Login login;
    KeptForRole<Kept> kept;
};

inline BlissActivityMod& blissActivityMod() { return module<BlissActivityMod>(); }
