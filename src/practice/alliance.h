// What the practice server's alliances and their war know of each other.
#pragma once
#include "practice/Court.h"

namespace practiceAlliance {
inline constexpr int leader = 4;                               // the highest post
Value membersOf(const Court& court, const Value& alliance);    // but for the player

// {Id, Name, AuthLv}: the player's alliance and his post in it. With the time at which an event ended, those that he had
// then, as its prizes go by them.
Value membership(const Court& court, const Value& end = {});

// The days of the war until its siege go by, at most so many. Tells how many have.
int passDays(const Court& court, int days);

// The player's soldiers. Once they are at sea, the next battle comes in a minute. Then, or if he leaves the alliance, they
// come home, and he receives them with the next news of it.
void sailOut(const Court& court);
void comeHome(const Court& court);
Value receiveSoldiers(const Court& court);    // how many; none if nobody has come
// By letter, before the next battle has rewards of its own, or the player leaves those who have fought with him.
void sendUnclaimedRewards(const Court& court);
void leaveWar(const Court& court);    // with all that is his; the points that he has won stay with his alliance
}
