// Messages in the player's own language. The server translates, and the device keeps the last translations.
#pragma once
#include "modules/Module.h"

class ChatTranslationMod : public Module {
public:
    // `done` gets the reply with its `TranslateText`, or none.
    void chatTranslation(const Value& text, Reply done, const Value& sourceLanguage = {});
    // The kept translation of a message, or none. One that is given is kept.
    Value getSaveChatTranslation(const Value& messageId, const Value& translation = {});
};

inline ChatTranslationMod& chatTranslationMod() { return module<ChatTranslationMod>(); }
