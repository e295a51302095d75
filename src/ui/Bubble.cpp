/*
 * Makes a speech picture as a hidden child of its mark, or keeps one above a mark elsewhere by
 * placing it again and again.
 */
#include "ui/Bubble.h"

#include "engine/Sprite.h"
#include "ui/MadeInCode.h"

Node* addBubble(Node* mark, const std::string& words, const char* picture) {
    Sprite* bubble = addPicture(mark, picture, part(0.5, 0.5), {0.85f, 0}, 1);
    if (!bubble) return nullptr;
    addText(bubble, words, part(0.5, 0.6), {.size = 11, .maxWidth = bubble->size().width - 10});
    bubble->setVisible(false);
    return bubble;
}

void followMark(Node* bubble, Node* mark) {
    // The mark is held weakly: once it is gone, the bubble removes itself.
    const auto follow = [bubble, mark = Weak<Node>(mark)] {
        if (!mark) return bubble->removeFromParent();
        const Rect box = mark->worldBox();
        bubble->setPosition(bubble->parent()->fromWorld({box.middle().x, box.y + box.height}));
        bool isInView = true;
        // All ancestors are asked, so a list within a list can hide it too.
        for (const Node* in = mark->parent(); in; in = in->parent()) isInView &= in->letsTouchesIn(box.middle());
        bubble->setVisible(isInView);
    };
    bubble->setAnchor({0.5f, 0});
    follow();
    bubble->every(0, {bubble, follow});
}
