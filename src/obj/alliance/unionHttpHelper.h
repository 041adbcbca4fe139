#pragma once

// Look-ups about other players' alliances and cities.
class UnionHttpHelper
{
public:
    void init() {}
};
