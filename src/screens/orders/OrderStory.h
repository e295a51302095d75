// The upper left corner of the order boards: who orders, and his story.
#pragma once

#include <string>

#include "core/Engine.h"

class CkivoCharacter;

class OrderStory {
public:
    explicit OrderStory(Node& board);              // begins with the invitation

    struct Words {
        std::string title{}, content{};
        int character = -1, animation = 0;         // his costume, and what he does
    };
    void show(const Words& words);
    void invite();                                 // to choose an order, while none is
    void hide();

private:
    void showFigure(const Words& words);

    Node& m_board;
    Ptr<Label> m_title, m_content, m_name;
    Ptr<CkivoCharacter> m_figure;
};
