// Gift offers that open for a while when the player does something or reaches a level. The client watches for their
// triggers and asks the server to open them; custom offers come from the server alone.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class GivingGiftsMod : public Module {
public:
    GivingGiftsMod();

    void updateFullTbGiftsData(const Value& block);
    void addPushCustomGiftData(const Value& record);
    void rechargeUpdaterGiftData(const Value& record);    // the player's record of an offer has changed

    // Triggers, by GIVING_GIFTS_TB_TASK_ID. An offer opens when each value reaches the threshold at its position.
    void checkDataCondition(int action, const Value& reply);    // every reply, agreed or refused
    void checkPlayerActionCondition(int triggerType, const Value& values = {});
    void detectionPlayerAction(int triggerType, const Value& value);    // adds it up where the kind does
    Value getGiftTriggerValueCountList(int triggerType) const;          // the thresholds of each offer
    // For offers that name a guard, a house or a consort, and then what it must reach. Without a value none is tested.
    void checkNamedThings(int triggerType, const std::function<Value(const Value& id)>& valueOf);
    enum class Family { normal = 1, custom };
    double getTotalCount(Family family, int triggerType, double amount);    // adds to the first record of the kind

    // Offers
    Value getCurShowingGiftsList();    // the newest first
    Value getShowingGiftsCloestEndingTime();
    std::int64_t getLeaveBuyTime(const Value& giftId) const;    // purchases left
    Value getGiftInfo(const Value& giftId) const;               // its configuration
    Value getGiftName(const Value& giftId) const;
    Value getGivingGiftRechargeInfo(const Value& price) const;
    static constexpr const char* productKind = "24";

    // What the screens keep
    void setCurGiftName(const std::string& name = {}) { login.curGiftName = name; }    // of the offer being bought
    const std::string& getCurGiftName() const { return login.curGiftName; }
    void setGivingShowPopups(bool isSilenced) { login.isSilenced = isSilenced; }
    bool getGivingShowPopups() const { return !login.isSilenced; }    // offers may pop up by themselves
    Value getComprehensive(const Value& nationalPower = {});          // stores it if one is given

    // On the server of the store's reviewers nothing is sent.
    bool requestEnterGift(Callback<> done = {});
    void requestUnlockGift(const Value& giftId, Callback<> done = {});

private:
    struct Offers {
        Value configurations = Value::table(), records = Value::table();
    };
    void init() override { login = {}; }
    const Offers& familyOf(const Value& giftId) const;
    void open(const Value& record);
    Value offersToTest(const Value& triggerType) const;
    void testValues(const Value& offer, const Value& values);

    struct Login {
        Value showing = Value::table();     // records under their configuration's fields: open now or later
        Value triggers = Value::table();    // normal configurations under their record's fields
        std::string curGiftName;
        bool isSilenced = false;
    };
    struct Kept {
        Offers normal, custom;
        Value nationalPower = 0;
    };
    Login login;
    KeptForRole<Kept> kept;
    const bool isSwitchedOn;
};

inline GivingGiftsMod& givingGiftsMod() { return module<GivingGiftsMod>(); }
