// Building, entering, visiting and arranging a palace. What the replies bring goes to `lovePalaceMod`.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/social/love/PalaceLayout.h"

class LovePalaceRequestMod : public Module {
public:
    enum Request { buildPalace = 22041, renamePalace = 22050 };

    void requestCreateSinglePalace(Reply done = {});
    // `refused` gets the reason, in place of a toast.
    void requestEnterOwnPalace(Reply done = {}, Callback<Value> refused = {});
    void requestVisitPalace(const Value& palaceId, Reply done = {});
    void requestPalaceOut(const Value& palaceId, Reply done = {});
    Value getPalaceOwnerIntimacy() const { return kept->intimacy; }
    Value getSingleItemCount() const { return kept->singleItemCount; }

    // A palace to look at, which leaves the one that is shown as it is
    void requestRolePalaceSpace(const Value& palaceId, Reply done = {}, Callback<> failed = {});
    love::PalaceShot getShot() const { return love::PalaceShot(kept->snapshot); }

    // The edit mode
    void requestEditPalace(Reply done = {});
    void requestRefreshEditTime(Reply done = {}) { send(22047, {}, done); }
    void requestSavePalaceEditData(const Value& edits, Reply done = {});
    void requestEditPalaceOff(Reply done = {});

    void requestChangePalaceName(const std::string& name, Reply done = {});
    void requestPalacePermission(Reply done = {});
    void requestChangePalacePermission(const Value& visitType, Reply done = {});
    void requestChangePalaceCharacter(const Value& characterId, Reply done = {});
    void requestPalaceLvUpShow(const Value& level, Reply done = {});    // the player has seen it rise to this

    // Visitors
    void requestRefreshPalaceVisitTime(const Value& elementId, Reply done = {}) {
        send(22049, {{"ElementId", elementId}, {"notLoading", true}}, done);
    }
    void requestExpelPalaceVisitor(const Value& elementId, Reply done = {}) {
        send(22053, {{"ElementId", elementId}}, done);
    }
    void requestPalaceVisitRecord(const Value& visitTime = {}, int pageSize = 20, Reply done = {});
    void requestVisitorType(Reply done = {}) { send(22060, {}, done); }
    void requestSearchGroupVisitor(const Value& type, Reply done = {}) { send(22061, {{"TargetType", type}}, done); }
    void requestSearchVisitor(const Value& id, Reply done = {}) { send(22062, {{"ServiceId", id}}, done); }

private:
    struct Kept {
        Value intimacy, singleItemCount, snapshot;
    };

    void arrive(const Value& reply);

    KeptForRole<Kept> kept;
};

inline LovePalaceRequestMod& lovePalaceRequestMod() { return module<LovePalaceRequestMod>(); }
