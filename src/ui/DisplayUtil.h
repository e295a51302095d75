// From the places of layout files, drawn on a canvas twice the design size, to points.
#pragma once

#include <string>

#include "core/Engine.h"

namespace util {

// Halved, unless the window is exactly 1024 pixels wide or high.
float convertFromRetinaDisplay(float length);
Point convertFromRetinaDisplay(float x, float y);
inline Point convertFromRetinaDisplay(Point point) { return convertFromRetinaDisplay(point.x, point.y); }

// The same for a place counted from the window's upper-left corner.
Point convertFromDXPos(float x, float y);
Size convertSizeRetinaDisplay(Size size);

inline bool isRetinaDisplay() { return true; }
float diffWindowScale();  // of all screens: window width / 640

std::string replacePath(std::string path);  // with slashes only

}  // namespace util

std::string filename(const std::string& path);  // what follows the last slash or backslash
