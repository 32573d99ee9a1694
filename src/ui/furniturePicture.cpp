/*
 * Names the picture of a piece of furniture by its row, or by its type if the row has no usable
 * one.
 */
#include "ui/furniturePicture.h"

#include "modules/social/love/LoveFurnitureMod.h"

std::string furniturePicture(const Value& furnitureId) {
    constexpr int pictureCount = 26;
    const Value row = loveFurnitureMod().getFurnitureCfg(furnitureId);
    const std::int64_t image = row["ImageId"].integer();
    // Pictures run from 1 to 26; an ImageId of 0 or 27 goes by type.
    if (image < 1 || image > pictureCount) return usualFurniturePicture(row["FurnitureType"]);
    return "furniture_" + std::to_string(image);
}

std::string usualFurniturePicture(const Value& furnitureType) {
    // Indexed by type: type 4 gives furniture_3.
    constexpr int ofType[]{1, 1, 7, 8, 3, 13, 16, 19, 22, 11};
    return "furniture_" + std::to_string(ofType[furnitureType.within(0, int(std::size(ofType)) - 1)]);
}
