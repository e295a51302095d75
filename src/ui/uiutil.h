// One node from one element of a layout.
//
// The node stands with its lower-left corner where the layout puts the element, and has no parent yet. Null for a null
// or unfitting element, and for a picture that is missing.
#pragma once

#include <string>

#include "core/Engine.h"
#include "ui/UIScriptMgr.h"

namespace engine {
class Button;
class EditBox;
class ProgressTimer;
}  // namespace engine
class KivoSpriteTouch;
class cKivoSprite;
class cUIButton;
class cUIButtonAction;
class cUIButtonTab;
class cUIButtonToggle;

namespace uiutil {

Sprite* SpriteWithResource(UIResource* element);
Sprite* SpriteWithResource(UIResource* element, Point anchor);  // the picture stays in its place
cKivoSprite* SpriteKivoWithResource(UIResource* element);
engine::Button* ButtonWithResource(UIResource* element, engine::Button* ownKind = nullptr);
engine::ProgressTimer* progressTimerWithResource(UIResource* element);
Label* LabelWithResource(UIResource* element, const UIContiner* layout);

cUIButton* createSpriteButton(UIResource* element, const std::string& text, int fontSize, Color color);
cUIButtonAction* createSpriteButtonAction(UIResource* element, const std::string& text, int fontSize, Color color);
cUIButtonTab* CreateSpriteTabButton(UIResource* element);
cUIButtonTab* CreateSpriteTabButton(UIResource* icon, UIResource* tab);
cUIButtonToggle* CreateSpriteToggleButton(bool on, UIResource* knob, UIResource* track);
engine::EditBox* CreateEditBox(UIResource* element);

// A quest figure's face, with moving eyes and mouth; null for the figure without one (100).
cKivoSprite* getKivospriteCharacterAnimation(int npcType, Point at, bool flipped);

// --- A second way: UIBasePopup::makeButton
KivoSpriteTouch* SpriteTouchKivoWithResource(UIResource* element);

}  // namespace uiutil
