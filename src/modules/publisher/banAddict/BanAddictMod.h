// The play-time rules that some publishers set for young players: who counts as one, how long they may play, and who may
// write in the chat.
#pragma once
#include "modules/Module.h"

#include <array>
#include <optional>

class BanAddictMod : public Module {
public:
    using Seconds = std::optional<std::int64_t>;    // none: nobody has told yet

    // 1 adult, 0 and -1 minors, -2 unknown, none for an account that does not say. False before the first answer, and as
    // the answer of a check that failed: then nothing that needs to know may go on.
    void getIsAdult(Callback<Value> answer, bool isBackground = false);
    Value getAdultFlag() const { return adultFlag; }
    void setAdultFlag(const Value& flag) { adultFlag = flag; }
    bool getChatAuthFlag() const { return mayChat; }

    // Play time, where the server's service rules it. It is asked once a minute at most, unless forced.
    void syncAntiAddictionServer(Callback<> done = {}, bool isForced = false);
    void updateSDKTime();                           // the publisher's count may allow less
    void setTotalPlayTime(const Value& seconds);    // as the server's answers tell it
    void setLeftPlayTime(const Value& seconds);     // ends the session once nothing is left
    Seconds getTotalPlayTime() const { return total; }
    Seconds getLeftPlayTime() const { return left; }
    Seconds getOnlineTime() const;
    void saveAddictionTime(const Value& played, const Value& remaining) { login.published = {played, remaining}; }
    std::array<Value, 2> getAddictionTime() const { return login.published; }    // played and left, says the publisher
    void banAddictForceLogout();

    void banAddictLimitNotify(bool isForced = false);    // shows the publisher's notice, if it is new

    // What the screens need to know
    Value getBanAntiSceneSwitch() const;    // 1: the service rules the play time, 0: it comes with the sync
    bool checkRetail() const;
    bool checkCNOfficial() const;
    std::array<const char*, 2> getBanPlayTimePeriod() const { return {"08:00:00", "22:00:00"}; }
    std::optional<int> getLoginOutType() const;    // why play must end: 1 the day's limit, 2 the time of day
    bool getBanAddictType() const;                 // whether there are rules for this player
    bool openBanAddictOrNot() const;               // whether the play time is shown

private:
    void init() override;
    void logout() override { leftForPublisher.reset(); }

    void showPlayTime();
    void askPublisher(Callback<Value> answer);
    Value flagOfStatus(const Value& status) const;
    Value flagOfAccount() const;
    bool mayChatWith(const Value& code) const;
    void takeIdentity(const Value& flag);
    void askService(Callback<> done);
    void takeAnswer(const Value& reply, const Callback<>& done);

    struct Login {
        std::optional<std::int64_t> lastQuery;    // device clock
        bool isStopped = false;                   // the service is asked no more
        Value ruleFamily;                         // of the last notice
        std::array<Value, 2> published;
    };
    Login login;
    Value adultFlag = false;
    bool mayChat = false;
    Seconds total, left;
    Seconds leftForPublisher;    // by the publisher's own count
    Listener onLogin{[this](Value) { showPlayTime(); }};
};

inline BanAddictMod& banAddictMod() { return module<BanAddictMod>(); }
