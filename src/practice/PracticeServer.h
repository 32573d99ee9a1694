// A game server inside the program, for playing and trying things out without a real one.
#pragma once
#include "engine/registry.h"
#include "net/Server.h"
#include "practice/Court.h"

class PracticeServer : public Server {
public:
    void request(int action, Value fields, Reply answer) override;

    Court court;

private:
    Value replyTo(int action, const Value& fields);
};

inline PracticeServer& practiceServer() { return process<PracticeServer>(); }
