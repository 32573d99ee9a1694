// The pictures that a skeletal animation needs, and whether they are here.
#pragma once
#include "engine/registry.h"

#include <map>
#include <string>
#include <vector>

class SpineMod {
public:
    const std::vector<std::string>& getImgListWithAtlas(const std::string& atlas);
    bool checkLazyImgFullWithAtlas(const std::string& atlas);

private:
    std::map<std::string, std::vector<std::string>> images;    // by atlas
};

inline SpineMod& spineMod() { return module<SpineMod>(); }
