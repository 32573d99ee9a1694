// The cross-server patrol, in which ministers go on quests, hold mountain spots and climb a tower: its records, its
// stages and its red dots. Each thing that can be done in it has a class of its own in this folder.
#pragma once
#include "modules/timed/EventModule.h"
#include "modules/timed/phases.h"

#include <vector>

class CrossPatrolMod : public EventModule {
public:
    Value eventId() const override { return login.activity["ActivityId"]; }

    // Records. Setting merges field by field, with `reset` into an empty record.
    Value getActivityData() const { return login.activity; }
    PlayTimes questTimes() const { return {login.activity}; }    // they can be sent at every hour
    PlayTimes spotTimes() const { return {login.activity, login.activity["PvpOpenTime"]}; }
    Value getRoleData() const { return login.role; }
    Value getPvpRoleData() const { return login.pvp; }
    Value getShopRoleRecord() const { return login.shop; }
    void setActivityData(const Value& changes, bool reset = false);
    void setRoleData(const Value& changes, bool reset = false);
    void setPvpRoleData(const Value& changes, bool reset = false);
    void setShopRoleRecord(const Value& changes) { login.shop.merge(changes); }
    void syncPatrolData(const Value& block);
    void takeReply(const Value& reply);

    // Stages: of the event, and of the spots, whose hours are their own.
    Phase getCrossPatrolStage() const;
    std::optional<Phase> getCrossPatrolPvpStatus() const;    // none before the event's start
    bool getCrossPatrolPvpTips() const;                      // true while the spots are closed
    bool checkActivityExist() const;
    bool checkActivityInProgress() const;
    bool checkActivityInAward() const;
    bool checkActivityInProgressShowPoster() const;
    std::int64_t getActivityDayNum() const;    // 1 on the first day, 0 without an event

    // The alliance in which the player takes part. Those without one of their own are put into a temporary one.
    Value getCrossPatrolAlliesData() const;    // {CountryId, AlliesId, IsTemp}, empty until the patrol was entered
    bool getCrossPatrolIsTemp() const;
    std::string getCrossPatrolAlliesName() const;
    // Whether a conversation's id, split at "_", is that of the temporary alliance.
    bool getCrossPatrolAddTempMessageFlag(const std::vector<std::string>& parts) const;

    // Red dots. The keys read the flags of the player's record, which has none until a sync or a reply brings them;
    // the main button reads those that came with the event's block.
    bool getCrossPatrolRedPointStatus(std::string_view key) const;
    bool getCrossPatrolBtnRed() const;
    bool setCrossPatrolBtnRed();    // works out the dot of the hub, "Cross_set"
    void setRedFlag(Key flag, bool isRed);
    void setSeasonSecondRedStatus(bool isRed) { setRedFlag("SeasonRed", isRed); }

private:
    // What begins anew with every login and every event.
    struct Login {
        Value activity = Value::table(), role = Value::table(), pvp = Value::table(), shop = Value::table();
    };

    void init() override;
    void forgetEvent() override { login = {}; }
    bool isStartDay() const;
    bool isTowerUnseen() const;

    Login login;
};

inline CrossPatrolMod& crossPatrolMod() { return module<CrossPatrolMod>(); }
