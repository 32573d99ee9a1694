/*
 * Brings pictures and drawings to the graphics card through SDL, in colours already multiplied by
 * their alpha. A texture is either filled with pictures by put, or has a drawing rendered into it
 * once; show sends the batches of a drawing to whatever target is set. The renderer is held
 * weakly, because SDL destroys its textures along with it.
 */
#include "engine/display/Texture.h"

#include "engine/Window.h"
#include "engine/display/CardPixels.h"
#include "log/log.h"

#include <SDL.h>

namespace {
// What is drawn, and what the pictures below let through.
SDL_BlendMode overBlend() {
    // The source is added whole, as its alpha is already in its colours; what lies below is
    // weakened by that alpha. At alpha 0.25, three quarters of it remain.
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
        SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

// Adds nothing of its own: what is there, colour and alpha alike, is multiplied by the alpha of
// the mask, so 0.25 leaves a quarter.
SDL_BlendMode maskBlend() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
        SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}
}

Texture::Texture(int pixelWidth, int pixelHeight, Use use)
    : width(pixelWidth), height(pixelHeight), renderer(window().renderer),
      handle(SDL_CreateTexture(window().renderer.get(), SDL_PIXELFORMAT_ARGB8888,
          use == Use::drawing ? SDL_TEXTUREACCESS_TARGET : SDL_TEXTUREACCESS_STATIC, width, height)) {
    static const SDL_BlendMode over = overBlend();
    // The handle stays null then, and show passes over its batches.
    if (!handle) report("no texture of " + std::to_string(width) + " by " + std::to_string(height));
    else SDL_SetTextureBlendMode(handle, over);
}

Texture::Texture(int pixelWidth, int pixelHeight) : Texture(pixelWidth, pixelHeight, Use::pictures) {}

Texture::Texture(const CardPixels& pixels) : Texture(pixels.multiplied.width, pixels.multiplied.height, Use::pictures) {
    put(pixels.multiplied, 0, 0);
    setOpaqueBox({0, 0, 1, 1}, pixels.opaqueBox);
}

Texture::Texture(int pixelWidth, int pixelHeight, const Drawing& drawing)
    : Texture(pixelWidth, pixelHeight, Use::drawing) {
    SDL_Renderer& shown = *window().renderer;
    SDL_SetRenderTarget(&shown, handle);
    SDL_SetRenderDrawColor(&shown, 0, 0, 0, 0);
    SDL_RenderClear(&shown);
    show(drawing, shown);
    // Back to the window, or all later drawing would land in this texture.
    SDL_SetRenderTarget(&shown, nullptr);
}

Texture::~Texture() {
    // Without its renderer the handle points to a texture that is already destroyed.
    if (isCurrent()) SDL_DestroyTexture(handle);
}

void Texture::put(const Pixels& multiplied, int x, int y) {
    const SDL_Rect place{x, y, multiplied.width, multiplied.height};
    SDL_UpdateTexture(handle, &place, multiplied.colours.data(), multiplied.width * 4);
}

Bounds Texture::opaqueBox(const Bounds& part) const {
    const auto known = opaqueBoxes.find(part);
    return known == opaqueBoxes.end() ? Bounds{} : known->second;
}

void show(const Drawing& drawing, SDL_Renderer& renderer) {
    static const SDL_BlendMode over = overBlend(), mask = maskBlend();
    for (std::size_t i = 0; i < drawing.batches.size(); i++) {
        const Drawing::Batch& batch = drawing.batches[i];
        const bool isLast = i + 1 == drawing.batches.size();
        // A batch ends where the next one begins, and the last at the end of the lists.
        const int vertexEnd = isLast ? int(drawing.vertices.size()) : drawing.batches[i + 1].firstVertex;
        const int indexEnd = isLast ? int(drawing.indices.size()) : drawing.batches[i + 1].firstIndex;
        SDL_Texture* texture = batch.texture->handle;
        if (!texture) continue;
        const Vertex& first = drawing.vertices[batch.firstVertex];
        if (batch.isMask) SDL_SetTextureBlendMode(texture, mask);
        // The pointers start at the batch's first vertex, so its indices count from there: index 0
        // of a batch that begins at vertex 8 means vertex 8.
        SDL_RenderGeometryRaw(&renderer, texture, &first.x, sizeof(Vertex),
            reinterpret_cast<const SDL_Color*>(&first.ink), sizeof(Vertex), &first.u, sizeof(Vertex),
            vertexEnd - batch.firstVertex, &drawing.indices[batch.firstIndex], indexEnd - batch.firstIndex,
            sizeof(int));
        // The mode stays with the texture, so without this its next use as a picture would mask
        // instead.
        if (batch.isMask) SDL_SetTextureBlendMode(texture, over);
    }
}
