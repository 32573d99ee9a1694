// The cross-server board event, in which the members of alliances go round a board by dice: its records and its calendar.
// Its other subjects stand beside this file.
#pragma once
#include "modules/timed/DailyEvent.h"

class CrossMonopolyMod : public DailyEvent {
public:
    CrossMonopolyMod();

    // Records
    Value getCrossMonopolyData() const { return activity(); }
    Value getCrossMonopolyRoleDate() const { return role(); }
    Value getLocalData() const { return local(); }
    Value getRedDotData() const { return reds(); }
    static Value getMonopolyData();    // the block of the login record itself
    void updateCrossMonopolyData(const Value& changes) { activity().merge(changes); }
    void updateCrossMonopolyRoleDate(const Value& changes) { role().merge(changes); }
    void updateLocalData(const Value& changes) { local().merge(changes); }
    void updateRedDotData(Key name, const Value& flag) { reds().set(name, flag); }
    void syncCrossMonopolyData(const Value& block);
    // What the player has gained is only noted here; the views hear of it once the boxes that tell it have gone.
    void updatePartialRoleDate(const Value& reply);
    std::int64_t getCrossMonopolyThemeId() const { return activity()["ThemeId"].integer(1); }

    // Where a token stands (`OldGridId`), where it is to go (`NewGridId`), and whether it is on its way (`IsInMove`).
    Value getCrossMonopolyPlayerData(const Value& roleId) const;
    void updateCrossMonopolyPlayerData(const Value& roleId, const Value& changes);
    Value ownToken() const;    // none before the board was loaded
    void updateOwnToken(const Value& changes);

    // Calendar
    Phase getCrossMonopolyBtnStage() const { return phase(); }
    bool checkMonopolyExist() const { return !isIn(over); }
    bool checkMonopolyInDailyOpen() const { return isIn(open); }
    bool checkMonopolyInAward() const { return isIn(awards); }
    bool getMonopolyFirstDay() const;
    bool getMonopolyLastDay() const;
    bool getMonopolyShowPointDay() const { return getMonopolyLastDay() || isIn(awards); }
    bool getMonopolyQualifications() const;

    void enterCrossMonopolyScene(Callback<> entered = {});
    void closeSecondView(const Value& refusal) const override;

    // Red flags. That of the hub changes with a sync only.
    bool getCrossMonopolyRedPoint() const { return bool(reds()["crossSetRed"]); }
    void takeReds(const Value& redDict);    // of ranks, tasks and calls for help
    void initPartialRed(const Value& reply);
    void setCrossMonopolyMainBtnRed();
    void setCrossMonopolyVitRed() { reds().set("Vit", hasVitalityToSpend()); }

    // What the screens remember on this device: until midnight, or for the whole event.
    void setTodayMonopolyLocalData(Key mark, bool on) { marks("Monopoly").setToday(mark, on ? Value(true) : Value()); }
    bool checkTodayMonopolyLocalData(Key mark) const { return !marks("Monopoly").getToday(mark); }    // still to show
    void setActivityMonopolyLocalData(Key mark, Value value = true) { marks("Monopoly").set(mark, value); }
    Value checkActivityMonopolyLocalData(Key mark) const { return marks("Monopoly").get(mark); }

private:
    void init() override;
    void takePartial(const Value& reply) override { updatePartialRoleDate(reply); }
    void noteGains(const Value& score, const Value& coupons);
    void takeBuffProgress(const Value& byBuff);
};

inline CrossMonopolyMod& crossMonopolyMod() { return module<CrossMonopolyMod>(); }
