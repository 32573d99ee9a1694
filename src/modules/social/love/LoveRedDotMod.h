// The red dots of couples: the server's flags, and what the client has learnt since it sent them.
#pragma once
#include "modules/Module.h"

class LoveRedDotMod : public Module {
public:
    // By the server's flags. Asking for "my_release" only notes whether the player's demand is published.
    bool getLoveLoginRed(const std::string& node);

    bool getCanApplyRedDot() const;
    bool getLoveApplyRedDot() const;
    bool getMyReleaseRedDot() const;    // a demand is finished but not published
    bool getLoveInfoRedDot() const;
    bool getLoveTaskRedDot() const;
    bool getLoveFeastRedDot() const;

    // The invitation to hold a feast comes daily, in a month without one, until it is acknowledged.
    bool getFeastHoldRedDot() const;
    void setFeastHoldRedDot();

private:
    bool hasFeastByLogin() const;
};

inline LoveRedDotMod& loveRedDotMod() { return module<LoveRedDotMod>(); }
