// The pageants of a season: banquets across servers, held by players of a high dan. The more guests come, the more
// stages pay both host and guests.
#pragma once
#include "modules/timed/EventModule.h"

class CrossBanquetMod : public EventModule {
public:
    Value eventId() const override { return login.pageant["ActivityId"]; }    // of the current one

    // The entrance, as the sync tells it. Each gives what is stored, after storing what it is given.
    Value getBanquetInviteCount(const Value& count = {});
    Value getIsBanquetEnter(const Value& flag = {});    // some pageant is going on
    Value getRedStatus(const Value& flag = {});
    bool getBanquetCondition() const;    // the player may enter

    // Finding one
    void joinBanquetList(Reply done = {});    // those that he has attended
    void noJoinBanquetList(int page, Reply done);
    // Without an id it is the current one again. `isEnter` is none when only other seats are looked at.
    void entryBanquetScene(const Value& isEnter, const Value& seatNums, const Value& activityId, Reply done = {});

    // Holding one. The record is the season's `ConstantRole`.
    std::int64_t getbanquetCount(const Value& constantRole = {});    // how many more; without a record as last time
    void createBanquet(const Value& channels, Reply done = {});

    // The current one
    Value getBanquetActivity() const { return login.pageant; }
    Value getBanquetRoleData() const { return login.attendee; }            // empty unless the player is a guest
    Value getHotStageAwardStat() const { return login.claims; }            // his claims, as host or as guest
    std::int64_t getJoinBanquetCount() const { return login.attended; }    // pageants of its type
    Value getNextBanquetPushData() { return login.notices.remove(1); }     // who has come; the oldest, or none
    void saveBanquetPushData(const Value& notice) { login.notices.push(notice); }
    void joinBanquetRequest(const Value& activityId, const Value& seatNum, Reply done = {});
    void getHotProgressScene(Reply done = {});
    void getHotProgressAward(const Value& stageId, Reply done = {});

    // Red dots: a stage waits to be claimed, or a pageant to be held
    static bool getJoinListRedStatus(const Value& attended);
    bool getJoinBanquetRedStatus() const;    // in any that he attended
    bool getBanquetRedStatus() const;        // in any but his own
    bool getBtnRedPointStatus() const;       // in the current one
    bool getCreateBtnRedPointStatus(const Value& constantRole = {});
    bool allRedStatus(const Value& constantRole = {});

private:
    struct Login {
        Value pageant = Value::table(), attendee = Value::table(), claims = Value::table();
        Value host, notices = Value::table(), joined;
        std::int64_t attended = 0, hostable = 0;
        Value inviteCount = 0, isGoing, hasStageAward = false;
    };

    void init() override { login = {}; }
    void forgetEvent() override;
    void takeEntry(const Value& reply, bool isEntering);
    void setBanquetActivity(const Value& pageant);
    void setJoinBanquetCount(const Value& countsByType, const Value& type);
    bool isHost() const;

    Login login;
};

inline CrossBanquetMod& crossBanquetMod() { return module<CrossBanquetMod>(); }
