// Chance, for what only this player sees. What client and server must draw alike comes from `RandomNum`.
#pragma once
#include <cstdint>
#include <vector>

void seedRandom(unsigned seed);                        // to play the same game again
std::int64_t randomNumber(double low, double high);    // a whole number, both ends included
std::vector<int> getRandomNum(int count);              // 1 to the count in random order
double getNumberInNormalDistribution(double mean, double deviation, double low, double high);    // within both ends
