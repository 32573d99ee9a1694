// The theme across servers: instruments are struck to drive a beast away.
#include "engine/display/Transition.h"
#include "event/EventManager.h"
#include "modules/session/music/MusicMod.h"
#include "scene/activity/reusable/inside/ItemPanel.h"
#include "scene/activity/reusable/play/CoinBurst.h"
#include "scene/activity/reusable/play/themes.h"
#include "scene/activity/reusable/play/touches.h"
#include "ui/widgets/Spine.h"
#include "ui/widgets/animations.h"

namespace reusable {
namespace {
constexpr const char* struckEvent = "nien_beast_animation";    // with the id of the item

// How one item is struck. `plays` counts all runs of the animation, and `soundsLater` adds a sound
// half a second after the strike; both sound flags can be set.
struct Instrument {
    std::int64_t itemId;
    const char* animation;
    float scale, offsetY;
    int plays;
    bool soundsAtOnce, soundsLater;
};

// Null for an item without an entry. The array is static, so the pointer stays valid.
const Instrument* instrumentOf(std::int64_t itemId) {
    static constexpr std::array<Instrument, 4> instruments{{
        {.itemId = 1,
            .animation = "1yaoling",
            .scale = 1,
            .offsetY = 5,
            .plays = 1,
            .soundsAtOnce = true,
            .soundsLater = false},
        {.itemId = 2,
            .animation = "2qiaoluo",
            .scale = 0.6f,
            .offsetY = -10,
            .plays = 2,
            .soundsAtOnce = false,
            .soundsLater = true},
        {.itemId = 3,
            .animation = "3yaogu",
            .scale = 0.6f,
            .offsetY = -25,
            .plays = 2,
            .soundsAtOnce = true,
            .soundsLater = false},
        {.itemId = 4,
            .animation = "4dagu",
            .scale = 0.6f,
            .offsetY = -20,
            .plays = 2,
            .soundsAtOnce = true,
            .soundsLater = true},
    }};
    const auto found = std::ranges::find(instruments, itemId, &Instrument::itemId);
    return found == instruments.end() ? nullptr : &*found;
}

// One use goes from a tap or the automatic chain through strikeAt and use to sending, which lays
// out the instrument before the reply. With the reply, actOut plays it and moves it to the target,
// where the coins burst; once they have landed, the awards are shown, and that ends the use.
class InstrumentArea : public PlayArea {
public:
    explicit InstrumentArea(Arena lent) : PlayArea(std::move(lent)) {
        addTapArea(*this, {668, 320}, {700, 500}, [this](Point tap) {
            // A second use by touch would replace `shown` and the target while the first still
            // needs them.
            if (!isAutomatic() && !isUnderWay()) strikeAt(tap);
        });
    }

private:
    static constexpr Point usualTarget{568, 300};

    void strikeAt(Point place) {
        // Set before use, because actOut reads the target only when the reply is in; if nothing
        // could be sent, it goes back to the usual place.
        target = place;
        if (!use()) target = usualTarget;
    }

    void setItemToPos() override { strikeAt(target); }

    // An item without an instrument flies unseen.
    void sending(const Use& use) override {
        if (shown) shown->removeAnimation();
        const auto [animation, status] = spine().create({"spring_festival_qiaoluo", "spring_festival_qiaoluo"});
        shown = animation;
        arena.itemPanel.insert(shown);
        const Instrument* instrument = instrumentOf(use.itemId);
        shown->isVisible = instrument != nullptr;
        if (!instrument) return;
        // Status 0 is handled as absent animation art, so the item's picture is put in.
        if (status == 0) shown->add<Image>(itemPicture(arena.edition, use.itemId), 110.f, 110.f);
        shown->setXY(usualTarget.x, 630 + instrument->offsetY);
        shown->setScale(instrument->scale);
        shown->setAnimation(0, instrument->animation, false);
        // Copies of the listener share the counter: with 2 plays, the first end leaves 1 and plays
        // again, the second hides the instrument. It refers to this animation and not to the
        // member, which the next use replaces.
        shown->addOnCompleteListener([&played = *shown, left = std::make_shared<int>(instrument->plays)] {
            if (--*left > 0) played.play();
            else played.isVisible = false;
        });
    }

    void actOut(const Use& use) override {
        if (const Instrument* instrument = instrumentOf(use.itemId)) sound(*instrument);
        const float scale = use.times == 1 ? 1 : 1.5f;
        const auto arrived = [this, use] { coins->burst(use.reply, [this, use] { showAwards(use); }); };
        // Runs for a hidden animation too, so an item without an instrument still gets its burst
        // and awards, and the use can end.
        transition().to(shown,
            {.x = target.x, .y = target.y, .xScale = scale, .yScale = scale, .time = 300, .onComplete = arrived});
    }

    void sound(const Instrument& instrument) {
        constexpr std::int64_t soundsBefore = 3;
        // Items 1 to 4 play entries 4 to 7.
        const auto play = [entry = instrument.itemId + soundsBefore] { musicMod().play("reusable_activity", entry); };
        shown->play();
        eventManager().dispatchEvent(struckEvent, instrument.itemId);
        if (instrument.soundsAtOnce) play();
        if (instrument.soundsLater) performWithDelay(500, play);
    }

    // A chain that grew out of a tap keeps to that point.
    void ended() override {
        if (!isAutomatic()) target = usualTarget;
    }
    void failed() override { target = usualTarget; }

    const std::shared_ptr<CoinBurst> coins = add<CoinBurst>(lowBurst, arena.itemPanel);
    std::shared_ptr<SpineAnimation> shown;
    Point target = usualTarget;
};
}

std::shared_ptr<PlayArea> createInstrumentArea(Arena arena) {
    return std::make_shared<InstrumentArea>(std::move(arena));
}

DisplayPtr createBeast() {
    static constexpr const char* idle = "dengji3";
    const auto [beast, status] = spine().create({"minister_star_guard_activity_39_1", "minister_star_guard_39_1"});
    beast->setXY(568, 500);
    beast->setScale(0.75f);
    beast->setAnimation(0, idle, true);
    // Brings the beast back to idle after a strike animation, which does not loop.
    beast->addOnCompleteListener([&shown = *beast] { shown.setAnimation(0, idle, true); });
    beast->play();
    const DisplayPtr standIn = status == 0 ? beast->add<Image>("prop_beast") : nullptr;
    if (standIn) standIn->y = -270;    // above the boss bar
    auto listener = std::make_shared<Listener>([&shown = *beast, standIn](const Value& itemId) {
        shown.setAnimation(0, "shouji" + itemId.text(), false);
        if (standIn) upAndDown({.target = standIn, .moveY = 48});
    });
    eventManager().addEventListener(struckEvent, *listener);
    // The event manager is given a bare reference, so the beast keeps the listener alive as long
    // as it lives itself.
    beast->keep(listener);
    return beast;
}
}
