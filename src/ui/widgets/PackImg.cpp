#include "ui/widgets/PackImg.h"

PackImg::PackImg()
    : create([](const GroupPtr& parent, const std::string& packName, const std::string& frameName) {
          auto image = std::make_shared<Image>(PictureName(packName, frameName));
          if (parent) parent->insert(image);
          return image;
      }),
      updatePackImg([](Image& image, const std::string& packName, const std::string& frameName) {
          image.setPicture(PictureName(packName, frameName));
      }) {}
