// The server writes people as lists. These are the places in them.
#pragma once
#include "value/value.h"

namespace love {
// A secret friend, a candidate for marriage, or the other side of an application.
namespace person {
enum Place {
    id = 1,    // of the whisper conversation, or of the application
    roleId,
    server,
    nickName,
    smallHead,
    applyStatus = 8,
    weddingTime,
    candidateOrder = 8,
    candidateStatus,
    candidateWeddingTime,
    chatTime = 11,    // the client adds these two to a secret friend
    unread
};
}

// One of the two in `CoupleInfo`.
namespace spouse {
enum Place { nickName = 1, server, smallHead, onlineTime = 5 };
}

// What a guest has given at a feast.
namespace gift {
enum Place { giver = 1, server, nickName, giftId = 7, count, heatValue = 10 };
}

Value partnerAmong(const Value& roleIds);    // the first who is not the player
}
