// Asks whether to buy more room: what it costs, how much there is now, and how much there will be.
//
//     ExtendCommonPopup::create()->setMessageKey("SCRIPT_MERC_EXTEND_ARRANGE", {0.5f, 0.7f})
//         ->setCachCost(30, {0.6f, 0.55f})->setExtendCurrent(5, {0.33f, 0.392f})->setExtendNext(6, {0.65f, 0.392f})
//         ->setPositiveButton({this, &UIMercenary::extend})->show(nullptr, Z::top);
#pragma once

#include <string>

#include "ui/dialogs/BuiltPopup.h"

class ExtendCommonPopup;

struct ExtendComponent {  // null until built
    ExtendCommonPopup* popup = nullptr;
    Sprite* subPop = nullptr;
    Label *message = nullptr, *cashCost = nullptr, *extendCurrent = nullptr, *extendNext = nullptr;
    engine::Button *okButton = nullptr, *cancelButton = nullptr;
};

class ExtendCommonPopup : public BuiltPopup<ExtendCommonPopup, ExtendComponent> {
public:
    using _UIComponent = ExtendComponent;
    static constexpr const char* kLayout = "UI_Resources_Q/Xml/extend_popup.xml";
    static constexpr int kTag = 49;

    // Places are parts of the popup's size.
    ExtendCommonPopup* setMessage(const std::string& text, Point part);
    ExtendCommonPopup* setMessageKey(const std::string& key, Point part);
    ExtendCommonPopup* setCachCost(int cash, Point part);
    ExtendCommonPopup* setExtendCurrent(int value, Point part);
    ExtendCommonPopup* setExtendNext(int value, Point part);

    // Either button closes the popup after its call.
    ExtendCommonPopup* setPositiveButton(Pressed pressed);
    ExtendCommonPopup* setNegativeButton(Pressed pressed);

    void createControl(UIResource* element) override;

protected:
    void layOut() override;

private:
    ExtendCommonPopup* write(Label*& label, const std::string& text, Point part, float size, Color color);
    engine::Button* addButton(const char* id, const std::string& caption, const Pressed& pressed);

    Pressed m_positiveCallback, m_negativeCallback;
};
