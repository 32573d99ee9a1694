// Part of the address of a file that changes now and then.
#pragma once
#include <string>

// Another one every five minutes, so that no cache on the way holds an old file for longer.
std::string timeSlot();
