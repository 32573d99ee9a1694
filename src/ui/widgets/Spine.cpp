/*
 * Finds a skeleton and its atlas in the resources and builds the animation from the skeleton's
 * JSON.
 */
#include "ui/widgets/Spine.h"

#include "engine/files.h"
#include "engine/jsonFile.h"

SpineMaker::SpineMaker()
    : create([](const SpineFiles& names) -> SpineResult {
          const std::string atlas = names.preFilePath + "assets/spine/" + names.atlasFile + ".atlas";
          const std::string skeleton = names.preJsonFilePath + "assets/spine/" + names.jsonName + ".json";
          // Both must exist before anything is read. If one is missing, the caller still gets an
          // animation object, an empty one, with status 0.
          for (const std::string& file : {atlas, skeleton})
              if (!files::exists(Folder::resources, file)) return {std::make_shared<SpineAnimation>(), 0};
          const Value description = readJson(Folder::resources, skeleton);
          return {std::make_shared<SpineAnimation>(names.jsonName, description), 1};
      }) {}

std::optional<std::string> SpineMaker::spine1ReadFile(const std::string& path) const {
    return files::read(Folder::resources, path);
}
