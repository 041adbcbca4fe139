#pragma once

// What missing time, resources and items cost in diamonds.
class Quickly
{
public:
    void init() {}
};
