// What the developers' tools do from the start until a restart unloads them.
#include "debug/DebugManager.h"
#include "debug/console/CheatButton.h"
#include "debug/console/LanguagePanel.h"
#include "debug/console/replyLog.h"
#include "engine/TimeScale.h"
#include "engine/display/Stage.h"
#include "event/EventManager.h"
#include "runtime/Switches.h"
#include "ui/widgets/Sprite.h"

namespace {
class Tools {
public:
    void load() {
        const Switches& asked = switches();
        if (asked.ISOVERSEASVS && asked.DEBUG_CFG.USE_GAME_CONTENT_SWITCH) hotLangEntrance = console::newEntrance();
        eventManager().addEventListener("__login", onLogin);
        debugManager().logReply = console::logReply;
        sprite().create = [create = sprite().create](SpriteSheet sheet) {
            SpritePtr made = create(std::move(sheet));
            made->timeScale = timeScale();
            return made;
        };
    }

    ~Tools() {
        timeScale() = 1;
        if (hotLangEntrance) hotLangEntrance->removeSelf();
    }

private:
    GroupPtr hotLangEntrance;
    // The logout takes the button away with all else in the root group.
    Listener onLogin{[](Value) { stage().root()->addFrontGroup(stage().root()->add<console::CheatButton>()); }};
};

const DeveloperTools tools([] { module<Tools>(); });
}
