#pragma once

#include <string>

// Masks the words of data/words.txt in what the player writes.
namespace vq::shieldword {

void init();
std::string shield(std::string text);       // a star for each byte of a listed word; the longest word counts first

}  // namespace vq::shieldword
