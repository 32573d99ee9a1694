/*
 * Opens the text box again after each refusal, with the refused name typed in, until the name's
 * length passes.
 */
#include "scene/page/naming.h"

#include "modules/session/login/LoginMod.h"

void page::pickName(Named what, Typing typing, Callback<std::string> chosen) {
    pickText(typing, [=](const std::string& name) {
        if (loginMod().judgeNameLength(name, int(what))) return chosen(name);
        Typing again = typing;
        again.typed = name;
        pickName(what, again, chosen);
    });
}
