// Who plays. A role's id counts on its server only: on another server it may be somebody else's.
#pragma once
#include "runtime/Runtime.h"
#include "value/lists.h"

struct PlayerId {
    Value role, server;

    static PlayerId now() { return {runtime().rid, runtime().serverId}; }    // without a role between two logins
    friend bool operator==(const PlayerId& a, const PlayerId& b) {
        return isSameId(a.role, b.role) && a.server.text() == b.server.text();
    }
};
