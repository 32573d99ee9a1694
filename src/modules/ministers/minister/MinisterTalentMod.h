// The talents of ministers in a group, which their strengthen level unlocks.
#pragma once
#include "modules/Module.h"
#include "modules/ministers/minister/StarMinisters.h"
#include "ui/widgets/FilledText.h"

#include <optional>

class MinisterTalentMod : public Module, public StarMinisters {
public:
    // {TalentType, UnlockLv}, the lowest level first. Types of 0 and below stand for the group itself.
    Value getMinisterTalentList(const Value& ministerId) const;
    bool checkMinisterTalentAlreadyActivated(const Value& ministerId, const Value& talentType) const;
    Value getMinisterTalentWithStrengthenLv(const Value& ministerId, const Value& strengthenLv) const;    // its type
    Value getMinisterRecentTalent(const Value& ministerId, const Value& strengthenLv) const;    // the next to come

    // What is told of a talent
    struct Description {
        Value Icon, Name, DescTitle;
        std::string Desc;
        std::vector<std::string> Tips;
        Value ActivityTitle;
        // While a higher level brings more: that level, and what it brings
        std::optional<TemplateText> Strength = {}, AddPercent = {};
    };
    std::optional<Description> getMinisterTalentCfg(const Value& ministerId, const Value& talentType) const;
};

inline MinisterTalentMod& ministerTalentMod() { return module<MinisterTalentMod>(); }
