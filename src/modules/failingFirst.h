// For a request whose caller hears of a refusal before the player does.
#pragma once
#include "modules/Module.h"

// What `netProtocol().action` takes in place of the `agreed` and `failed` of `Module::send`.
inline Reply failingFirst(Reply agreed, Reply failed) {
    return [=](const Value& reply) {
        if (reply["Stat"] == 0) return agreed(reply);
        failed(reply);
        Module::toast(reply["Info"].text());
    };
}

inline Reply failingFirst(Reply agreed, Callback<> failed) {
    return failingFirst(std::move(agreed), [failed](const Value&) { failed(); });
}
