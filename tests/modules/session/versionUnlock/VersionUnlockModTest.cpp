/*
 * Checks that a feature id, given as a number or a string, counts as unlocked unless the
 * versionUnlock table holds false for it, even when unlisted.
 */
#include "modules/session/versionUnlock/VersionUnlockMod.h"

#include "ClientTest.h"

using VersionUnlockModTest = ClientTest;

TEST_F(VersionUnlockModTest, AFeatureIsOnUnlessTheTableTurnsItOff) {
    cfgManager()["versionUnlock"].merge({{"900005", false}, {"900006", true}});
    EXPECT_FALSE(versionUnlockMod().getVersionUnlockState(900005));
    EXPECT_FALSE(versionUnlockMod().getVersionUnlockState("900005"));
    EXPECT_TRUE(versionUnlockMod().getVersionUnlockState(900006));
    EXPECT_TRUE(versionUnlockMod().getVersionUnlockState(900007));
}
