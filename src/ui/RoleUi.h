// Players as they show themselves: portraits, figures and the rise of a level.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "ui/Figure.h"
#include "value/value.h"

struct Portrait {
    Value smallHeadId;
    Value headFrameId = {}, headId = {}, lv = {};
    bool notHead = false;    // without its frame
    float side = 96;
};

enum class FigureSize { full = 1, half = 2 };
enum class FigureRole { player = 1, consort = 2, minister = 3 };

class RoleUi {
public:
    GroupPtr roleHead(const Portrait& portrait);
    GroupPtr roleHead2(const Portrait& portrait) { return roleHead(portrait); }
    // Without a portrait's id it is the player himself.
    FigurePtr createRoleImg(const Value& clothesId, const Value& colours = {}, const Value& smallHeadId = {});
    // A consort's `sex` 0 is a man.
    GroupPtr createFeltOrHalfImg(
        FigureSize size, FigureRole role, const Value& id = {}, const Value& costumeId = {}, const Value& sex = {});
    GroupPtr starMinisterHead(bool isMinister, bool isDragon, const Value& id, Callback<> tapped = {});    // or null
    GroupPtr createTitleImg(const Value& titleId);    // its name on a plate; empty for an unknown title
    GroupPtr creatDefensiveRoleImg(const Value& headId);
    // Shows only when the level rose. What follows runs when it closes, or at once.
    void createRoleLvUpBox(std::int64_t oldLevel, Callback<> closed = {});
    Value getHasSpineTitleList() const { return Value::table(); }    // ids of the titles that are animations
};
inline RoleUi& roleUi() { return module<RoleUi>(); }
