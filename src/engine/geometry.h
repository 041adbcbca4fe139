#pragma once

#include <cstdint>

namespace engine {

// Points of the scene: y grows upward. Doubles keep the kingdom map (a few million points wide) free of jitter.
struct Vec {
    double x = 0;
    double y = 0;
    friend Vec operator+(Vec a, Vec b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec operator-(Vec a, Vec b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec operator*(Vec a, double f) { return {a.x * f, a.y * f}; }
    friend bool operator==(Vec, Vec) = default;
};

struct Size {
    double width = 0;
    double height = 0;
    friend bool operator==(Size, Size) = default;
};

struct Rect {
    double x = 0;
    double y = 0;
    double width = 0;
    double height = 0;
    bool contains(Vec p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    friend bool operator==(Rect, Rect) = default;
};

struct Color {
    std::uint8_t r = 255;
    std::uint8_t g = 255;
    std::uint8_t b = 255;
    std::uint8_t a = 255;
    friend bool operator==(Color, Color) = default;
};

// x' = a x + c y + tx, y' = b x + d y + ty
struct Affine {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    Vec apply(Vec p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Affine operator*(const Affine& inner) const
    {
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,
                a * inner.c + c * inner.d, b * inner.c + d * inner.d,
                a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    Affine inverse() const;  // of a singular matrix: all zero
};

}  // namespace engine
