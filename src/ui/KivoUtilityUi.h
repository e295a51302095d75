// How screens and popups move and look, and what their lists are made of.
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"

namespace engine {
class Button;
class ScrollView;
enum class AlignX;
enum class Direction;
}  // namespace engine

class UIBase;
class UIBasePopup;
struct UIResource;
class cKivoSprite;
class cUIScrollitem;

// How a screen slides. The values 4 to 8 repeat moves of 0 to 3; screens use all thirteen.
enum class tUiMove {
    fromLeft, fromRight, fromBelow, fromAbove, fromBelow2, fromRight2, fromLeft2, fromAbove2, fromBelow3,
    toLeft, toRight, toBottom, toTop,
};

namespace KivoUtility {

void MoveUiAnimation(UIBase* screen, tUiMove move, Callback<> done = {}, bool sound = true);
void setPopupAnimation(UIBase* popup, Point offset = {});

void addTouchListener(UIBase* screen, bool swallow);
void shortenLabelTTFString(Label* label, int characters, const std::string& suffix);

// Whether a point of the window lies within a node that is visible; grown, up to 5 points beside it, too. A touch may
// always be so far off.
bool PtInRectToSpace(const Node* node, Point at, bool grown = false);
bool PtInRectToSpace(const Node* node, const Touch& touch);
Point getNotchPosition(Point at, int side);  // out of the notch's way: 1 right, 2 left, 3 up
void setAnchorPointCenter(Node* node);       // the node stays where it is

// --- Second ways. What stands behind each does its job in screens.
Label* addLabel(Node* parent, const std::string& text, int fontSize, Color color, engine::AlignX align,
                const std::string& font);                                                  // addText
float getFontScaleX(int fontSize, const std::string& text, float width);                   // TextLook::maxWidth
float getFontScaleX(int fontSize, const std::string& text, Node* box);
float getFontScaleX(float textWidth, float width);
void shortenLabelChageFontSize(Label* label, int characters, int fontSize);
Sprite* SPRITE_ADDCHILD(UIResource* element, Node* parent);                                // makeSprite
cKivoSprite* addKivoSpriteFromXML(const std::string& name, UIResource* element, Node* parent);
engine::Button* BUTTON_ADDCHILD(UIResource* element, Node* parent, bool zoom);             // makeButton
Layer* createScrollContainer(Size size, bool colored = false);                             // fillList
engine::ScrollView* createScrollview(Node* container, Point at, Size view, engine::Direction direction, Node* parent);
Size getViewSize(float itemWidth, float itemHeight, int count, engine::Direction direction, int margin);
void initScroll(UIBasePopup* popup, float itemWidth, float itemHeight, int count, int inView,
                engine::Direction direction, Point at, int margin);
void VectouchEndedWithLocation(const std::vector<Ptr<cUIScrollitem>>& cells, Touch& touch);
void addTouchDisable(Node* parent, const std::string& name);                               // UISwallowPopup
void removeTouchDisable(Node* parent, const std::string& name);
void bottomUIMove(cKivoSprite* sprite, Point at, bool show);                               // MainIconManager::moveLayer
void topUIMove(cKivoSprite* sprite, Point at, bool show);
void leftUIMove(cKivoSprite* sprite, Point at, bool show);
void rigthUIMove(cKivoSprite* sprite, Point at, bool show);
void setVisibleWithChild(Node* node, bool visible);                                        // Node::setVisible
void setOpacityWithChild(Node* node, int opacity);                                         // Node::setOpacity
void attachTestLayer(Node* node);                                                          // drawDebugRect

}  // namespace KivoUtility
