// Ads of several sources. Each source has a pool of ads that are ready, or nearly so.
#pragma once
#include "modules/publisher/videoAds/VideoAdsMod.h"

#include <array>
#include <memory>
#include <vector>

class AdPools : public VideoAdsMod {
public:
    AdPools();

    void enterVideoAds(Reply entered) override;
    void showVideoAds() override;
    void checkAdsPool() override;
    bool isSupplied() const override { return hasHadAds; }

    void checkShowAdsProtocol(Callback<> goOn);    // asks for consent to personal ads where the country wants it
    void setOpenBiddingProtocolAgreeStatus(bool isAgreed);

private:
    struct Ad {
        std::size_t source;
        Value ref;
    };
    using AdPtr = std::shared_ptr<const Ad>;
    using Pool = std::vector<AdPtr>;    // newest last

    void init() override;
    void getFirstAds() override { checkAdsPool(); }
    bool hasAds() const override;
    int missing(std::size_t source) const;
    void create(std::size_t source, int count);
    void complete();
    AdPtr takeReady();
    void show(const AdPtr& ad, const std::string& asked);
    void destroy(const AdPtr& ad);

    const bool isBidding;    // as it was from the beginning
    std::array<Pool, 3> pools;
    bool isFilling = false, hasHadAds = false;
    int waiting = 0;    // for so many answers
};
