/*
 * Puts together the settings page and its corner entrance: the ruler, portraits, clothes, options
 * and decorations each have a tab. The show functions read the current state from the modules and
 * describe it as rows, whose actions send changes back through them. A refusal text on an action
 * says why it cannot be used now, and an empty one lets it through. Taking off what has expired is
 * kept apart from drawing and runs on opening and then each second.
 */
#include "enum/ITEMTYPE.h"
#include "modules/player/role/BubbleMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/player/role/RoleRequestMod.h"
#include "modules/player/role/TitleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/music/MusicMod.h"
#include "runtime/Switches.h"
#include "scene/page/experience.h"
#include "scene/page/naming.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/placeMap/Entrance.h"
#include "scene/set/accountAwards.h"
#include "scene/set/clothesTab.h"
#include "scene/set/decorations.h"
#include "scene/set/nextSystem.h"
#include "scene/set/portraits.h"
#include "scene/set/texts.h"
#include "sdkManager/SdkManager.h"
#include "ui/RoleUi.h"
#include "value/lists.h"

using namespace page;
using settings::text;

namespace {
constexpr const char* setScene = "scene.set.setScene";

// Whether the renaming is free is settled once, when the button is built. That one answer decides
// the price, the hint in the dialog and the flag sent with the request, so the three agree. If it
// is not free, it costs one piece of item 95.
Action renameButton() {
    constexpr int renameItem = 95, mostLetters = 16;
    const bool isFree = roleMod().getRoleInfo("IsFirstRename") == 1 || roleMod().getFreeRenameFlag();
    const Value cost = isFree ? Value() : Value::list({ITEMTYPE::SPECIAL_ITEM, renameItem, 1});
    const auto rename = [isFree](const Done& done) {
        const Typing typing{.title = text("RENAME"),
            .text = isFree ? text("RENAME_FREE") : "",
            .placeholder = text("NEW_NAME"),
            .mostLetters = mostLetters};
        pickName(Named::player, typing, [=](const std::string& name) {
            const RoleRequestMod::Renaming renaming{.nickName = name, .isFree = isFree};
            // Where names are audited the new one goes to review instead of being set at once.
            // While such a review runs, the button below refuses.
            if (roleMod().getIsAudit()) roleRequestMod().reviewReName(renaming, done);
            else roleRequestMod().reName(renaming, done);
        });
    };
    return priced(
        {.label = text("RENAME"), .run = rename, .refusal = roleMod().getIsAuditing() ? text("IN_REVIEW") : ""},
        Value::list({cost}));
}

Row titleRow(const Value& title) {
    const Value id = title["TitleId"];
    const bool isWorn = isSameId(id, titleMod().getCurrentTitle());
    // Expiry is tested first, so an expired title gets neither an action nor the mark, even if it
    // is still the current one.
    if (titleMod().isExpired(id))
        return {.icon = Icon::picture("mark_seal"), .title = title["Name"].text(), .note = text("EXPIRED")};
    // Time left is shown only for titles with a limit. The worn title keeps its button, but with a
    // refusal.
    return {.icon = Icon::picture("mark_seal"),
        .title = title["Name"].text(),
        .note = titleMod().isLimitTitle(id) ? timeLeft(titleMod().getTitleInfoById(id)["ExpireTime"]) : "",
        .actions = {{.label = text(isWorn ? "WORN" : "WEAR"),
            .run = [id](const Done& done) { titleMod().changeTitle(id, done); },
            .refusal = isWorn ? common("IS_CHOSEN") : ""}},
        .isMarked = isWorn};
}

void riseALevel(const Done& done) {
    // Read before the request, because the stored level may already be the new one when the
    // callback opens the box, which is given the old level.
    const std::int64_t before = roleMod().getRoleInfo("RoleLv").integer();
    roleMod().roleLvUp(done.after([before] { roleUi().createRoleLvUpBox(before); }));
}

// An empty answer means that the level can be raised. With NeedExp 500 and 380 experience the lack
// is 120 and is named in the text; at 500 or more there is none. The highest level is tested
// before the lack, so no missing experience is named there.
std::string whyNoLevelUp(const RoleMod::Upgrade& level, std::int64_t experience) {
    const std::int64_t lack = level.row["NeedExp"].integer() - experience;
    if (level.isLast) return text("HIGHEST_LEVEL");
    return lack > 0 ? text("NEEDS_EXPERIENCE", {{"{num}", amount(lack)}}) : "";
}

// Uses the same test as the button in showRuler, so tab and button agree. A level without a row in
// the table never counts as ready.
bool isLevelUpReady() {
    const RoleMod::Upgrade level = roleMod().getRoleUpgrade(roleMod().getRoleInfo("RoleLv"));
    return level.row && whyNoLevelUp(level, roleMod().getRoleInfo("RoleExp").integer()).empty();
}

// By its name, as what opens with a rank tells it.
std::string ownRank() {
    // If the rank has no name, the level and VIP text stands alone, without the dot between.
    const std::string name = roleMod().getRoleLvName(),
                      levels = text(
                          "LEVELS", {{"{level}", roleMod().getRoleInfo("RoleLv")}, {"{vip}", roleMod().getVipLv()}});
    return name.empty() ? levels : name + " · " + levels;
}

std::string wornTitle() { return roleMod().getTitleCfgWithTitleId(titleMod().getCurrentTitle())["Name"].text(); }

// Level and experience are read once at the top, so the status line and the refusal of the level
// button rest on the same numbers.
void showRuler(Sheet& sheet) {
    const RoleMod::Upgrade level = roleMod().getRoleUpgrade(roleMod().getRoleInfo("RoleLv"));
    const std::int64_t experience = roleMod().getRoleInfo("RoleExp").integer();
    // Stays empty at the highest level, where there is no next amount to reach.
    const Value needed = level.isLast ? Value() : level.row["NeedExp"];
    sheet.status(words("UI_BOXES", "POWER"), amount(roleMod().getIndicators("Comprehensive")));
    sheet.status(text("EXPERIENCE"), experienceText(experience, needed));
    sheet.status(text("PLAYER_ID"), roleMod().getRid().text());
    sheet.row({.icon = Icon::player(roleMod().getRoleInfo()),
        .title = roleMod().getNickName().text(),
        .detail = wornTitle().empty() ? ownRank() : wornTitle() + "\n" + ownRank(),
        .actions = {{.label = text("LEVEL_UP"), .run = riseALevel, .refusal = whyNoLevelUp(level, experience)},
            renameButton()}});
    settings::showNextSystem(sheet);
    const Value titles = titleMod().getAppTitle();
    // Titles that fail checkTitle must go before the size is tested, or the heading could stand
    // over an empty list.
    titles.removeIf([](const Value& title) { return !roleMod().checkTitle(title["TitleId"]); });
    if (titles.size() > 0) sheet.heading(text("TITLES"));
    sheet.rows(titles, titleRow);
    sheet.input({text("GIFT_CODE"), text("REDEEM"),
        [](const std::string& code, const Done& done) { roleRequestMod().sendRedeemCode(code, done); }});
}

// The choice is saved first and then applied to the music that is playing. It is kept as 1 or 0,
// and showOptions compares it with 0 to choose the label.
void setSound(bool isOn) {
    archiveMod().getLocalData().set("volume", isOn ? 1 : 0);
    archiveMod().save();
    isOn ? musicMod().resume() : musicMod().pause();
}

// Texts and tables are read when the client starts.
void restartIn(const std::string& language) {
    // Both the switches and the SDK must know the new language before the logout, since that call
    // asks for the restart in which the texts are read again.
    switches().LANGUAGE = language;
    sdkManager().setLanguage(language);
    loginMod().handleLogout({{"reStart", true}, {"completeReStart", true}});
}

// A language without a name in the texts is shown by its code. Choosing one asks first, because it
// restarts the client.
Row languageRow(const Value& code) {
    const bool isSpoken = code == switches().LANGUAGE;
    return {.title = textsOf("SETTINGS")["LANGUAGES"][code].text(code.text()),
        .actions = {{.label = common(isSpoken ? "CHOSEN" : "CHOOSE"),
            .run = [code] { restartIn(code.text()); },
            .style = Action::plain,
            .refusal = isSpoken ? common("IS_CHOSEN") : "",
            .question = text("RESTART")}},
        .isMarked = isSpoken};
}

// Whether others see in the rankings what the player has.
Row privacyRow(const char* setting, const char* title, const std::function<void(bool hide, const Done&)>& change) {
    // The action passes on the state wished for, not the present one: a hidden setting calls
    // change with false.
    const bool isHidden = roleMod().getSettingState(setting, true);
    return {.title = text(title),
        .detail = text(isHidden ? "IS_HIDDEN" : "IS_SHOWN"),
        .actions = {{text(isHidden ? "SHOW_ME" : "HIDE_ME"), [=](const Done& done) { change(!isHidden, done); },
            Action::plain}}};
}

void showPrivacy(Sheet& sheet) {
    sheet.heading(text("PRIVACY"));
    sheet.row(privacyRow("CostumeRank", "COSTUME_RANK",
        [](bool hide, const Done& done) { roleRequestMod().setSettingState(int(hide), done); }));
    // This request takes no direction, so the wished state is dropped here, while the costume
    // setting above sends it as 1 or 0.
    sheet.row(privacyRow(
        "MinisterRank", "MINISTER_RANK", [](bool, const Done& done) { roleRequestMod().setMinisterPowerState(done); }));
}

void showOptions(Sheet& sheet) {
    const bool hasSound = archiveMod().getLocalData()["volume"] != 0;
    sheet.row({.title = text(hasSound ? "SOUND_IS_ON" : "SOUND_IS_OFF"),
        .actions = {{text(hasSound ? "TURN_OFF" : "TURN_ON"), [hasSound] { setSound(!hasSound); }, Action::plain}}});
    showAccountAwards(sheet);
    showPrivacy(sheet);
    sheet.heading(text("LANGUAGE"));
    sheet.rows(sdkManager().getSwitchLanguage(), languageRow);
    // Unlike restartIn, this logs out without asking for a restart.
    sheet.button({.label = text("LOG_OUT"),
        .run = [] { loginMod().handleLogout(); },
        .style = Action::danger,
        .question = text("LOG_OUT_QUESTION")});
}

// Nobody else takes off what the player wears for a time. Drawing the page must not do it.
void takeOffExpired() {
    // The returned id is dropped, so the call stands here for its effect alone.
    bubbleMod().getCurrentShowBubbleId();
    titleMod().takeOffExpired();
}

// The empty braces in a tab fill the place of its fetch, so that the check after them lands in the
// right field. The first tab is counted from 1.
Page setPage(const Value& params) {
    return {.title = words("ENTRANCES", "SET"),
        .tabs = {{words("LEADERBOARD", "RULER"), showRuler, {}, isLevelUpReady}, portraitsTab(), clothesTab(),
            {text("OPTIONS"), showOptions, {}, isAccountAwardWaiting}, decorationsTab()},
        .firstTab = params["tab"].within(1, 4),
        .opened = takeOffExpired,
        .eachSecond = takeOffExpired};
}

const PageName name(setScene, setPage);
const EntranceOf entrance(
    {.way = Entrance::corner, .label = {"ENTRANCES", "SET"}, .glyph = "glyph_settings", .order = 1, .scene = setScene});
}
