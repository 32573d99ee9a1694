// The saint's clothes. The heads that go with them have the same ids.
#pragma once
#include <cstdint>

bool isSaintCloth(std::int64_t id);
bool isSaintClothShown(std::int64_t id);
