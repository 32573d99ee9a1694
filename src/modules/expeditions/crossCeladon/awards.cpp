/*
 * Fits the shared achievements, pass and rank classes to this event. Each constructor hands its
 * base the event's module and a set of table names, record fields and action numbers; the classes
 * add no behaviour of their own.
 */
#include "modules/expeditions/crossCeladon/awards.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"

CeladonAchievementMod::CeladonAchievementMod()
    : EventAchievements(
          crossCeladonMod(), {.table = "TbCrossCeladonAchievementCfg",
                                 .own = personalClass(CLASS_TASK_TYPE_CFG::CROSS_CELADON_PERSONAL_CLASSID),
                                 .allied = alliesClass(CLASS_TASK_TYPE_CFG::CROSS_CELADON_ALLIES_CLASSID),
                                 .further = {},
                                 .progressAction = 20552,
                                 .claimAction = 20553,
                                 .claimAllAction = 20564,
                                 .forgetsWhatIsNotSent = true}) {}

// The unlock ids 17 and 18 are also those for which delivery.cpp registers the purchase of the
// pass, so both places have to change together.
CeladonPassMod::CeladonPassMod()
    : EventPass(crossCeladonMod(), {.table = "TbCrossCeladonActiveCfg",
                                       .value = "Score",
                                       .unlocks = {.upToLevel = 17, .everyRow = 18},
                                       .claimAction = 20550,
                                       .claimAllAction = 20551}) {}

// The event named in redChanged is also dispatched by syncCrossCeladonData, so the two spellings
// have to stay the same.
CeladonRankMod::CeladonRankMod()
    : EventRanks(crossCeladonMod(), {.redChanged = "update_cross_celadon_rank_redPoint",
                                        .listAction = 20554,
                                        .awardAction = 20555,
                                        .finalAwardAction = 20556,
                                        .score = "Score",
                                        .alliance = {}}) {}
