#pragma once

#include <string>

// A player's name with that of his alliance before it, or with his title or kingdom; an empty one leaves it as it is.
std::string lordName(const std::string& alliance, const std::string& name);
