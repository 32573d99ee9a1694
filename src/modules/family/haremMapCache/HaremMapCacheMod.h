// The map of the harem as it was last seen: the player's own, or on a visit another player's.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/family/haremMapCache/HaremMapTables.h"

class HaremMapCacheMod : public Module, public HaremMapTables {
public:
    void initData(const Value& reply, bool isVisit);
    bool checkIsVisitor() const { return kept->isVisit; }
    Value getPartialProfile() const { return kept->partialProfile; }

    // Palaces {PalaceId, PalaceLv, PalaceState, ConcubineId: of its first chamber, ...}
    Value getPalacesList() const { return kept->palaces; }
    Value getHaremBuildingInfo(const Value& palaceId) const {
        return findRecord(kept->palaces, {{"PalaceId", palaceId}});
    }
    Value getHaremBuildingInfoWithConcubineId(const Value& concubineId) const;
    struct Construction {
        Value palace;
        std::int64_t secondsLeft;    // below 0 once it waits to be finished
    };
    std::optional<Construction> getRecentBuildingInfo() const;    // the player's own that ends first

    // Chambers {PalaceId, ChamberId, ConcubineId: 0 while it is empty}
    Value getChambers() const { return kept->chambers; }
    Value getPartialPalacesData(const Value& palaceId) const {
        return filtered(kept->chambers, {{"PalaceId", palaceId}});
    }
    Value getPartialPalacesData(const Value& palaceId, const Value& chamberId) const;    // empty if there is none
    Value getHaremPartialInfoWithConcubineId(const Value& concubineId) const;
    Value getPalaceConcubineId(const Value& palaceId) const;    // its first chamber that is lived in

    // The palaces' costumes
    Value getCurrentPalaceCostume(const Value& palaceId) const;
    bool checkPalaceHaveCostume(const Value& palaceId, const Value& costumeId) const;
    int getHaremBuildingTotalSkin() const;                           // beyond each one's own look
    Value getCfgPalaceCostume(const Value& costumeId = {}) const;    // all profiles, if none has the id
    Value getPalaceCostumeBuffAdd(const Value& costumeId, Key bonus) const;

    // The court as a whole: prosperity, the main building, the drafting of maids
    Value getChooseData() const { return kept->court; }
    std::int64_t getProsperity() const { return kept->court["Prosperity"].integer(); }
    int getProsperityLv() const;
    Value getLastChangeTime() const { return kept->court["LastChangeTime"]; }
    Value getCurrentDinnerDress() const;
    bool checkHaveMainBuildingDress(const Value& dressId) const {
        return containsId(kept->court["DinnerDressList"], dressId);
    }
    Value getOthersCurrentDinnerDress() const { return kept->rememberedDress; }    // of the map that was shown last
    void rememberDinnerDress();
    bool checkDinnerOpen() const;

    // What the screens note
    Value getClickStatus(Key name) const { return login.clicks[name]; }
    void setClickStatus(Key name, const Value& status) { login.clicks.set(name, status); }
    Value getClickTenEvenStatus() const { return login.tenEvenClick; }
    void setClickTenEvenStatus(const Value& status) { login.tenEvenClick = status; }
    bool getTenPatchStatus(int kind) const { return kind == 1 ? login.dispatchesTen : dispatchesOtherTen; }
    void updateTenDispatchStatus(int kind, bool flag) { (kind == 1 ? login.dispatchesTen : dispatchesOtherTen) = flag; }

private:
    void init() override { login = {}; }

    struct Kept {
        Value palaces = Value::table(), chambers = Value::table(), court = Value::table(), costumes = Value::table();
        Value partialProfile = Value::table(), rememberedDress;
        bool isVisit = false;
    };
    struct Login {
        Value clicks = Value::table(), tenEvenClick;
        bool dispatchesTen = false;
    };
    KeptForRole<Kept> kept;
    Login login;
    bool dispatchesOtherTen = false;
};

inline HaremMapCacheMod& haremMapCacheMod() { return module<HaremMapCacheMod>(); }
