#include "ui/widgets/PackImg.h"

#include "updater/LoaderMod.h"

PackImg::PackImg()
    : create([](const GroupPtr& parent, const std::string& packName, const std::string& frameName) {
          auto image = std::make_shared<Image>(PictureName(packName, frameName));
          if (parent) parent->insert(image);
          return image;
      }),
      updatePackImg([](Image& image, const std::string& packName, const std::string& frameName) {
          // Here a downloaded frame goes first in every pack, also in one of loose files.
          const std::string newer = loaderMod().imageLoader(frameName, "pack", packName);
          image.setPicture(newer.empty() ? PictureName(packName, frameName) : PictureName(newer));
      }) {}
