// The show of a blessing that the server grants with a reply, and the kinds that the player has seen.
#pragma once
#include "modules/Module.h"

class BlessingMod : public Module {
public:
    void godShow(const Value& reply, const Value& action);
    void addGodShowToList(const Value& buffType);    // for those who play the show themselves

    Value getGodShowData() const;    // {TcGod, triggerTable: the kinds seen}
    Value getGodCfgWithBuffType(const Value& limitBuffType) const;

private:
    // Shows that wait for the end of an animation
    struct Login {
        int afterVisit = 0, afterFight = 0;
    };

    void init() override;
    void showAfterVisit();
    void showAfterFight();

    Login login;
    Listener onVisitOver{[this](Value) { showAfterVisit(); }}, onFightOver{[this](Value) { showAfterFight(); }};
};

inline BlessingMod& blessingMod() { return module<BlessingMod>(); }
