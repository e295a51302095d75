// Asks whether to buy more room: what it costs, how much there is now, and how much there will be.
//
//     ExtendCommonPopup::create()->setMessageKey("SCRIPT_MERC_EXTEND_ARRANGE", {0.5f, 0.7f})
//         ->setCachCost(30, {0.6f, 0.55f})->setExtendCurrent(5, {0.33f, 0.392f})->setExtendNext(6, {0.65f, 0.392f})
//         ->setPositiveButton({this, &UIMercenary::extend})->show(nullptr, Z::top);
#pragma once

#include <string>

#include "engine/Widget.h"
#include "ui/dialogs/CommonPopup.h"

class ExtendCommonPopup : public CommonPopup {
public:
    using Pressed = Callback<ExtendCommonPopup*>;
    struct _UIComponent {  // null until built
        ExtendCommonPopup* popup = nullptr;
        Sprite* subPop = nullptr;
        Label *message = nullptr, *cashCost = nullptr, *extendCurrent = nullptr, *extendNext = nullptr;
        engine::Button *okButton = nullptr, *cancelButton = nullptr;
    };
    using LoadCompleted = Callback<UIContiner*, const _UIComponent&>;
    static constexpr const char* kLayout = "UI_Resources_Q/Xml/extend_popup.xml";

    static ExtendCommonPopup* create(const std::string& layout = kLayout);

    // Places are parts of the popup's size.
    ExtendCommonPopup* setMessage(const std::string& text, Point part);
    ExtendCommonPopup* setMessageKey(const std::string& key, Point part);
    ExtendCommonPopup* setCachCost(int cash, Point part);
    ExtendCommonPopup* setExtendCurrent(int value, Point part);
    ExtendCommonPopup* setExtendNext(int value, Point part);

    // Either button closes the popup after its call.
    ExtendCommonPopup* setPositiveButton(Pressed pressed);
    ExtendCommonPopup* setNegativeButton(Pressed pressed);
    ExtendCommonPopup* setOnLoadCompletedListener(LoadCompleted listener);
    ExtendCommonPopup* setAnimation(bool popsIn);
    ExtendCommonPopup* setNotChangeMainIconVisible();  // the HUD stays hidden afterwards

    ExtendCommonPopup* show(Node* parent, int z);  // null: the running scene
    void createControl(UIResource* element) override;

private:
    void write(Label*& label, const std::string& text, Point part, float size, Color color);
    engine::Button* addButton(const char* id, const std::string& caption, const Pressed& pressed);

    _UIComponent m_component;
    std::string m_xmlFile;
    bool m_animation = true;
    LoadCompleted m_onLoadCompleted;
    Pressed m_positiveCallback, m_negativeCallback;
};
