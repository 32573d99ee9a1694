// How the player brings up heirs. The server decides; the heir's new record replaces the old one, and what the heir's
// attributes gained adds to the national power. A refusal is a toast, after which nobody is called back.
#pragma once
#include "modules/Module.h"

class PrinceActionMod : public Module {
public:
    void setPinceName(const Value& princeId, const std::string& name, Reply done = {});

    // Kinds: "speedup", "grab", "teach", "recoverEnergy" and "investitive".
    struct Development {
        Value princeId;
        std::string developType = "speedup";
    };
    void developPrince(const Development& development, Reply done = {});
    void grabbingTest(const Value& princeId, Reply done = {});    // which gets the heir
    void unlockSeat(Callback<> done = {});

    // All steps at once: for one heir, for the lessons of all, and for all. Two tell before what it takes.
    void oneKeyCultivate(const Value& princeId, Reply done = {});
    void oneKeyFinishTeach(Reply done = {});
    void allCultivate(Reply done = {});
    void oneKeyNeedItem(const Value& princeId, Reply done = {}) { send(13211, {{"PrinceId", princeId}}, done); }
    void allCultivateNeedItem(Reply done = {}) { send(13212, {}, done); }

    void oneKeyShowGod(std::int64_t count, Callback<> done = {});    // the blessing, so many times
};

inline PrinceActionMod& princeActionMod() { return module<PrinceActionMod>(); }
