// A game server inside the program, for playing and trying things out without a real one. The JSON files of the practice
// folder hold what it knows: its place in the server list, and a reply for each action, which several files may share.
#pragma once
#include "engine/registry.h"
#include "net/Server.h"

class PracticeServer : public Server {
public:
    PracticeServer();

    Value info() const { return known["Server"]; }
    void request(int action, Value fields, Reply answer) override;

private:
    Value replyTo(int action, const Value& fields) const;
    void createRole(const Value& fields) const;

    Value known = Value::table();
};

inline PracticeServer& practiceServer() { return process<PracticeServer>(); }
