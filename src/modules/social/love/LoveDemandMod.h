// Dating demands: the player's own, which is filled in page by page and stays on the device, and those of others.
#pragma once
#include "modules/Module.h"
#include "modules/social/love/PageCounter.h"
#include "value/lists.h"

class LoveDemandMod : public Module {
public:
    // Choices count from 1. A birthday is {year, month, day, zodaic, star}, the labels are a list of ids.
    enum Page { sex = 1, birthday, onlineHabit, labels, wishedSex, wishedOnlineHabit, title };
    static const char* fieldOf(Page page);

    // A revision holds only what was changed in a published demand, and only until the next login.
    enum class Copy { revision = 1, archived };
    void setLoveLocalData(const Value& value, Page page, Copy copy = Copy::archived);
    Value getAllLoveReleaseLocalPage() const;    // the archived demand
    std::int64_t getLoveLocalPage() const { return getAllLoveReleaseLocalPage()["loveReleasePage"].integer(); }
    Value getRevision() const { return login.revision; }
    void clearnReviseData() { login.revision = Value::table(); }
    void deleteAllLoveLocalData();

    void releaseMyNeed(Copy copy, Reply done);    // publishes the archived demand, or changes the published one
    void deleteMyRelease(Reply done);
    void askMyRelease(Reply done, const Value& otherRid = {});
    bool getMyReleaseStatus() const { return login.isRelease; }
    void setMyReleaseStatus(bool isPublished) { login.isRelease = isPublished; }
    Value getFriendMatchList() const { return login.matchInfo; }    // the demand that was last loaded or published
    Value getMyDemand() const { return login.own; }    // as the server has it; none before it was asked for

    // Browsing, by {limitSex, limitOnlineFrequency, onlyServiceId}. Only a first page that was asked for by its number
    // is kept; without a number it is the next page.
    void askFriendMatch(std::optional<int> page, const Value& filters, Reply done);
    Value getDemandListData() const { return login.demands; }
    Value getFriendIdList() const { return login.friendIds; }
    void updateMatchCondition(const Value& choice);    // {onLine, sex}
    Value getMatchCondition() const { return tableOr(login.condition); }

private:
    struct Login {
        Value revision = Value::table(), matchInfo, own, demands, friendIds, condition;
        bool isRelease = false;
        love::PageCounter matchInfoPage;
    };

    void init() override { login = {}; }

    Login login;
};

inline LoveDemandMod& loveDemandMod() { return module<LoveDemandMod>(); }
