// The main screen's way into an edition of the boss activity: as the login told, then the syncs and the hub.
#pragma once
#include "modules/Module.h"
#include "net/OneRequest.h"

struct Edition;

class BossEntrance : public Module {
public:
    bool isShown() const { return login.isShown; }
    bool hasNews() const { return login.hasNews; }
    void open();

protected:
    explicit BossEntrance(const Edition& ofEdition) : edition(ofEdition) {}

private:
    void init() override;
    Value blockOf(const Value& told) const;

    const Edition& edition;
    struct Login {
        bool isShown = false, hasNews = false;
    } login;
    OneRequest opening;
    Listener onVisible{[this](const Value& told) { login.isShown = blockOf(told).size() > 0; }};
    Listener onNews{[this](const Value& told) { login.hasNews = blockOf(told)["ShowRed"].integer() != 0; }};
};

BossEntrance& bossEntrance();
BossEntrance& crossBossEntrance();
