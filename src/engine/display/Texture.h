// A picture on the graphics card. When the window has to open its renderer again, what was there is lost, and whoever
// keeps a texture makes a new one.
#pragma once
#include "engine/display/Drawing.h"

#include <map>

struct CardPixels;
struct Pixels;
struct SDL_Renderer;
struct SDL_Texture;

class Texture {
public:
    explicit Texture(const CardPixels& pixels);
    Texture(int width, int height);    // for pictures to be put there; what lies between them is undefined
    Texture(int width, int height, const Drawing& drawing);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    const int width, height;
    bool isCurrent() const { return !renderer.expired(); }

    void put(const Pixels& multiplied, int x, int y);    // by their alpha

    // Of a picture that lies there, the box through which nothing shines, in parts of the picture. It may be empty.
    Bounds opaqueBox(const Bounds& part) const;
    void setOpaqueBox(const Bounds& part, const Bounds& box) { opaqueBoxes[part] = box; }

private:
    friend void show(const Drawing& drawing, SDL_Renderer& renderer);
    enum class Use { pictures, drawing };
    Texture(int width, int height, Use use);

    std::weak_ptr<SDL_Renderer> renderer;
    SDL_Texture* handle;
    std::map<Bounds, Bounds> opaqueBoxes;    // by the parts of this texture
};

void show(const Drawing& drawing, SDL_Renderer& renderer);
