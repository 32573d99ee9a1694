// How requests and replies look on their way between the client and the game server.
#pragma once
#include "engine/Http.h"
#include "value/value.h"

// Actions that lead to a session have forms of their own.
namespace SESSION {
constexpr int findRole = 100, create = 9999, renewToken = 9998;
}

namespace netModule {
constexpr int unreadable = 11003;    // the code of an answer that is no record

HttpRequest request(int action, const Value& fields, const std::string& jwt);

// The server's verdict (`code`) with what it sent.
Value bodyOf(int action, const HttpAnswer& answer);

// A proxy has answered in the place of a server that it could not reach.
bool isOfProxy(const HttpAnswer& answer, const Value& body);

// The reply record; none when it cannot be read.
Value replyOf(int action, const Value& body);
}
