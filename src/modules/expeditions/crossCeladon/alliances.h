// Who belongs where in the celadon event, and what alliances are called.
#pragma once
#include "value/value.h"

namespace crossCeladon {
struct Allegiance {
    Value countryId, alliesId;    // 0: none
};
Allegiance getAlliesCountryIdAndAlliesId();    // the player's

// Of {NameChangeTimes, CountryId, CountryName, AlliesNo, GetType}: "[Zone 3]Qin" for type 1, "[Zone 3 Qin]" for type 2,
// otherwise the zone alone.
std::string getAlliesName(const Value& alliance);
std::string getCountryName(const Value& countryId);
}
