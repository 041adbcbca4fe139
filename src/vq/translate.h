#pragma once

#include <functional>
#include <string>

// The machine translation of chat lines, by an outside service that settings.json names.
namespace vq::translate {

// Into the player's language. `done` hears the translated text, or an empty one when there is none.
void trans(const std::string& text, std::function<void(std::string translated)> done);

// The query of a request, signed with the account's key.
std::string signedQuery(const std::string& text, const std::string& language, int salt);

}  // namespace vq::translate
