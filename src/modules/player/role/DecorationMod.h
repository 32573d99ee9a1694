// The background behind the role and the theme of the main screen, which is called an ambience where it is an item.
#pragma once
#include "modules/Module.h"

class DecorationMod : public Module {
public:
    // A background is paid for with an item, and worn at once.
    struct Payment {
        Value itemType, itemId, itemNum;
    };
    void unlockBackground(const Value& backgroundId, const Payment& payment, Callback<> done = {});
    void changeBackground(const Value& backgroundId, Callback<> done = {});

    void setThemeId(const Value& themeId);
    void changeTheme(const Value& ambienceId, Reply done = {});
    void changeMainUiSkin(const Value& itemType, const Value& itemId, const Value& ambienceId, Callback<> done = {});

    struct Ambience {
        bool canChange = false, isItem = false;
    };
    Ambience getAmbienceChangeStatus(const Value& themeId) const;
    Value getAmbienceCfg(const Value& ambienceId) const;
    Value getAmbienceExchangeId(const Value& ambienceId) const;    // of the item that exchanges into it
    Value getExchangeOf(const Value& itemId) const;                // what that is: {ExchangeItemType, ExchangeItemId}
};

inline DecorationMod& decorationMod() { return module<DecorationMod>(); }
