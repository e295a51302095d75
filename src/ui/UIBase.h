// The base of screens, popups, panels and cells: it builds a layout file.
//
//     UIFarm::UIFarm() { load("UI_Resources_Q/Xml/farm.xml"); }
//     void UIFarm::createControl(UIResource* r) {
//         switch (hashStr(r->id.c_str())) {
//             case hashStr("bg"): createSprite("bg"); break;
//             case hashStr("btn_plant"): makeButton("btn_plant", {this, &UIFarm::onBtnPlant}, element("bg")); break;
//         }
//     }
//
// `load` hands each named element to `createControl`, in the file's order, and shows each unnamed picture by itself. It
// is called in the class's own constructor, where its `createControl` can be reached.
#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "core/Engine.h"
#include "core/Hash.h"
#include "ui/KivoBaseLayer.h"
#include "ui/KivoSpriteTouch.h"
#include "ui/KivoUtilityUi.h"
#include "ui/UIScriptMgr.h"

namespace engine {
class EditBox;
class EditBoxDelegate;
enum class AlignX;
}  // namespace engine
class KivoUIButton;
class cUIButton;
class cUIButtonAction;
class cUIButtonTab;
class cUIButtonToggle;

class UIBase : public KivoBaseLayer {
public:
    UIBase();

    virtual bool load(const char* name);      // from the language folder on; false when there is no such layout
    virtual bool loadFont(const char* name);  // a file of labels: each goes to `createFont`
    virtual void createControl(UIResource* element) {}
    virtual void createFont(UIResource* element) {}

    // The node that `createControl` added to this screen for an element; built now if its turn has not come. Null
    // without one, and for keys of the HUD, which stand in layers of their own.
    Node* element(const std::string& id);
    template <class T>
    T* element(const std::string& id) {
        return dynamic_cast<T*>(element(id));
    }
    Node* elementIfAny(const std::string& id);      // of which some layouts go without: the log leaves them alone

    void setIsOpen(bool open) { m_isOpen = open; }  // its slide-in has ended
    bool isLeaving() const { return m_isLeaving; }  // it slides out: its buttons do nothing any more
    void setLeaving(bool leaving) { m_isLeaving = leaving; }

    // --- Made by element id. All answer null, and add nothing, when the layout lacks the element or its picture; the
    // log names it.
    Sprite* createSprite(const char* id, bool visible = true);
    cUIButton* createSpriteButton(const char* id, const char* text = "", int fontSize = 10,
                                  Color color = {255, 255, 255, 255}, Node* parent = nullptr, int z = 0);
    cUIButtonAction* createSpriteButtonAction(const char* id, const char* text = "", int fontSize = 10,
                                              Color color = {255, 255, 255, 255}, int z = 0);
    cUIButtonAction* createSpriteButtonActionNoAddChild(const char* id, const char* text = "", int fontSize = 10,
                                                        Color color = {255, 255, 255, 255});
    cUIButtonTab* createSpriteTabButton(const char* id, const char* text = "", int fontSize = 10,
                                        Color color = {255, 255, 255, 255});
    cUIButtonTab* createSpriteTabBGButton(const char* iconId, const char* tabId, const char* text, int fontSize,
                                          Color color);
    cUIButtonToggle* createToggleButton(bool on, const char* knobId, const char* trackId);
    engine::EditBox* createEditBox(const char* id, engine::EditBoxDelegate* delegate, int fontSize, Color color,
                                   int limit, const std::string& placeholder);
    Label* createLabel(const char* id, Node* parent = nullptr);
    Point getPositionControl(const std::string& id) const;

    static std::string addResourceRoot(const std::string& path) { return "EN/" + path; }
    void setPositionCenter();

    // What a screen does with a touch that it takes; see KivoUtility::addTouchListener. A touch that the system ends
    // does nothing.
    virtual bool onTouchBegan(Touch& touch) { return true; }
    virtual void onTouchMoved(Touch& touch) {}
    virtual void onTouchEnded(Touch& touch) {}
    virtual void onTouchCancelled(Touch& touch) {}
    void listenToTouches(bool swallow);  // none comes while it is hidden

    // --- Second ways to write a text: `addText` (ui/MadeInCode.h) does all of it. Their places are layout pixels, but
    // for the absolute one; the size of the font is points.
    Label* createDefaultTTF(const std::string& text, Point at, int fontSize, Color color);
    Label* createDefaultTTF(const std::string& text, Size box, engine::AlignX align, Point at, int fontSize,
                            Color color);
    Label* createSpriteChildTTF(Node* parent, const std::string& text, Point at, int fontSize, Color color);
    Label* createSpriteChildTTF(Node* parent, const std::string& text, Size box, engine::AlignX align, Point at,
                                int fontSize, Color color);
    Label* createTTFWithAbsolutePos(const std::string& text, Point at, int fontSize, Color color, Point anchor);
    void setLableTTFLine(const std::string& text, int spacing, Point at, Color color, int fontSize);

    // --- Second ways to buttons and pictures: UIBasePopup's `addButton` and `makeSprite`, with `UIResource::number`
    // for numbered elements "name_0", "name_1" …, of which the vectors take one if it is theirs
    KivoUIButton* createLargeTouchButton(const char* id, bool add);
    static void setLargeTouch(cUIButtonAction* button, int size);  // setMinTouchSize
    void setVectorSprite(int count, std::vector<Sprite*>& sprites, const std::string& name, UIResource* element,
                         bool fade, Node* parent = nullptr);
    void setVectorButton(int count, std::vector<cUIButtonAction*>& buttons, const std::string& name,
                         KivoSpriteTouch::TapHandler handler, UIResource* element);
    void SetImageTrans(int opacity);  // of the first child
    bool getIsOpen() const { return m_isOpen; }

protected:
    bool m_hasOneHand = false;  // what is dragged here follows one finger, and others do nothing meanwhile

    UIResource* resource(const std::string& id) const { return m_layout ? m_layout->find(id) : nullptr; }
    UIContiner* layout() const { return m_layout; }

    // Remembers the node as the one that stands for the element.
    template <class N>
    N* standsFor(const std::string& id, N* node) {
        if (node) m_built[id] = node;
        return node;
    }

private:
    bool takesTouch(Touch& touch);
    void build(UIResource* element);
    UIResource* wanted(const std::string& id) const { return m_layout ? m_layout->wanted(id) : nullptr; }

    UIContiner* m_layout = nullptr;      // the loader keeps them
    UIContiner* m_fontLayout = nullptr;
    std::unordered_map<std::string, Weak<Node>> m_built;  // by element id; null while it is being built
    bool m_isOpen = false, m_isLeaving = false;
    int m_finger = Touch::kNobody;
};

// A full-screen menu on the shop floor, under its popup state as tag, with the player's money. Screens are popups
// (UIBasePopup), and show money with `addTopInfo`.
class UIBaseMenu : public UIBase {
public:
    UIBaseMenu(int popupState, bool flag) : m_popupState(popupState), m_flag(flag) {}

    void createLabelGold(Point at);
    void createLabelCash(Point at);
    void setLabelGold();
    void setLabelCash();
    void updateTopInfo();
    virtual void setControlEnable(bool on) {}
    void BackToGamePlay() override;

protected:
    int m_popupState;
    bool m_flag;

private:
    Ptr<Label> m_goldLabel, m_cashLabel;
};
