/*
 * Fetches the marks for help and keeps them sorted by affair class. The table `markLists` says
 * which list of the reply goes where, so a further list needs just a row there. `inOrder` sorts a
 * copy of each list before it is stored.
 */
#include "modules/expeditions/crossCeladon/CeladonHelpMod.h"

#include "enum/CROSS_CELADON_ACTIVITY.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "value/lists.h"

#include <tuple>

using namespace CROSS_CELADON_ACTIVITY::BUILD_EVENT;

namespace {
// `keptAs` may be the same for two classes, because each class has a table of its own.
// `goesByOwnHelp` makes the order depend on whether the player has already helped.
struct MarkList {
    const char* sentAs;
    int affairClass;
    const char* keptAs;
    bool goesByOwnHelp = false;
};
constexpr MarkList markLists[] = {{"AlliesNpcMarkList", PVE, "AlliesMarkList", true},
    {"MyNpcMarkList", PVE, "MyMarkList"}, {"AlliesChestMarkList", ASSIST_CHEST, "AlliesMarkList"},
    {"MyChestMarkList", ASSIST_CHEST, "MyMarkList"}};

Value inOrder(const Value& sent, const MarkList& list, bool helpedComeFirst) {
    if (!sent) return {};
    const Value marks = joined({sent});
    sortBy(marks, [&](const Value& mark) {
        const Value help = list.goesByOwnHelp ? mark["AssistInfo"][runtime().rid.text()] : Value();
        // Higher status comes first. `false` sorts before `true`, so with `helpedComeFirst` the
        // marks already helped lead, and otherwise those still without the player's help. The time
        // of that help decides last, the smaller text first. Lists that do not go by own help have
        // an empty `help`, so status alone orders them.
        return std::tuple(
            -mark["AffairStatus"].integer(), bool(help) != helpedComeFirst, help["LastAssistTime"].text());
    });
    return marks;
}
}

CeladonHelpMod::CeladonHelpMod() : DailySubject(crossCeladonMod()) {}

void CeladonHelpMod::getCrossCeladonAssistList(int affairClass, Reply done) {
    send(20525, {{"AffairClass", affairClass}}, [this, affairClass, done](const Value& reply) {
        for (const MarkList& list : markLists) {
            const Value ofClass = kept->marks.make(list.affairClass), sent = reply[list.sentAs];
            if (affairClass == allClasses ? sent.size() > 0 : affairClass == list.affairClass)
                ofClass.set(list.keptAs, inOrder(sent, list, affairClass != allClasses));
        }
        done(reply);
    });
}

void CeladonHelpMod::getCrossCeladonSelfMarkData(int affairClass, Reply done, Reply failed) {
    send(20524, {{"AffairClass", affairClass}}, std::move(done), std::move(failed));
}
