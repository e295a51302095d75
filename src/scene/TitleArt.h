// What the scenes before the shop show over the title's picture: the loading gauge, and messages.
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/Node.h"
#include "engine/Scene.h"

// A gauge with its percentage, and below or above it a picture that says what is being done.
class TitleGauge : public engine::Node {
public:
    TitleGauge();

    void show(float percent);                         // with its number
    void showNumber(const std::string& text);
    void climb(int from, int to, float seconds);      // one percent after the other, without a number
    bool climbs() const;
    void stop();
    // Such as "login_mg_03-hd"; empty for none. Its lower edge lies at that part of the window's height.
    void setStatus(const std::string& picture, float height = 0.02f);
    void setStatusText(const std::string& text);      // in its place
    // What is being done: as a text where the tables come as one package, else as a picture.
    void showStep(const char* picture, const char* text);

private:
    void draw(float percent);

    Ptr<Sprite> m_bar;
    Ptr<Node> m_status;
    Ptr<Label> m_number;
    Size m_full;
    int m_climbed = 0;
};

// A message over the title, with one or two buttons. It takes all touches until one is pressed, and then closes.
class TitleNotice : public engine::Layer {
public:
    struct Answer {
        std::string caption;
        Callback<> pressed{};
        bool isOrange = false;
    };
    TitleNotice(const std::string& message, const std::vector<Answer>& answers);
    void onEnter() override;
};
