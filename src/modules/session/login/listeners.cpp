#include "modules/session/login/listeners.h"

#include "modules/activities/crossTalentPower/CrossTalentPowerMod.h"
#include "modules/court/navalBattle/NavalBattleMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossFight/CrossFightMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeMod.h"
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/island/IslandMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorFriendSeatMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/rewards/zvGame/ZvGameMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "modules/social/chat/EmoticonMod.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"

void makeListeners() {
    zvGameMod();                     // tells the server of the membership at every login
    friendlyCountryMod();            // hears of gifts
    alliesMod();                     // wants its country's pushes
    crossSiegeLordMod();             // wants the pushes of its event
    crossTowerMod();                 // the same
    crossPatrolMod();                // the same
    crossCeladonMod();               // the same
    crossFightMod();                 // the same
    islandMod();                     // the same, and those of a temporary group
    crossSeaTradeMod();              // wants the trade sea's pushes
    dragonEmperorMod();              // lights its entrance
    dragonEmperorFriendSeatMod();    // hears that a minister's study at a friend's has begun
    navalBattleMod();                // follows its activity in the syncs
    crossTalentPowerMod();           // reads its marks before a sync replaces the event's record
    emoticonMod();                   // hears of emoticons among the awards
}
