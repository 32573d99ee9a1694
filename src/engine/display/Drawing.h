// What a frame shows, as triangles that the graphics card takes as they are.
#pragma once
#include "engine/display/Colour.h"
#include "engine/display/geometry.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

class Texture;

// A colour multiplied by its alpha. With an alpha of 0 it is added to what lies below.
struct Ink {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;
    bool operator==(const Ink&) const = default;
};

// A part of a texture; its bounds run from 0 to 1.
struct Region {
    std::shared_ptr<const Texture> texture;
    Bounds part{0, 0, 1, 1};
};

struct Vertex {
    float x, y;    // pixels
    Ink ink;
    float u, v;
    bool operator==(const Vertex&) const = default;
};

struct Drawing {
    struct Batch {
        std::shared_ptr<const Texture> texture;
        bool isMask;    // leaves only what lies under its alpha
        int firstVertex, firstIndex;
        bool operator==(const Batch&) const = default;
    };

    std::optional<Ink> backdrop;    // what it is drawn on; none: the window's own colour
    std::vector<Vertex> vertices;
    std::vector<int> indices;    // three a triangle, counted from the batch's first vertex
    std::vector<Batch> batches;

    bool operator==(const Drawing&) const = default;
    void clear() { backdrop.reset(), vertices.clear(), indices.clear(), batches.clear(); }
};
