/*
 * Checks and cleans typed text, and composes the texts that chat lines show. parsingMsgText
 * chooses by the type in Ext, gsubText rewrites the notices of alliance operations, and
 * getPushReplaceCfg collects the values for a paid notice. The wording comes from configuration,
 * whose placeholders are filled here. Nothing is kept between calls, but gsubText changes the
 * message it is given.
 */
#include "modules/social/chat/ChatTexts.h"

#include "configs/CfgManager.h"
#include "engine/display/lineBreaks.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/prince/PrinceMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/social/dinner/DinnerMod.h"
#include "runtime/Switches.h"
#include "tools/firstOf.h"
#include "tools/random.h"
#include "tools/text.h"

#include <algorithm>
#include <array>

namespace {
// The heir's sex selects both the list of praises and the sentence around them. The praise is
// drawn at each call, so the same message may read differently when it is parsed again.
std::string marriageShare(const Value& heir) {
    const Value words = cfgManager().contents("PRINCE")["MARRY_SHARE_TEXT"];
    const std::int64_t sex = heir["Sexual"].integer(1);
    const Value praises = words["RANDOM_DESC"][sex];
    // The length is tested first, since an empty list would ask for a number between 1 and 0.
    const Value praise = praises.length() > 0 ? praises[randomNumber(1, praises.length())] : Value();
    return extraStringGsub(words["DESC"][sex], {{"#1", praise.text()}, {"#2", princeMod().getPrinceTitle(heir)}});
}

Value operationTemplate(const Value& extras) {
    static constexpr std::array operations{"AllianceLvUp", "BanishMember", "BecomeLeader", "BossRunAway",
        "CreateAlliance", "ExitAlliance", "JoinAlliance", "KillBoss", "ModifyMsg", "ModifyName", "OpenMystery",
        "SetElite", "SetFastApply", "SetMember", "SetSideLeader"};    // as their texts follow the sender's name
    const Value operation = extras["OperationType"];
    const auto found = std::ranges::find(operations, operation.text());
    if (found == operations.end()) return {};
    // Entry 1 is the sender's name that gsubText uses, so the texts begin at 2: AllianceLvUp at
    // position 0 reads entry 2, and SetSideLeader at 14 reads entry 16. Changing the order of the
    // names would give operations each other's texts.
    const Value words = cfgManager().contents("CHAT")["ALLIANCE_CHAT"][found - operations.begin() + 2];
    // For these two operations the entry is a list of variants. WayType is used as the index
    // itself, while RandomApply counts from 0, so 0 reads variant 1.
    if (operation == "OpenMystery") return words[extras["WayType"].integer()];
    if (operation == "SetFastApply") return words[extras["RandomApply"].integer() + 1];
    return words;
}
}

Value ChatTexts::longestMessage() {
    const Value byLanguage = dataMod().getEnvCfg("MsgMaxLengthDict");
    // The limit for the current language goes first, then the general one, then that for "zh-cn".
    // If all are missing, checkMsgValidity does not test the length.
    return firstOf({byLanguage[switches().LANGUAGE], dataMod().getEnvCfg("MsgMaxLength"), byLanguage["zh-cn"]});
}

bool ChatTexts::checkMsgValidity(const std::string& text, const Value& limit) {
    const Value most = firstOf({limit, longestMessage()});
    // The order matters: an empty text has no character other than a space either, so it would get
    // TIPS_3 if it were not caught first.
    const char* fault = text.empty()                                    ? "TIPS_2"
                        : text.find_first_not_of(' ') == text.npos      ? "TIPS_3"
                        : most && !strLengthLimit(text, most.integer()) ? "TIPS_4"
                                                                        : nullptr;
    if (fault) Module::toast("CHAT", fault);
    return !fault;
}

// For example, "1+1;" followed by a line break becomes "1＋1；".
std::string ChatTexts::replaceCharFunc(const std::string& text) {
    return replaceFormatChar(extraStringGsub(text, {{"+", "＋"}, {"&", " "}, {";", "；"}}));
}

std::string ChatTexts::replaceFormatChar(std::string text) {
    // Removing single bytes cannot damage UTF-8, as the bytes of longer letters never equal a line
    // break. Nothing is put in their place, so two lines are joined directly.
    std::erase_if(text, [](char byte) { return byte == '\n' || byte == '\r'; });
    return text;
}

std::string ChatTexts::excerpt(const Value& text, std::size_t letters) {
    const std::string whole = text.text();
    std::string shown;
    for (std::size_t at = 0; at < whole.size();) {
        // The count is tested only when another letter follows. With 3 letters "abcd" becomes
        // "abc…", while "abc" stays whole without the ellipsis.
        if (letters-- == 0) return shown + "…";
        const auto [letter, length] = letterAt(whole, at);
        // Control characters such as line breaks become spaces, which keeps the excerpt on one
        // line.
        shown += letter < U' ' ? " " : letter == replacementLetter ? "\uFFFD" : whole.substr(at, length);
        at += length;
    }
    return shown;
}

// Replaces each "#" and the digits after it by a tag, and collects the digits. The first number in
// the tag is the position in `numbers`, counted from 1: "#12x" gives "#{expression1-12}#x" with
// "12" in `numbers`.
ChatTexts::Emoticons ChatTexts::convertMsgExp(const std::vector<std::string>& characters, bool isWide) {
    const auto isDigit = [](const std::string& one) { return one.size() == 1 && one[0] >= '0' && one[0] <= '9'; };
    Emoticons converted;
    for (std::size_t at = 0; at < characters.size(); at++) {
        if (characters[at] != "#") {
            converted.text += characters[at];
            continue;
        }
        std::string& number = converted.numbers.emplace_back();
        // Up to two digits belong to an emoticon, or three if wide: "#123" gives 12 and leaves "3"
        // as text, but gives 123 when wide. The end is fixed before the loop, because `at` moves
        // on with each digit taken.
        const std::size_t end = std::min(characters.size(), at + (isWide ? 4 : 3));
        for (std::size_t next = at + 1; next < end; next++) {
            if (!isDigit(characters[next])) continue;
            number += characters[next];
            at = next;
        }
        converted.text += "#{expression" + std::to_string(converted.numbers.size()) + "-" + number + "}#";
    }
    return converted;
}

ChatTexts::Shown ChatTexts::parsingMsgText(const Value& message) {
    constexpr int heirToMarry = 1, unknownKind = 11;
    const Value extras = tableOr(message["Ext"]), type = extras["msg_type"], data = extras["msg_data"];
    // A message without a type shows its own Text. Type 1 is composed from its data, and any other
    // type gets the general text of entry 11.
    const std::string text = !type ? message["Text"].text()
                             : type == heirToMarry
                                 ? marriageShare(data)
                                 : cfgManager().contents("CHAT")["RED_PACKET"]["TXT"][unknownKind].text();
    return {text, type, data, extras};
}

// Messages without an OperationType come back as they are. Others are changed in place, so the
// caller's record gets the new Text and Name as well. A second call gives the same result, since
// both are built from Ext and the configuration.
Value ChatTexts::gsubText(const Value& message) {
    const Value extras = message["Ext"];
    if (!extras["OperationType"]) return message;
    const std::string mystery = allianceMod().getTcAllianceMystery(extras["MysteryLv"])["MysteryName"].text();
    const Value post = extras["AuthLv"] ? allianceMod().getAllianceAuthLv(extras["AuthLv"]) : Value();
    const Value values = {{"{AuthName}", post["Name"].text()}, {"{mystery_name}", mystery}, {"{mystery_lv}", mystery},
        {"{cost}", extras["Cost"].text()}};
    // These placeholders bear the names of their fields in Ext. "{Name}" is thus the name in Ext,
    // not the message's own, which is overwritten below.
    for (const std::string name : {"Lv", "Name", "MemberName", "AllianceName"})
        values.set("{" + name + "}", extras[name].text());
    message.merge({{"Text", extraStringGsub(operationTemplate(extras), values)},
        {"Name", cfgManager().contents("CHAT")["ALLIANCE_CHAT"][1]}});
    return message;
}

// Gives for each placeholder a pair of text and colour. Which placeholders are present depends on
// the kind: 3, for instance, yields "role", "titleName" and "minister", and an unknown kind only
// "role".
Value ChatTexts::getPushReplaceCfg(const PaidNotice& notice) {
    enum { ministerItem = 1, consortItem, ministerRank, dinner = 8 };
    const Value push = notice.pushCfg, values = Value::table();
    // With "[" and "]" as the added texts, the name "Ann" becomes "[Ann]". Only the role passes a
    // colour of its own; the others get the default.
    const auto put = [&](const char* name, const Value& text, std::optional<int> colour = {}) {
        values.set(name, Value::list({notice.leftAddTxt + text.text() + notice.rightAddTxt,
                             colour.value_or(notice.defaultColorId)}));
    };
    put("role", push["NickName"], notice.roleColorId);
    const std::int64_t kind = push["PaidPushId"].integer();
    if (kind == ministerItem) put("item", itemMod().getItemCfg(ITEMTYPE::SPECIAL_ITEM, 33)["Name"]);
    if (kind == consortItem) put("item", itemMod().getItemCfg(ITEMTYPE::PRINCESS_ITEM, 12)["Name"]);
    // A rank that is not found leaves "titleName" out instead of setting an empty text.
    if (kind == ministerRank)
        if (const Value rank = ministerCfgMod().getMinisterRankCfg(push["Rank"])) put("titleName", rank["RankName"]);
    switch (kind) {
    case ministerItem:
    case ministerRank:
    case 4:
    case 5: put("minister", ministerCfgMod().getMinisterCfg(push["CfgId"])["Name"]); break;
    case consortItem:
    case 6:
    case 7:
        put("concubine", haremMod().getConcubineCfg(push["CfgId"])[push["ConcubineSex"] == 1 ? "MaleName" : "Name"]);
        break;
    // Without a DinnerType, dinner 2 is looked up.
    case dinner: put("dinnerName", dinnerMod().getTcDinner(firstOf({push["DinnerType"], 2}))["DinnerName"]);
    }
    return values;
}
