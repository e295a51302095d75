/*
 * Shows the mentor's panel and runs its two-touch rhythm. setSpriteWithText replaces the words,
 * position and face and starts the typing; m_isTyped then tells onTouchBegan whether a touch
 * completes the text or ends the line. Ending it hides the panel and hands control to the quest
 * book.
 */
#include "screens/quests/UITutorialGuide.h"

#include <utility>

#include "core/KivoUtilityScene.h"
#include "core/cKivoSprite.h"
#include "data/StringDefineDataManager.h"
#include "engine/App.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "state/quests/QuestBook.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/uiutil.h"

UITutorialGuide::UITutorialGuide() {
    load("UI_Resources_brask/Xml/tutorial_01.xml");
    // The panel takes the size of its text area, which place needs to centre it and to keep it
    // below the upper edge.
    if (const Node* panel = element("text_area")) setSize(panel->size());
}

void UITutorialGuide::createControl(UIResource* r) {
    Sprite* made = createSprite(r->id.c_str());
    if (r->id == "name_plate")
        addText(made, textOf("DESC_TUTORIAL_MENTO_NAME"), part(0.5, 0.5), {.size = 14, .color = engine::kWhite});
}

void UITutorialGuide::onEnter() {
    UIBase::onEnter();
    constexpr int kBeforeTheScene = -1;
    // The guide has to be asked before the scene, since the result of onTouchBegan decides whether
    // the touch goes further.
    setTouchHandler({.began = {this, &UITutorialGuide::onTouchBegan}, .priority = kBeforeTheScene});
}

// Can be called again on the same guide: the old label goes and typing starts afresh. It doesn't
// make a guide visible that a touch has hidden. The face must be left or right, as it picks from
// arrays of two.
void UITutorialGuide::setSpriteWithText(const std::string& text, int at, int face) {
    constexpr double kBesideFace = 180, kBeforeFace = 40, kMiddle = 48;
    if (m_words) m_words->removeFromParent();
    m_text = text;
    m_isTyped = false;
    place(at);
    showFace(face);
    m_words = addText(element("text_area"), text, points(face == left ? kBesideFace : kBeforeFace, kMiddle),
                      {.size = 14,
                       .color = engine::kWhite,
                       .outline = 1,
                       .outlineColor = engine::kBlack,
                       .alignX = engine::AlignX::left,
                       .anchor = {0, 0.5f}});
    typeText(m_words, text, 0, {this, [this] { m_isTyped = true; }});
}

// Top leaves a gap of a 32nd of the window: with a height of 640 and a panel of 160, y is 640 -
// 160 - 20 = 460. Any value but middle and top means the lower edge.
void UITutorialGuide::place(int at) {
    const Size window = engine::app().windowSize(), panel = size();
    const float x = (window.width - panel.width) / 2;
    if (at == middle) return setPositionCenter();
    setPosition(x, at == top ? window.height - panel.height - window.height / 32 : 0);
}

void UITutorialGuide::showFace(int side) {
    constexpr int kMentor = 0, kInFront = 415;
    // Face and name plate take opposite ends: the left face is at -40 and its plate at 492.
    constexpr Point kFaces[] = {{-40, 100}, {430, 100}}, kPlates[] = {{492, 86.5f}, {15.5f, 86.5f}};
    if (m_face) m_face->removeFromParent();
    m_face = uiutil::getKivospriteCharacterAnimation(kMentor, kFaces[side], side == left);
    if (m_face) add(m_face, kInFront);
    if (Node* plate = element("name_plate")) plate->setPosition(kPlates[side]);
}

bool UITutorialGuide::onTouchBegan(Touch&) {
    if (!isVisible() || !m_words) return false;
    if (!m_isTyped) {
        // The timer must stop first, or its next letter would overwrite the full text. Its final
        // callback is then not to be relied on, so m_isTyped is set here.
        m_words->stopTimer("typeText");
        m_words->setText(m_text);
        return m_isTyped = true;
    }
    // Hidden before the book goes on, so that a line which the book shows on this guide isn't
    // hidden again.
    setVisible(false);
    QuestBook::getInstance()->goOnTeaching();
    return false;  // the same touch may press what he has spoken of
}

static TourStop stop{"first quests", [] {
                         auto* guide = make<UITutorialGuide>();
                         guide->setSpriteWithText("We need more flour!\nOrder 40 bags of it.", UITutorialGuide::bottom,
                                                  UITutorialGuide::left);
                         KivoUtility::addToGameScene(guide, Z::top, Node::kNoTag);
                         return guide;
                     }, 2};
