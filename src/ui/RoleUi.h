// Players as they show themselves: portraits, figures and the rise of a level.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "ui/Figure.h"
#include "value/value.h"

#include <optional>

struct Portrait {
    Value smallHeadId;
    Value headFrameId = {}, headId = {}, lv = {};
    bool notHead = false;                     // the frame alone
    std::optional<float> circleScale = {};    // cut to a circle
};

enum class FigureSize { full = 1, half = 2 };
enum class FigureRole { player = 1, consort = 2, minister = 3 };

class RoleUi {
public:
    GroupPtr roleHead(Portrait portrait);
    GroupPtr roleHead2(Portrait portrait);    // with its frame
    FigurePtr createRoleImg(const Value& clothesId, const Value& colours = {});
    GroupPtr createFeltOrHalfImg(
        FigureSize size, FigureRole role, const Value& id, const Value& costumeId = {}, const Value& sex = {});
    GroupPtr starMinisterHead(bool isMinister, bool isDragon, const Value& id, Callback<> tapped = {});    // or null
    GroupPtr creatDefensiveRoleImg(const Value& headId);
    // Shows only when the level rose.
    void createRoleLvUpBox(std::int64_t oldLevel, Callback<> closed = {});
    Value getHasSpineTitleList() const;    // ids of the titles that are animations
};
inline RoleUi& roleUi() { return module<RoleUi>(); }
