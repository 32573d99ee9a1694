// How the allies come about: servers are recruited, players campaign for one of eight countries, and then these stand
// with their kings.
#pragma once
#include "modules/social/allies/AlliesRequests.h"

#include <optional>

enum class WarZone {
    recruiting,
    notOpenYet,
    levelTooLow,
    serverUnfit,    // too weak or too young to join
    waitingForServers,
    recruited,
    campaign,
    withoutCountry,
    inCountry,
};

class AlliesCampaignMod : public AlliesRequests {
public:
    enum Request { speakForCountry = 18704 };
    static constexpr int countries = 8;

    // The entrance
    struct Status {
        WarZone zone;
        std::optional<std::int64_t> daysToWait = {};
    };
    std::optional<Status> judgeWarZoneStatus() const;                        // none while the server has told nothing
    std::string getCanInterTips(std::optional<Status> status = {}) const;    // why the player cannot enter; else empty
    Value getAlliesShowPopupsData() const;    // {lvLimit, startTime, endTime, showFlag: 1 before, 2 during, else 0}

    // The war zone
    void askAlliesMapData(Reply done);
    void askAlliesZoneData(Reply done);
    Value getSortAlliesServers() const;    // in the order in which they joined
    std::string getWarZoneName(const Value& alliesId = {}) const;

    // The campaign
    void askCampaignCountryData(const Value& countryId, Reply done);
    void askChooseCountryData(const Value& countryId, Reply done);
    void askJoinCampaignData(const Value& countryId, const Value& isFree, std::int64_t times, Reply done);
    void askAlliesCampaignRankList(const Value& countryId, Reply done);
    Value getAlliesCampaignData() const { return campaign; }
    void updateAlliesCampaignData(const Value& changes, bool anew = false);
    void clean() { campaign = {}; }

    struct Period {
        std::int64_t start, end;
    };
    static std::optional<Period> periodOf(const Value& record);    // of its `CampaignStartTime` and `CampaignEndDelay`
    std::optional<Period> getCountryCampaignTime() const;          // only while it runs
    Value getCountryCampaignFirstRoleData(const Value& countryId = {}) const;    // that country's ranking, or all
    Value getLeftAlliesCampaignRank() const;                                     // {id, value} of every country
    Value updateSelfShowInfo(const Value& rows) const;           // the rows, with the player as he looks now
    Value getAlliesCampaignCfg(const Value& type = {}) const;    // the row of that type, or all
    Value getCampaignAwardCfg() const;
    std::int64_t getAlliesCampaignFreeTime() const;
    std::optional<std::int64_t> getCampaignLimitWithLv() const;    // how many more the player may buy
    void setAlliesCampaignRoleRed();

    // The countries
    void askAlliesCountrySceneData(const Value& countryId, Reply done);
    Value getCountryCfg(const Value& countryId) const;    // its row, or all; none before the campaign
    std::string getCountryName(const Value& countryId) const;
    Value getMyCountryId() const;    // during the campaign the one that the player has chosen
    std::string getMyCountryName() const;
    Value getAlliesKings(const Value& countryId = {}) const;

private:
    void init() override { clean(); }
    void takeCampaigning(const Value& countryId, std::int64_t times, const Value& reply);
    static void announceViews();

    Value campaign;
};

inline AlliesCampaignMod& alliesCampaignMod() { return module<AlliesCampaignMod>(); }
