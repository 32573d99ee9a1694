// What lists show of players, their servers and their countries.
#pragma once
#include "value/value.h"

std::string getServerName(const Value& serverId, const Value& nickName = {});    // with a name: whose, and from where
std::string getZoneLabel(const Value& serverId);    // the first word of its name; empty for an unknown server

// A country has its own name once it was changed; none for a country nobody knows.
Value getAlliesCountryName(const Value& nameChangeTimes, const Value& countryId, const Value& countryName);

// The same rows. What the player's own shows is as it is now, not as it was when the list was made.
Value unityUpdateRoleLocalShow(const Value& rows);
