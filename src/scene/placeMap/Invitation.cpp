/*
 * Opens the boxes that greet a player at the palace, one at a time. Files register their
 * invitations in one list; a timer calls look(), which waits until nothing covers the palace and
 * the player has been quiet long enough, and then takes the first in turn that is due. It opens
 * the invitation's own box, a poster if there are awards, or else a plain question. What was shown
 * is marked, so that the next look finds another.
 */
#include "scene/placeMap/Invitation.h"

#include "engine/display/Screens.h"
#include "engine/display/Stage.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/LocalMarks.h"
#include "scene/page/Page.h"
#include "tools/time.h"
#include "ui/GameUi.h"
#include "ui/Loading.h"
#include "ui/widgets/StackPopup.h"

#include <algorithm>

namespace {
// Filled before `main` begins, and not changed any more.
std::vector<Invitation>& knownInvitations() {
    // Made at the first call, so registering works whichever file is initialised first.
    static std::vector<Invitation> all;
    return all;
}

LocalMarks openedToday() { return LocalMarks("invitations"); }    // by the names of the invitations

TodayTick tickOf(const Invitation& invitation) {
    return {.activityType = "mainUiPopups", .activityId = "invitation", .popupType = invitation.name};
}

bool isDue(const Invitation& invitation) {
    // One with a box of its own has no tick, so its own answer decides alone.
    if (invitation.open) return invitation.isDue();
    TodayTick tick = tickOf(invitation);
    tick.listener = [&invitation] { invitation.setShown(false); };
    return checkLocalCfgData(tick) && invitation.isDue();
}

std::int64_t endOf(const Invitation& invitation) { return invitation.until ? momentOf(invitation.until()) : 0; }

// What an earlier login of today has said already waits behind the rest. The order in which files are linked decides
// nothing.
auto turnOf(const Invitation& invitation) {
    // Compared from left to right, and false comes before true: an urgent one without an end still
    // precedes another that ends in an hour. Without an end it gets the largest number, and so
    // follows those that have one. The name settles a tie.
    const std::int64_t end = endOf(invitation);
    return std::tuple(!invitation.isUrgent, bool(openedToday().getToday(invitation.name)),
        end > 0 ? end : largestInteger, std::string_view(invitation.name));
}

const Invitation* nextInvitation(bool onlyUrgent) {
    std::vector<const Invitation*> due;
    for (const Invitation& invitation : knownInvitations())
        if ((invitation.isUrgent || !onlyUrgent) && isDue(invitation)) due.push_back(&invitation);
    const auto first = std::ranges::min_element(due, {}, [](const Invitation* one) { return turnOf(*one); });
    return first == due.end() ? nullptr : *first;
}

// With pictures of what can be had.
void openPoster(const Invitation& invitation) {
    using namespace page;
    // Shared by the button and the closing of the box. The way in is taken only once the box has
    // closed, and a box closed in another way leads nowhere.
    const auto isAccepted = std::make_shared<bool>();
    const auto show = [&invitation, isAccepted, text = invitation.text(), awards = invitation.awards()](Sheet& sheet) {
        const auto silence = [&invitation](const Done& done) {
            TodayTick tick = tickOf(invitation);
            tick.selectFlag = true;
            setLocalCfgData(tick);
            done.thenClose()();
        };
        const auto accept = [isAccepted](const Done& done) {
            *isAccepted = true;
            done.thenClose()();
        };
        if (invitation.until) sheet.countdown(common("ENDS_IN"), invitation.until());
        sheet.paragraph(text);
        sheet.cells(awards, [](const Value& award) { return Cell{Icon::item(award), itemName(award)}; });
        sheet.button({words("UI_BOXES", "NOT_TODAY"), silence, Action::plain});
        sheet.button({words("BUTTON", "GOTO"), accept});
    };
    const auto closed = [&invitation, isAccepted] {
        if (*isAccepted) invitation.accept();
    };
    page::openBox({.title = invitation.title(), .tabs = {{.show = show}}, .closed = closed});
}

void openBox(const Invitation& invitation) {
    std::string text = invitation.text();
    if (const std::int64_t end = endOf(invitation))
        text += "\n" + page::common("UNTIL", {{"{date}", dateToString2(secToDate(end), DateForm::dateAndTime)}});
    gameUi().showConfirmDialog({.title = invitation.title(),
        .body = text,
        .confirm = invitation.accept,
        .confirmText = page::words("BUTTON", "GOTO"),
        .cancelText = page::words("UI_BOXES", "LATER"),
        .check = notTodayTick(tickOf(invitation))});
}
}

InvitationOf::InvitationOf(Invitation invitation) { knownInvitations().push_back(std::move(invitation)); }

const std::vector<Invitation>& allInvitations() { return knownInvitations(); }

void Invitations::greetAt(Group& palace) {
    constexpr double interval = 200;
    // The first arrival after the login keeps the greeting; a later one ends it, as the player has
    // been elsewhere.
    if (std::exchange(login.wasAtPalace, true)) login.isGreeting = false;
    login.freeSince.reset();
    palace.performWithDelay(
        interval, [this, &palace] { look(palace); }, 0);
}

void Invitations::look(const Group& palace) {
    constexpr double breath = 400, rest = 10000;
    const double now = timer().uptime();
    const GroupPtr cover = screens().over(palace);
    if (cover || guideMod().isRunning() || loading().isShown() || !stackPopup().isEmpty()) {
        // The box opened from here does not end the greeting, but anything else that covers the
        // palace does, and so does the guide. Loading and waiting popups only start the quiet time
        // anew.
        if ((cover && cover != login.box.lock()) || guideMod().isRunning()) login.isGreeting = false;
        login.freeSince.reset();
        return;
    }
    if (!login.freeSince) login.freeSince = now;    // the touch that closed the last box is over
    if (stage().touchedAt() > *login.freeSince) login.isGreeting = false;
    // Counted from the later of the two moments. Free at 0 and untouched, the palace gets its next
    // box at 400 ms while greeting; after that it takes ten seconds without a touch.
    const double quiet = now - std::max(*login.freeSince, stage().touchedAt());
    if (quiet < (login.isGreeting ? breath : rest)) return;
    // Set even if nothing is due, so the list is searched again only after another full wait and
    // not at each tick.
    login.freeSince = now;
    const Invitation* next = nextInvitation(login.shown >= mostInLogin);
    if (!next) return;
    next->open ? next->open() : next->awards && next->awards().size() > 0 ? openPoster(*next) : openBox(*next);
    // Marked only after opening. The mark for today puts it behind the others in turnOf() at a
    // later login.
    next->setShown(true);
    openedToday().setToday(next->name);
    if (!next->isUrgent) login.shown++;
    login.box = screens().over(palace);
}

CheckText notTodayTick(TodayTick tick) {
    const bool isPreset = roleMod().getMainPosterCheckFlag();
    tick.selectFlag = isPreset;
    // Stored at once, so a preset tick counts even if the player never touches it. Taking a preset
    // tick away changes this box alone, and the next is still offered set.
    setLocalCfgData(tick);
    const auto store = [tick, isPreset](bool isTicked) mutable {
        if (!isPreset) roleMod().setMainPosterCheckFlag(isTicked);
        tick.selectFlag = isTicked;
        setLocalCfgData(tick);
    };
    return {.label = page::words("ACTIVITY", "TODAY_CLOSE"), .selectedFlag = isPreset, .listener = store};
}
