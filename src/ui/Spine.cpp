/*
 * Stands for an animation with a timer: play() runs the listeners after 1000 ms, once or
 * endlessly. `create` returns an animation in either case and reports missing files only by its
 * status.
 */
#include "ui/Spine.h"

#include "engine/files.h"

// Only play() reads the flag, so a change takes effect at the next start.
void SpineAnimation::setAnimation(int /*track*/, const std::string& /*name*/, bool isLoop) { isEndless = isLoop; }

void SpineAnimation::play() {
    constexpr double time = 1000;    // ms
    // Starting again replaces the running timer; otherwise the listeners would be called by both.
    timer().cancel(playing);
    playing = performWithDelay(
        time,
        [this] {
            // A listener may remove this animation or add another listener, so the object is held
            // and the list copied.
            const DisplayPtr self = shared_from_this();
            for (const auto& listener : std::vector(listeners)) listener();
        },
        isEndless ? 0 : 1);
}

SpineMaker::SpineMaker()
    : create([](const SpineFiles& names) {
          const bool isThere =
              files::exists(Folder::resources, names.preFilePath + "assets/spine/" + names.atlasFile + ".atlas") &&
              files::exists(Folder::resources, names.preJsonFilePath + "assets/spine/" + names.jsonName + ".json");
          return SpineResult{std::make_shared<SpineAnimation>(), isThere ? 1 : 0};
      }) {}

std::optional<std::string> SpineMaker::spine1ReadFile(const std::string& path) const {
    return files::read(Folder::resources, path);
}
