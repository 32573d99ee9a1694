// The dyeing of the emperor's clothes: the colourings that the player has saved, and the skins that show them.
#pragma once
#include "modules/Module.h"
#include "modules/family/clothes/ClothesColours.h"

class ClothesMod : public Module, public ClothesColours {
public:
    bool isUnlockNewClothesScene() const;
    bool isShowNewViewGuide() const;
    void setInTestViewFlag(bool flag) { isInTest = flag; }    // the screen counts as unlocked

    // What is saved are lists of colour items.
    Value getAllColorItemIdList() const { return saved; }    // {RoleGuid, HeadId, DefaultColor}
    Value getAllColorItemIdList(const Value& outfitId) const;
    Value getSelfColorItemIdListByHeadId(const Value& outfitId) const { return getAllColorItemIdList(outfitId); }
    Value getCurrentColorItemIdList() const;    // of the outfit that is worn
    void updateAllColorItemIdList(const Value& outfitId, const Value& colourItemIds);
    Value getSelfClotheConditionList(const Value& outfitId) const;
    static Value getClothColorByRid(const Value& colors, const Value& rid) { return rid ? colors[rid] : Value(); }

    // The skins of the figure
    struct Skins {
        Value names, colouring;
    };
    Skins getSpineSkinNameList(const Value& outfitId, const Value& changes = {}, bool asSaved = false) const;
    static Value getSpineSkinNameListByConditionList(const Value& conditions);
    struct SkinChange {
        Value takeOff = Value::table(), putOn = Value::table();
    };
    static SkinChange getNeedDealSkinNameListData(const Value& previous, const Value& next);

    void requestExchangeColorPlace(const Value& colours, Reply done);    // buys them
    void requestSaveClothColor(const Value& outfitId, const Value& colourItemIds, Reply done);

private:
    void init() override;

    Value saved;
    bool isInTest = false;
};

inline ClothesMod& clothesMod() { return module<ClothesMod>(); }
