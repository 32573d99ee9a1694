// What the player does with consorts. The server decides; what its reply brings is written into their records, and the
// reply is handed on with what changed. A refusal is a toast, after which nobody is called back.
#pragma once
#include "engine/HeldBack.h"
#include "modules/Module.h"

class HaremActionMod : public Module {
public:
    void askHaremData(Reply done = {});
    void concubineSkillLvUp(const Value& concubineId, const Value& skillId, Reply done = {});
    void concubineChangeSex(const Value& concubineId, Callback<Value, Value> done = {});    // the reply and the id
    void unlockIntimateLv(const Value& concubineId, const Value& unlockLv, Callback<> done = {});
    void unlockOwlClothes(const Value& concubineId, const Value& itemId, Callback<> done = {});

    // Gifts. `monthlyPrivilege` is 1 for one that the monthly pass allows.
    void largessConcubine(
        const Value& concubineId, const Value& itemId, std::int64_t count, Reply done = {}, int monthlyPrivilege = 0);

    // Favours: to a chosen consort for gold, to one drawn by lot or to all for energy
    void bestowFavorOnConcubine(const Value& concubineId, const Value& times, Reply done = {});
    enum RandomType { one = 1, all = 2 };
    void randomBestowFavorOnConcubine(Reply done = {}, int randomType = one);
    void useVigorMercury(Reply done = {}, const Value& count = {});    // pills restore energy
    static std::int64_t getGoldNumCherishedConcubine(const Value& concubineId);
    static std::int64_t getPowerNumCherishedConcubine(const Value& concubineId);
    void flipCardShowGod(std::int64_t blessings);    // shown once the consorts have left the screen

    // Titles. Without the experience the player is led to the vassals, and `vassalsKnown` runs on the way. The event
    // "harem_concubine_upgradeTitle" carries `buffUpdateFunc`, a `HeldBack` with the new buffs for the screen that shows
    // the promotion.
    void upgradeConcubineTitle(const Value& concubineId, Callback<> done = {}, Callback<> vassalsKnown = {});

private:
    void init() override;
    void showBlessings();
    void offerVassals(const Callback<>& vassalsKnown);
    HeldBack holdBuffs(const Value& buffs);

    Life session;
    std::int64_t blessingsDue = 0;
    Listener onMovedOut{[this](Value) { showBlessings(); }};
};

inline HaremActionMod& haremActionMod() { return module<HaremActionMod>(); }
