/*
 * Converts layout measures to points with one factor, worked out from the window at each call.
 */
#include "ui/DisplayUtil.h"

#include <algorithm>

#include "engine/App.h"

namespace util {
namespace {

constexpr int kUnscaledPixels = 1024;  // a window of this width or height takes layouts one to one

float factor() {
    const Size pixels = engine::app().windowSize() * engine::kPixelsPerPoint;
    return pixels.width == kUnscaledPixels || pixels.height == kUnscaledPixels ? 1 : 0.5f;
}

}  // namespace

float convertFromRetinaDisplay(float length) { return length * factor(); }
Point convertFromRetinaDisplay(float x, float y) { return Point{x, y} * factor(); }
Point convertFromDXPos(float x, float y) {
    // Points count from below, so y is turned over: at half scale in a window 480 high, 100
    // becomes 480 - 50 = 430.
    return {x * factor(), engine::app().windowSize().height - y * factor()};
}
Size convertSizeRetinaDisplay(Size size) { return size * factor(); }

float diffWindowScale() { return engine::app().windowSize().width / 640; }

std::string replacePath(std::string path) {
    std::replace(path.begin(), path.end(), '\\', '/');
    return path;
}

}  // namespace util

// Without any slash, npos + 1 wraps to 0 and the whole string comes back.
std::string filename(const std::string& path) { return path.substr(path.find_last_of("/\\") + 1); }
