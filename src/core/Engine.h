// The engine's names that the whole game uses without their prefix.
#pragma once

#include "engine/Callback.h"
#include "engine/Ref.h"
#include "engine/Types.h"

namespace engine {
class Action;
class Animation;
class Frame;
class Label;
class Layer;
class Node;
class Scene;
class Sprite;
class Texture;
struct Touch;
}  // namespace engine

using engine::Callback;
using engine::CallbackTo;
using engine::Color;
using engine::Label;
using engine::Layer;
using engine::make;
using engine::Node;
using engine::Point;
using engine::Ptr;
using engine::Rect;
using engine::Ref;
using engine::Scene;
using engine::Size;
using engine::Sprite;
using engine::Texture;
using engine::Touch;
using engine::Weak;
