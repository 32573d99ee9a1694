// The emperor's travels, as the last reply left them. What an event brings waits here until the screen has shown the
// walk; whichever way that screen goes, it calls `clean`.
#pragma once
#include "modules/Module.h"
#include "modules/family/travel/TravelTables.h"

#include <optional>

class TravelMod : public Module, public TravelTables {
public:
    void initData(const Value& reply);
    void clean();

    Value getCurrentPoint() const { return login.data["CurrentPoint"]; }
    Value getToPointStat(const Value& pointId) const { return login.data["ToPointStat"][pointId]; }
    Value getTrappedEventId() const;
    bool checkVisitNpc(const Value& npcId, bool isBeauty = false) const;    // the player has met this one

    // A cycle of progress has the awards 10, 20 and 30.
    enum AwardStatus { claimable = 1, claimed };
    static constexpr int finalAward = 30;
    Value getTravelProgress() const { return login.data["TravelProgress"]; }
    Value getFinalProgressAward() const { return login.data["MaxProgressAwardCfg"]; }
    Value getTravelAwardStatus(const Value& awardId) const { return login.data["HasGetTravelAward"][awardId]; }
    std::optional<int> getCurTravelAwardProgressNum() const;    // the first that can be claimed

    // Beauties, whose favourability grows until they join the harem
    Value getGivenFavorConcubine(const Value& concubineId) const { return login.data["BeautyData"][concubineId]; }
    std::int64_t getBeautyFavoriteNum(const Value& concubineId) const {
        return getGivenFavorConcubine(concubineId).integer();
    }
    void addNewVisitConcubine(const Value& concubineId);    // met for the first time in the last step
    bool checkConcubineNewVisit(const Value& concubineId) const;
    void cleanNewVisitConcubineList() { login.newBeauties = Value::table(); }

    // The strength {Remaining, MaxRounds, ChargeAt}, which refills with time
    Value getHpData();
    void updateRoleEmperorHp(const Value& strength = {});
    void saveHpData(const Value& strength);    // only during a travel
    void setHpDataCache(const Value& strength) { login.waitingStrength = strength; }
    void saveHpDataCache();
    void setAwardCache(const Value& awards);
    void saveAwardCache();

    // For the requests
    void update(const Value& changes);    // the fields of the travel data that it has
    void applyEvent(const Value& event, const Value& details);
    void applySteps(const Value& reply);                      // several at once
    bool isTravelAuto() const { return login.travelAuto; }    // the screen walks on by itself
    void setTravelAuto(bool flag) { login.travelAuto = flag; }

private:
    void init() override { login = {}; }
    void takeBeauty(const Value& beauty);
    void checkFavourGifts() const;

    struct Login {
        Value data;    // none between two travels
        Value waitingStrength, waitingAwards, newBeauties = Value::table();
        bool travelAuto = false;
    };
    Login login;
};

inline TravelMod& travelMod() { return module<TravelMod>(); }
