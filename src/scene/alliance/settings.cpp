/*
 * Shows the alliance's name, banner, invitation and admission in one box, each with a way to
 * change it. Every change ends in one save, which sends its kind and the fields belonging to it.
 * The kinds also serve as keys for the prices of a new name and a new banner. The editor of
 * messages is shared with the hall, which uses it for the notice.
 */
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceMembershipMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "scene/alliance/allianceTabs.h"
#include "scene/page/naming.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/settingRow.h"

using namespace page;

namespace allianceTabs {
namespace {
using Info = AllianceMembershipMod::Info;

void save(Info kind, const Value& fields, const Done& done) {
    allianceMembershipMod().setAllianceInfo(kind, fields, done);
}

void rename(const Done& done) {
    // The present name is put into the field as the starting text, and the price is looked up
    // under the same kind that save sends.
    pickName(Named::alliance,
        {.title = text("NAME"),
            .text = text("RENAMING_COSTS", {{"{price}", priceText(priceOf(int(Info::name)))}}),
            .typed = allianceMod().getAlliance()["Name"].text(),
            .mostLetters = mostNameLetters},
        [done](const std::string& name) {
            save(Info::name, {{"AllianceName", name}}, done);
        });
}

void chooseBanner(const Done& done) {
    // Price and present banner are read once and copied into the cells' builder, as it may run
    // after this function has returned.
    const Value price = priceOf(int(Info::flag)), own = allianceMod().getAlliance()["FlagId"];
    const auto cellOf = [price, own](const Value& flag) {
        // The alliance's own banner is marked, shows no price and gives a reason why it can't be
        // chosen, so nobody pays for what is already there.
        const bool isOwn = isSameId(flag["FlagId"], own);
        return Cell{.icon = Icon::picture("glyph_alliance"),
            .label = flag["Name"].text(),
            .note = price && !isOwn ? priceText(price) : "",
            .refusal = isOwn ? text("OWN_BANNER") : "",
            .isMarked = isOwn};
    };
    const auto choose = [done](const Value& flag) { save(Info::flag, {{"FlagId", flag["FlagId"]}}, done); };
    pickOne({.title = text("BANNER"), .among = dataMod().getTcData("TcAllianceFlag")}, cellOf, choose);
}

void showSettings(Sheet& sheet) {
    const Value alliance = allianceMod().getAlliance();
    const std::string invitation = alliance["OuterMsg"].text();
    const auto editInvitation = [](const Done& done) { editMessage("INVITATION", "OuterMsg", done); };
    // RandomApply is 1 when all are admitted. The button sends the opposite of what was shown:
    // from 1 it sends 0, from anything else 1.
    const bool isOpen = alliance["RandomApply"] == 1;
    const auto changeAdmission = [isOpen](const Done& done) {
        save(Info::apply, {{"RandomApply", int(!isOpen)}}, done);
    };
    sheet.row(settingRow(text("NAME"), alliance["Name"].text(), rename));
    sheet.row(settingRow(text("BANNER"), allianceMod().getTcAllianceFlag()["Name"].text(), chooseBanner));
    sheet.row(settingRow(text("INVITATION"), invitation.empty() ? text("NO_NOTICE") : invitation, editInvitation));
    sheet.row(settingRow(text("ADMISSION"), text(isOpen ? "ADMITS_ALL" : "ADMITS_CHOSEN"), changeAdmission));
}
}

void editMessage(const char* title, const char* field, const Done& done) {
    const Value alliance = allianceMod().getAlliance();
    // Both messages are sent under one kind, so the one not being edited goes along with its
    // present text. Sending the edited field alone would leave the other without a value.
    const Value messages = {{"InnerMsg", alliance["InnerMsg"].text()}, {"OuterMsg", alliance["OuterMsg"].text()}};
    const auto keep = [=](const std::string& typed) {
        // The typed text must replace the old one before save, which sends the whole table.
        messages.set(field, typed);
        save(Info::msg, messages, done);
    };
    pickText({.title = text(title), .typed = alliance[field].text(), .mostLetters = 120}, keep);
}

void openSettings() {
    // The box is over as soon as the player loses the right to change messages, the same right
    // that showed him the button.
    const auto isOver = [] { return !allianceMod().getAllianceModifyMsgAuthlv(); };
    openBox({.title = words("ENTRANCES", "SET"), .tabs = {{.show = showSettings}}, .isOver = isOver});
}
}
