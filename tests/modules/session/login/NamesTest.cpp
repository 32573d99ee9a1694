/*
 * Sends names through judgeNameLength(), which accepts them or refuses with a toast, and through
 * clippedName(), which shortens them. The limits are set per language in the table below.
 */
#include "ClientTest.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"

namespace {
using NamesTest = ClientTest;
}

TEST_F(NamesTest, HaveTheLengthThatTheirLanguageAllows) {
    setTable("ConfigEnvSet", R"({"MaxNicknameLengthDict": {"en": 12, "zh-cn": 6}, "PrinceNameLengthDict": {"en": 3}})");
    const std::string tooLong = "The name is too long.";
    struct Case {
        const char *language, *name;
        Value kind;
        std::string toast;
    };
    // For en a Chinese sign counts as two: six make 12 and fit, seven make 14 and do not. For
    // zh-cn six of them just fill the limit of 6, and the seven letters of "Sixteen" exceed it.
    // Invisible signs are blanks when alone but do no harm between letters.
    for (const auto& [language, name, kind, toast] :
        {Case{"en", "", 1, "Please write something."}, Case{"en", "   ", 1, "Blanks alone will not do."},
            Case{"en", "\u200B\u3000\u2060", 1, "Blanks alone will not do."}, Case{"en", "A\u200DB", 1, ""},
            Case{"en", "Twelve signs", 1, ""}, Case{"en", "Thirteen sign", 1, tooLong},
            Case{"en", "皇上万岁万岁", 1, ""}, Case{"en", "皇上万岁万岁万", 1, tooLong},
            Case{"zh-cn", "皇上万岁万岁", 1, ""}, Case{"zh-cn", "Sixteen", 1, tooLong},
            Case{"zh-cn", "Anne", 3, tooLong}, Case{"en", "Ann", "PrinceNameLengthDict", ""}}) {
        switches().LANGUAGE = language;
        const std::size_t before = toasts().size();
        EXPECT_EQ(loginMod().judgeNameLength(name, kind), toast.empty()) << name;
        const auto all = toasts();
        EXPECT_EQ(all.size() > before ? all.back() : "", toast) << name;
        const std::string clipped = loginMod().clippedName(name, kind);
        EXPECT_EQ(clipped == name, toast != tooLong) << name;
        // A clipped name has to pass the check that the full one failed.
        if (toast == tooLong) EXPECT_TRUE(loginMod().judgeNameLength(clipped, kind)) << clipped;
    }
}
