// What differs between the ruins of the player's own server and those across servers.
#pragma once

struct RuinsEdition {
    struct Actions {
        int roleInfo, dispatch, square, search, chest, robotFight, move, exchange, battles, goals, claimStep;
    } actions;

    const char *mapTable, *scopeTimes;    // the latter is a value of ConfigEnvSet
    const char* allianceSquares;          // block of a reply
    const char *ministerField, *goalField;
    const char* roleInfoEvent;

    bool namesTargets;    // requests tell the square and the robot, which the other server knows by itself
    bool asksQuietly;     // for the fights on the squares, without the loading indicator
    int chestKey;         // the item that an ordinary chest may take; 0: none
    void (*offerExchange)();
};
