// The conquest, in which the countries of several servers fight for the tiles of a map and for its royal city: its
// records, its stages and its red dots. Each thing that can be done in it has a class of its own in this folder.
#pragma once
#include "modules/timed/EventModule.h"
#include "modules/timed/KeptForEvent.h"
#include "modules/timed/phases.h"

class CrossSiegeLordMod : public EventModule {
public:
    Value eventId() const override { return login.activity["ActivityId"]; }
    Value itemsId() const override { return login.activity["FieldId"]; }

    // Records. Setting merges field by field, with `reset` into an empty record. Some fields of the first two tell the
    // screens and the season when they are set.
    Value getActivityData() const { return login.activity; }
    PlayTimes playTimes() const { return {login.activity, login.activity["OpenTime"]}; }
    Value getRoleData() const { return login.role; }
    Value getCfgData() const { return login.cfg; }
    Value getFightData() const { return login.fight; }
    void setActivityData(const Value& changes, bool reset = false);
    void setRoleData(const Value& changes, bool reset = false);
    void setCfgData(const Value& changes, bool reset = false);
    void setFightData(const Value& changes, bool reset = false);
    void setCrossSiegeLordFlag(Key name, Value value) { login.flags.set(name, std::move(value)); }
    Value getCrossSiegeLordFlag(Key name) const { return login.flags[name]; }
    void syncSiegeLordData(const Value& block);
    void takeReply(const Value& reply);
    Value getRedBoxList(const Value& list = {});    // those shared in the chat; stores the list if one is given

    // Stages. Before the sign-up the event is there, but in none of them.
    static constexpr int noStage = 0;
    struct Stage : Phase {
        bool isBeforeHours = false;    // of a closed day
    };
    Stage getCrossSiegeLordStage() const;
    PlayTimes royalTimes() const;    // of the royal city
    DailyPhase getCrossSiegeLordRoyalTime() const { return dailyPhase(royalTimes().hours, Edges::both); }
    bool checkActivityExist() const;
    bool checkActivityInApply() const;
    bool checkActivityInProgress() const;
    bool checkActivityInAward() const;
    bool isShowJoinList() const;
    // Only tells whether it shows.
    bool updateMainBtnShowHide(std::string_view button) const { return button == "List" && isShowJoinList(); }

    // Why nothing can be done on the map now, or "". The second tells it in a toast, and is true if it has.
    enum class Truce { wholeDay, afterHours };
    std::string truceReason(Truce heeded = Truce::wholeDay) const;
    // True: it is one, and the player was told.
    bool crossSiegeLordTrucePeriodTips(Truce heeded = Truce::wholeDay) const;

    // Names, of records {AlliesType, CountryId, CountryName, NameChangeTimes, AlliesNo}
    static std::string getAlliesName(const Value& alliance);
    static std::string getAlliesCountryName(const Value& alliance);
    std::optional<std::string> getBaseCampPointName(const Value& x, const Value& y) const;

    // Red dots
    bool getSiegeRedPointStatus(std::string_view key) const;
    bool setCrossSiegeSetBtnRed();    // works out the dot of the hub, "Cross_set"
    bool getCrossSiegeLordMainRed() const;
    bool getLordRankRed() const;
    bool getPlentyCoinRed() const { return bool(login.activity["PlentyCoin"]); }
    void setSeasonSecondRedStatus(bool isRed) { setCrossSiegeLordFlag("_secondSeasonRed", isRed); }

private:
    // What begins anew with every login and every event.
    struct Login {
        Value activity = Value::table(), role = Value::table(), cfg = Value::table(), fight = Value::table(),
              flags = Value::table();
    };

    void init() override;
    void forgetEvent() override;
    void noteRedList(const Value& reds);
    void tellOfRoleField(const Value& name, const Value& value);
    bool canClaimRank(const char* rank, const char* ranges, const char* claimed) const;
    bool isRoyalRed() const;

    Login login;
    KeptForEvent<Value> redBoxes{*this};
};

inline CrossSiegeLordMod& crossSiegeLordMod() { return module<CrossSiegeLordMod>(); }
