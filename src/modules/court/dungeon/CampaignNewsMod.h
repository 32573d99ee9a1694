// What the campaign has brought since the player was last told: the medals of the levels that were won, and its story.
#pragma once
#include "modules/Module.h"

class CampaignNewsMod : public Module {
public:
    struct News {
        Value medals, story;    // rows of TcMedalList; lines
    };
    News take();

private:
    void init() override;

    std::int64_t told = 0;    // the point up to which it was
};

inline CampaignNewsMod& campaignNewsMod() { return module<CampaignNewsMod>(); }
