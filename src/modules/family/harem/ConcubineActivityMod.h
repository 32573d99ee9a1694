// Recruiting consorts with items, and strengthening them. The talent showdown may hold the minister who goes with a
// consort; the server then asks back, and going on sends the same request with `ParagonCheck` 2.
#pragma once
#include "modules/Module.h"

class ConcubineActivityMod : public Module {
public:
    void enterStrengthenConcubine(Reply done = {});    // `done` only if there are activities
    void useItemGetConcubine(const Value& concubineId, Reply done = {}, int paragonCheck = 1);
    void getNewConcubine(const Value& concubineId, Reply done = {}, int paragonCheck = 1);
    // The replacement is paid in the place of the usual item. `done` gets the reply and the consort's id.
    void strengthenConcubine(const Value& concubineId, Callback<Value, Value> done = {},
        const Value& replaceItemType = {}, const Value& replaceItemId = {}, int paragonCheck = 1);
    std::int64_t geConcubineStrenthenLimit(const Value& concubineId) const;

private:
    void recruit(int action, const Value& concubineId, const Reply& done, int paragonCheck);
    void sendChecked(int action, const Value& fields, std::function<void()> goOn, Reply agreed);
};

inline ConcubineActivityMod& concubineActivityMod() { return module<ConcubineActivityMod>(); }
