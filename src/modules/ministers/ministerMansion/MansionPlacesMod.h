// Where the mansion screens show the newest mansion and its owner, for the tutorial that points there.
#pragma once
#include "modules/Module.h"

#include <string>

class MansionPlacesMod : public Module {
public:
    // The owner of the mansion that was built last, and of the one whose houses are shown
    Value getMinisterId1() const;
    Value getMinisterId2() const;
    std::string getMinisterName1() const;
    std::string getMinisterName2() const;
    std::string getMinisterRank() const;    // the name of the first one's rank

    double getMapBuildingX() const;    // that mansion on the map
    double getMapBuildingY() const;
    double getMinisterHouseX() const;    // the second owner's figure among his houses
    double getMinisterHouseY() const;
};

inline MansionPlacesMod& mansionPlacesMod() { return module<MansionPlacesMod>(); }
