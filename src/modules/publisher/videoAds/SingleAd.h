// The older way: the publisher chooses the ad and keeps one ready.
#pragma once
#include "modules/publisher/videoAds/VideoAdsMod.h"

class SingleAd : public VideoAdsMod {
public:
    void enterVideoAds(Reply entered) override { requestEntry({}, entered); }
    void showVideoAds() override;

private:
    void getFirstAds() override;
};
