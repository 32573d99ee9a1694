/*
 * Stamps requests with the ids of the allies and the country and brings their outcomes together.
 * `ask` builds on `post`: it sorts refusals from agreement and turns a lost request into a
 * `failed` without a reply.
 */
#include "modules/social/allies/AlliesRequests.h"

#include "configs/CfgManager.h"
#include "modules/failingFirst.h"
#include "modules/social/allies/AlliesMod.h"
#include "value/lists.h"

#include <cmath>

void AlliesRequests::post(int action, Value fields, Reply answered, Callback<> lost) {
    const Value alliesId = alliesMod().getAlliesId();
    // Here `lost` runs at once, before `post` returns, so callers must be ready for it by then.
    if (!alliesId) return lost();
    fields = tableOr(fields);
    fields.set("AlliesId", alliesId);
    if (!fields["CountryId"]) fields.set("CountryId", alliesMod().checkIsJoinAlliesCountry());
    netProtocol().action(action, fields, life.whileAlive(answered), life.whileAlive(lost));
}

void AlliesRequests::ask(int action, Value fields, Reply agreed, Reply failed) {
    post(action, fields, failingFirst(std::move(agreed), failed), [=] { failed({}); });
}

Value AlliesRequests::texts(const char* key) { return cfgManager().contents("ALLIES")[key]; }

// The difference from the nearest integer decides: 100 times 1.15 becomes the integer 115, while
// 10 times 1.15 stays 11.5.
Value AlliesRequests::raised(const Value& gain, double factor) {
    constexpr double noise = 1e-6;    // 100 times 1.15 is a little less than 115
    const double product = gain.number() * factor, whole = std::round(product);
    return std::abs(product - whole) < noise ? Value(saturated(whole)) : Value(product);
}

void AlliesRequests::announce(std::initializer_list<const char*> events) {
    for (const char* event : events) eventManager().dispatchEvent(event);
}
