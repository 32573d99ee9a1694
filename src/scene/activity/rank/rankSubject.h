// The minister or consort whom a ranking is about, where it is about one.
#pragma once
#include "value/value.h"

bool hasSubject(const Value& ranking);
bool isAboutMinister(const Value& ranking);
std::string subjectName(const Value& ranking);    // "" without one

// Why the player cannot take part, if it is about somebody whom he does not have; else "".
std::string lackOfSubject(const Value& ranking);

std::string specificText(int number);    // of the screen on which the subject is raised
