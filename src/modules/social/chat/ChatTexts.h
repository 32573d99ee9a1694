// Texts on their way to the server and to the screen. Whatever a name or a message holds stays text: no value is
// searched for placeholders again.
#pragma once
#include "engine/display/Colour.h"
#include "value/value.h"

#include <vector>

class ChatTexts {
public:
    // Before sending
    static Value longestMessage();                                                     // in letters; none: no limit
    static bool checkMsgValidity(const std::string& text, const Value& limit = {});    // tells the player why not
    static std::string replaceCharFunc(const std::string& text);                       // what may not travel
    static std::string replaceFormatChar(std::string text);                            // on one line

    // The beginning of a stranger's text, on one line and well formed: no more letters than that, and "…" for the rest.
    static std::string excerpt(const Value& text, std::size_t letters);

    // Every "#" begins an emoticon, whose number has two digits, or three if they are wide. The template has a mark
    // "#{expression1-12}#" for each, and no other "#".
    struct Emoticons {
        std::string text;
        std::vector<std::string> numbers;
    };
    static Emoticons convertMsgExp(const std::vector<std::string>& characters, bool isWide = false);

    struct Shown {
        std::string text;
        Value type, data, extras;
    };
    static Shown parsingMsgText(const Value& message);
    static Value gsubText(const Value& message);    // words a notice of the alliance, in place

    // The values for the template of a paid notice: {text, colour id} by name.
    struct PaidNotice {
        Value pushCfg;
        int defaultColorId = Colour::heading, roleColorId = Colour::heading;
        std::string leftAddTxt = {}, rightAddTxt = {};    // around every value
    };
    static Value getPushReplaceCfg(const PaidNotice& notice);
};
