// Which loose pictures each packed sheet was made from, as the packing tool's project files tell (aa-<pack>.tps).
#pragma once
#include "value/value.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

// All paths are below the resources.
struct AtlasIndex {
    std::map<std::string, std::string> imgList;    // the pictures that are listed themselves, by their names
    std::vector<std::string> pathList;             // the folders of all others, each ending in "/"
};

class AtlasIndexes {
public:
    AtlasIndexes();
    const AtlasIndex* of(const std::string& pack);    // null: the sheet has no such file, or a damaged one

private:
    std::string find(const std::string& pack);

    std::map<std::string, std::optional<AtlasIndex>> known;
    Value tpsFileDocument;    // pack -> where its file is. Kept on the device, as the search is long
};
