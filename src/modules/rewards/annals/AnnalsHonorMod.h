// What a saint keeps: a medal to wear in chat, clothes in two lines of eight stages, and an antique for each victory.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

// A request's `done` runs before its reply is taken, so that a screen can show the change.
class AnnalsHonorMod : public Module {
public:
    void getSaintHonorData(Reply done);
    bool getSaintHonorRed() const;    // whether clothes or an antique's award wait

    // The medal
    Value getIsAdornSaintMedal() const { return login.isWorn; }
    Value getSaintMedalLv() const { return login.medalLevel; }
    static Value getMedalLevelCfg(const Value& level = {});    // without one all rows
    void setchatShowMedalFlagData(const Value& isWorn, Callback<> done);
    void setchatShowMedalFlag(bool isShown) { kept->showsMedal = isShown; }
    bool getchatShowMedalFlag() const { return kept->showsMedal; }

    // The clothes
    std::int64_t getSaintClothStage() const { return kept->clothesStage; }    // 0 for none
    Value getSaintClothType() const { return kept->clothesLine; }
    bool getSaintSkinRed() const { return kept->isClothesRed; }
    void setSaintSkinRed(bool isRed) { kept->isClothesRed = isRed; }
    void getSaintClothAwardData(Reply done) { send(13515, {}, done); }
    void getSaintModelLevelAward(const Value& stageId, const Value& line, Reply done);

    // Antiques. An id is the position of its row.
    void checkSaintAntiqueAwardData(const Value& antiqueId, Reply done);    // lists them for `getAntiqueIndexId`
    void getSaintAntiqueAward(const Value& stageId, const Value& antiqueId, Reply done);
    void setSaintAntiqueShowList(const Value& antiqueIds, Callback<> done);
    Value getAntiqueAdornList() const { return kept->shownAntiques; }
    Value getAntiqueRedList() const { return kept->antiqueReds; }    // by id
    void setAntiqueRedList(const Value& antiqueId, const Value& flag) { kept->antiqueReds.set(antiqueId.text(), flag); }
    enum class Direction { before = 1, after };
    Value getAntiqueIndexId(const Value& antiqueId, Direction direction) const;
    static bool firstGetAntique(const Value& antiqueId);    // true once on this device

    // Their tables. All but `getCrossAntiqueCfg` give the whole table where they find no row.
    static Value getAntiqueCfg(const Value& antiqueId = {});    // but none for an unknown id
    static Value getAntiqueConditionCfg(const Value& antiqueId = {});
    static Value getAntiqueStageCfg(const Value& antiqueId = {}, const Value& count = {}, const Value& stageId = {});
    static Value getCrossAntiqueCfg(const Value& activityType);
    static Value getHeadFrameStage(const Value& antiqueId, std::int64_t count);    // none between two stages
    static Value pickRightAntique(const Value& records);                           // drops the unknown ones

private:
    struct Login {
        Value isWorn, medalLevel;
    };
    struct Kept {
        std::int64_t clothesStage = 0;
        Value clothesLine;
        Value shownAntiques = Value::table(), antiqueReds = Value::record({}), antiques;
        bool isClothesRed = false, showsMedal = false;
    };

    void init() override;

    Login login;
    KeptForRole<Kept> kept;
};

inline AnnalsHonorMod& annalsHonorMod() { return module<AnnalsHonorMod>(); }
