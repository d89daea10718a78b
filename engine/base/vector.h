#pragma once

#include <cmath>

namespace orbrush {

constexpr float PI = 3.14159265358979f;
constexpr float DEGREES = PI / 180.0f;

struct Vec2 {
    float x = 0, y = 0;

    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    Vec2 operator*(float f) const { return {x * f, y * f}; }
    Vec2 operator/(float f) const { return {x / f, y / f}; }
    Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    bool operator==(const Vec2&) const = default;
    float Length() const { return std::sqrt(x * x + y * y); }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;

    Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

    Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    Vec3& operator+=(Vec3 o) { return *this = *this + o; }
    bool operator==(const Vec3&) const = default;
    Vec2 XY() const { return {x, y}; }
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

/// A rectangle by its lower left corner and size; y grows upwards everywhere but in pictures.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    Vec2 Min() const { return {x, y}; }
    Vec2 Max() const { return {x + width, y + height}; }
    Vec2 Size() const { return {width, height}; }
    Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    bool operator==(const Rect&) const = default;
};

/// The 2D part of a placement: x' = a x + c y + tx, y' = b x + d y + ty.
struct Matrix {
    float a = 1, b = 0, c = 0, d = 1;
    double tx = 0, ty = 0; // doubles: the map is thousands of screens high

    Vec2 Apply(Vec2 p) const { return {float(a * p.x + c * p.y + tx), float(b * p.x + d * p.y + ty)}; }
    Vec2 ApplyDirection(Vec2 p) const { return {a * p.x + c * p.y, b * p.x + d * p.y}; }
    Matrix operator*(const Matrix& o) const {
        return {a * o.a + c * o.b, b * o.a + d * o.b,        a * o.c + c * o.d,
                b * o.c + d * o.d, a * o.tx + c * o.ty + tx, b * o.tx + d * o.ty + ty};
    }
    Matrix Inverse() const {
        double det = double(a) * d - double(b) * c;
        if (det == 0)
            return {0, 0, 0, 0, 0, 0};
        Matrix m{float(d / det), float(-b / det), float(-c / det), float(a / det), 0, 0};
        m.tx = -(m.a * tx + m.c * ty);
        m.ty = -(m.b * tx + m.d * ty);
        return m;
    }
    bool operator==(const Matrix&) const = default;
};

inline float Lerp(float a, float b, float t) {
    return a + (b - a) * t;
}
inline Vec2 Lerp(Vec2 a, Vec2 b, float t) {
    return a + (b - a) * t;
}
inline Vec3 Lerp(Vec3 a, Vec3 b, float t) {
    return a + (b - a) * t;
}
inline float Clamp(float v, float low, float high) {
    return v < low ? low : v > high ? high : v;
}

} // namespace orbrush
