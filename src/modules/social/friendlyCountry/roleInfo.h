// What anybody may know of a role travels as a list. These are its places.
#pragma once

namespace friendlyCountry::roleInfo {
enum Place {
    level = 1,
    sex,
    vipLevel,
    nickName,
    head,
    title,
    acceptsApplications,
    onlineTime,
    smallHead,
    headFrame,
    lastSeasonDan,
    server
};
}
