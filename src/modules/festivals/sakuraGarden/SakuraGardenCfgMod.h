// The tables of the sakura garden, as far as they concern its present theme and template.
#pragma once
#include "modules/Module.h"

#include <string_view>

class SakuraGardenCfgMod : public Module {
public:
    Value getSakuraGardenThemeId() const;    // none without an event
    Value getSakuraGardenTemplateId() const;

    Value getTcGardenSeed(const Value& themeId) const;
    Value getGardenSeedCfg(const Value& seedId = {}, const Value& themeId = {}) const;    // without a seed: all
    Value getGardenLandCfg(const Value& landId) const;                                    // all, if none has the id
    Value getGardenGrowStageCfg() const;                                                  // the stages' times
    Value getTcGardenGrowStage() const;    // by `StageCfgId`, then by `StageId`
    Value getGardenCfg(const Value& itemId) const;
    Value getSakuraGardenTaskTypeCfg(const Value& taskType, const Value& classId) const;
    // The shop's rows with the fields of their items, and the rows of the items that the player has
    std::pair<Value, Value> getItemGardenCfg() const;

    // The puzzle
    Value getGardenPieceCfg() const;
    Value getPuzzleTheme() const;
    double getGardenProgress() const;    // 0 to 1

    // What the server has sent
    Value getSakuraTbData(std::string_view table) const;
    Value getDailyTaskAwardList(const Value& dayId) const;
    Value getSatgeAwardList(const Value& stageId) const;
    Value getPieceAwardList(const Value& pieceId) const;

private:
    Value rowsOfTemplate(std::string_view table) const;
};

inline SakuraGardenCfgMod& sakuraGardenCfgMod() { return module<SakuraGardenCfgMod>(); }
