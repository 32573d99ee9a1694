// Where the player spends items against the boss. A use goes the same way in every theme: the check of the items, the
// request, the theme's show, the award panel, and the next use while that is automatic. A theme gives touch and show.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "value/value.h"

struct Edition;

namespace reusable {
class AwardPanels;
class BossBar;
class ItemPanel;

// What the screen lends its play area. All of it goes with the screen, as the play area does.
struct Arena {
    const Edition& edition;
    Group& screen;
    ItemPanel& itemPanel;
    BossBar& bossBar;
    AwardPanels& awardPanels;
    std::function<bool()> isOpenPhase;
};

// With the item and the number that were sent, whatever is chosen by now.
struct Use {
    std::int64_t itemId;
    int times;
    Value reply = {};
};

class PlayArea : public Group {
public:
    void update(const Value& bossState);
    // False if there are too few items. A use that is under way goes on with the chain itself.
    bool startAutomaticUse();

protected:
    explicit PlayArea(Arena lent) : arena(std::move(lent)) {}

    // The boss
    virtual std::int64_t level() const;
    virtual void showLevel(bool /*isChange*/) {}    // else the screen has just opened

    // A use
    virtual void setItemToPos() { use(); }    // starts one without a touch
    virtual void sending(const Use&) {}
    virtual void actOut(const Use& use) = 0;    // and end with `showAwards`
    virtual void failed() {}
    virtual void ended() {}    // after `showAwards`, once its panel lets the next use come

    bool isAutomatic() const;
    bool isUnderWay() const { return usesUnderWay > 0; }
    std::int64_t chosenItem() const;
    bool checkItems() const;    // tells the player if there are too few
    bool use();                 // false if that check fails
    void showAwards(const Use& use);

    const Arena arena;

private:
    void begin(const Use& use);
    void endChain() const;

    std::optional<std::int64_t> levelSeen;
    int usesUnderWay = 0;
};
}
