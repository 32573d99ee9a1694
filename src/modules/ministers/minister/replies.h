// Writing into the ministers' records what replies bring.
#pragma once
#include "value/value.h"

// The minister's record. What is written for one whom the player does not have goes nowhere.
Value recordOf(const Value& ministerId);

// A field that the reply lacks stays as it is. Some have another name in the reply.
struct Taken {
    const char *field, *from = field;
};
void take(const Value& minister, const Value& reply, std::initializer_list<Taken> fields);

// Sets the counts of the items that are left, each of which was used.
void takeUsed(const Value& itemsLeft);

void playAcademy(int sound);
