// What a text can stand on. It decides the tone of the text's colour.
#pragma once
#include <cstdint>

enum class Ground : std::uint8_t { none, paper, lacquer, gold, red, picture };
