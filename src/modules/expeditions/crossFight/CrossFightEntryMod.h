// The way into the tournament: to its main screen while a run is on, else to the temple of past champions.
#pragma once
#include "modules/expeditions/crossFight/CrossFightSubject.h"
#include "net/OneRequest.h"

class CrossFightEntryMod : public CrossFightSubject {
public:
    using Refused = Reply;    // with the server's reason; without it the reason is a toast

    bool isRunning() const;                                                  // else only the temple is open
    void enterCrossFightScene(Callback<> done = {}, Refused failed = {});    // one entry at a time
    void gotoMainScene(Reply done, Refused failed = {});

    // What the last reply for the main screen has brought: {AwardId, AwardList} each, by `AwardId`. A list replaces it.
    enum Notice { matchAward = 1, upgradeAward, hourFrames, voteTickets };
    Value getMainSceneAwardList(const Value& list = {});

    void getCrossFightTempleMainData(Reply done, Refused failed = {});
    void getCrossFightTempleListData(int page, Reply done);                  // page 0: the next
    bool hasEarlierChampions() const { return !activity()["templeEnd"]; }    // as far as is known
    // Answers with the count of the first award, and with all of them.
    void getCrossFightTempWishData(Callback<Value, Value> done);
    void getCrossFightTempleClothes(const Value& itemId, Callback<> done);

    enum TempleButton { outfit = 1, worship = 4 };
    enum ButtonState { unavailable = 1, open, used };
    ButtonState getCrossFightTempleBtnStatus(int kind) const;
    Value getCrossFightTempleClothesAwardStatus() const;
    static std::string getCrossFightTempTime(std::string date);    // "2026.05.01 "

private:
    void request(int action, const Value& fields, Reply agreed, Refused failed);
    Value takeAwards(const Value& reply);

    OneRequest entering;
};

inline CrossFightEntryMod& crossFightEntryMod() { return module<CrossFightEntryMod>(); }
