// The conversations that the player is part of, and how each channel travels.
#pragma once
#include "value/value.h"

namespace chat {
// A country in a league of servers. Events put players who have none into a temporary one.
struct Country {
    Value alliesId = {}, countryId = {}, servers = {};
    Value key() const;    // names its conversation; none unless both ids are known
};

// What is none, the player is not part of.
struct Memberships {
    static Memberships now();

    Country allies = {}, siege = {};
    Country island = {}, patrol = {};    // only while they are temporary
    Value chatServers = {};              // for a country without servers of its own
    Value allianceId = {};
    Value crossId = {}, crossServers = {}, ascendId = {}, ascendServers = {};
    Value crossIds = {};    // of all events whose players share the cross-server channel
    Value wholeArea = {}, subArea = {}, celebration = {};
    Value palaceId = {}, teamId = {}, conquestId = {}, tournamentId = {}, tradeId = {};

    bool hasTemporarySiege() const;
    Country getTempleChannelMessageId() const;    // the temporary country in which the player chats
};

enum Pull { ownServer = 18003, friends = 18024, whispers = 18025, across = 18032, team = 18034, field = 18044 };

struct Address {
    Value channel;    // on the wire: the server knows several of ours as one, and their conversations tell them apart
    Pull pull;
    int sendAction;
    Value conversation = {}, servers = {};
    bool isLabelPush = false;     // the server hands it to the conversation's push group
    bool sharesPlaces = false;    // places in a text are those of the conquest's map
};
Address addressOf(const Value& channel, const Memberships& member);
}
