// The practice server's events as those that follow them: each has another id for the client, and nothing was done in it.
#pragma once
#include "practice/Court.h"

#include <string>

struct Entrance;

namespace nextEvents {
enum Names { forServer = -1, forClient = 1 };
void rename(const Value& record, Names names);

void fill(const Value& record);           // as if the player had reached, done and claimed all
void forgetDeeds(const Value& record);    // as if he had done nothing yet
// Only the blocks of events in a login or a sync, else the whole reply.
void change(int action, const Value& reply, void (*change)(const Value& record));

// The practice server's syncs leave out what never changes there.
void addToSync(int action, const Value& reply, const Court& court);

void begin(const Court& court);                                     // for what the server keeps without an id
bool isEvent(const std::string& name, const Entrance* entrance);    // those of the hub have none
}
