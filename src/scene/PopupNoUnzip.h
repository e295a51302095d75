// What the scenes before the title tell and ask, when only the pictures of the first download are there.
#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/Scene.h"

class PopupNoUnzip : public engine::Layer {
public:
    // Up to three lines. With a question, the player may cancel: then nothing is called.
    PopupNoUnzip(const std::string& lines, Callback<> confirmed, bool isQuestion = false);
    void onEnter() override;

private:
    void addButton(Node* window, const char* picture, const char* caption, Point place, Callback<> pressed);
};
