// The cards of a codex in their three tiers, those that the player has in front.
#pragma once
#include "classes/imageGuide/CodexOpening.h"
#include "ui/widgets/ScrollView.h"

#include <map>

class CodexList : public ScrollView {
public:
    using IsUnlocked = std::function<bool(const Value& figureId)>;
    CodexList(const CodexOpening& opening, IsUnlocked isUnlocked, Callback<const Value&> onTap);

    GroupPtr cardOf(const Value& figureId) const;    // null if it is not listed
    void markSelected(const Value& figureId);
    void hideLock(const Value& figureId);

private:
    GroupPtr createImageGuideList(int tier, const Value& figuresById);
    void addCard(Group& grid, int tier, const Value& figureId, Point at);

    struct Card {
        GroupPtr image;
        DisplayPtr lockImage;
    };
    const IsUnlocked isUnlocked;
    const Callback<const Value&> onTap;
    std::map<std::string, Card> imageGuideList;    // by figure id
    GroupPtr selectImageGroup;
};
