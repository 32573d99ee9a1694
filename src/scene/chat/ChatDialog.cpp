/*
 * Connects the chat with other screens: ChatStart sets polling off and opens the chat when an
 * event calls for it, while LastLine draws the newest cross-server line. The two share only the
 * chat module and its events.
 */
#include "scene/chat/ChatDialog.h"

#include "engine/display/Image.h"
#include "enum/CHAT.h"
#include "modules/social/chat/ChatMod.h"
#include "scene/chat/Feed.h"
#include "scene/chat/lines.h"
#include "scene/page/view/pieces.h"
#include "ui/widgets/View.h"
#include "ui/widgets/animations.h"

namespace chatDialog {
namespace {
class ChatStart : public Module {
public:
    void start() {
        // exchange() returns the old value, so only the first call gets past this until init()
        // resets the flag.
        if (std::exchange(hasStarted, true)) return;
        chatMod().startPolling();
        chatMod().getAllNewMsg();
        hear("chat_show_hide2", onCall);
    }

private:
    void init() override { hasStarted = false; }

    bool hasStarted = false;
    Listener onCall{[](const Value& call) {
        if (!call["status"]) return;
        eventManager().dispatchEvent("close_chat_view");
        showChat(winnersTab);
    }};
};

class LastLine : public View {
public:
    LastLine(Group& parent, float width) : View(parent.add<Group>()), room(width - glyphRoom - edge) {
        group()->setXY(edge, edge + height / 2);
        const auto ground = group()->add<Panel>("panel_tip", width, height);
        ground->x = width / 2;
        onPress(
            *ground, [](bool) {}, [] { showChat(CHAT::CROSS_SERVER); });
        group()->add<Image>("glyph_chat", 30.f, 30.f)->x = glyphRoom / 2 + 2;
        words = group()->add<Group>();
        // Withdrawals are among these events, so a line taken back disappears here too.
        for (const char* event : Feed::events) hear(event, [this](const Value&) { show(); });
        show();
    }

    static constexpr float edge = 14;

private:
    void show() {
        // This Feed never listens; it only reads what the chat holds already. Lists count from 1,
        // so the length is the last place, and without a message the channel's title is shown.
        const Value last = Feed({CHAT::CROSS_SERVER}).messages(), message = last[last.length()];
        words->clear();
        page::addFitted(*words, {glyphRoom, 0}, room,
            message ? senderName(message) + ": " + wordsOf(message) : text("CROSS_SERVER_CHAT"), {.size = 18});
    }

    static constexpr float height = 52, glyphRoom = 52;
    const float room;
    GroupPtr words;
};
}

void startChat() { module<ChatStart>().start(); }

void createCrossServerChat(Group& parentGroup, float viewWidth) {
    constexpr float widest = 333;    // the title begins there
    // A viewWidth of 400 gives 333 - 14 = 319, of which 319 - 52 - 14 = 253 is left for the words.
    openView<LastLine>(parentGroup, std::min(viewWidth, widest) - LastLine::edge);
}
}
