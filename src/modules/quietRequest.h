#pragma once
#include "net/NetProtocol.h"

// A request that the player did not make, and of whose failure he is not told. However it ends, `ended` runs while its
// owner lives: with the reply if the server agreed, and else with none.
inline void askQuietly(const Life& owner, int action, const Value& fields, const Reply& ended) {
    netProtocol().action(action, fields,
        owner.whileAlive([ended](const Value& reply) { ended(reply["Stat"] == 0 ? reply : Value()); }),
        owner.whileAlive([ended] { ended({}); }));
}
