// Where the frames of a packed picture lie in it. These tables are made together with the pictures.
#pragma once
#include "engine/jsonFile.h"

#include <map>
#include <string>
#include <vector>

class FrameTable {
public:
    FrameTable(Folder folder, const std::string& path) : table(readJson(folder, path)) {}
    bool isEmpty() const { return !table; }

    // {frames, sheetContentWidth, sheetContentHeight}. A frame is {x, y, width, height} in pixels; one whose clear border
    // was cut off has its place and size in the whole as {sourceX, sourceY, sourceWidth, sourceHeight}.
    Value getSheet() const { return table["sheet"]; }

    // Numbers count from 1; 0: there is no such frame.
    int getFrameIndex(const std::string& name) const { return int(table["frameIndex"][name].integer()); }
    std::vector<int> getFrameIndexs(const std::vector<std::string>& names) const;
    // The frames whose names contain the text, by the first number in the name: an animation in its order.
    std::map<int, int> getFrames(const std::string& text) const;

private:
    const Value table;
};
