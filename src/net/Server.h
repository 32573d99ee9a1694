// Whatever carries a request to a game server and brings the reply.
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

using Reply = Callback<Value>;

class Server {
public:
    virtual ~Server() = default;

    // Answers once: the reply record, or none when there will be no reply. Loading indicator, silent repetitions and the
    // offer to send again are the connection's own; `fields` already carry what every request carries.
    virtual void request(int action, Value fields, Reply answer) = 0;
};
