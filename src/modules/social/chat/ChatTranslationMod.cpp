/*
 * Asks the server to translate chat text and keeps finished translations in the local archive,
 * separately for each role. The two halves are not linked: chatTranslation stores nothing, so
 * whoever gets the reply hands the text to getSaveChatTranslation, which writes when given a
 * translation and reads otherwise.
 */
#include "modules/social/chat/ChatTranslationMod.h"

#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "runtime/Switches.h"
#include "value/lists.h"

namespace {
constexpr int mostKept = 50;

Value codeOf(const Value& language) {
    static constexpr std::pair<const char*, const char*> codes[] = {{"zh-cn", "zh-CN"}, {"id-id", "id"},
        {"ms-my", "ms"}, {"de-de", "de"}, {"fr-fr", "fr"}, {"es-es", "es"}, {"pt-pt", "pt"}, {"hi-in", "hi"},
        {"tr-tr", "tr"}, {"it-it", "it"}, {"pl-pl", "pl"}, {"ar-sa", "ar"}, {"ko-kr", "ko"}, {"ja-jp", "ja"},
        {"vi-vn", "vi"}};
    for (const auto& [ours, theirs] : codes)
        if (language == ours) return theirs;
    return language;
}
}

void ChatTranslationMod::chatTranslation(const Value& text, Reply done, const Value& sourceLanguage) {
    const auto answered = [done](const Value& reply) {
        // A reply with status 0 but no text counts as a failure, so the caller gets none and the
        // player sees `Info`.
        if (reply["Stat"] == 0 && reply["TranslateText"]) return done(reply);
        done({});
        toast(reply["Info"].text());
    };
    netProtocol().action(18004,
        {{"Text", text}, {"Language", codeOf(switches().LANGUAGE)}, {"SrcLang", codeOf(sourceLanguage)}}, answered,
        [done] { done({}); });
}

Value ChatTranslationMod::getSaveChatTranslation(const Value& messageId, const Value& translation) {
    const Value kept = archiveMod().getLocalData().make("chatTranslationData").make(roleMod().getRid().text());
    const std::string& language = switches().LANGUAGE;
    if (!translation) {
        const Value known = findRecord(kept, {{"msgId", messageId}});
        // An entry without a language passes as the current one; an entry in another language
        // reads as none.
        return known["lang"].text(language) == language ? known["value"] : Value();
    }
    putRecord(kept, "msgId", {{"msgId", messageId}, {"value", translation}, {"lang", language}});
    if (kept.length() > mostKept) kept.remove(1);
    archiveMod().save();
    return translation;
}
