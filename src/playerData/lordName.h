#pragma once

#include <string>

// "[alliance]lord"; without an alliance the lord alone.
std::string lordName(const std::string& alliance, const std::string& lord);
