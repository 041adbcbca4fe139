#pragma once

#include <string>

// A player's name with that of his alliance before it; without an alliance only his own.
std::string lordName(const std::string& alliance, const std::string& name);
