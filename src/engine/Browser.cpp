/*
 * Hands addresses to SDL and only reports when that fails.
 */
#include "engine/Browser.h"

#include "log/log.h"

#include <SDL.h>

Browser::Browser()
    : open([](const std::string& address) {
          if (SDL_OpenURL(address.c_str()) != 0) report("cannot open " + address + ": " + SDL_GetError());
      }) {}
