// A message with one or two buttons, put together where it is needed.
//
//     CommonAlertPopup::create()->setMessageKey("NO_SPACE", {0.5f, 0.55f})->setPositiveButton(buy)->show(nullptr, Z::top);
#pragma once

#include <string>

#include "engine/Label.h"
#include "ui/dialogs/BuiltPopup.h"

class CommonAlertPopup;

struct AlertComponent {  // null until built
    CommonAlertPopup* popup = nullptr;
    Sprite* subPop = nullptr;
    Label* message = nullptr;
    engine::Button* positiveButton = nullptr;
    engine::Button* negativeButton = nullptr;
};

class CommonAlertPopup : public BuiltPopup<CommonAlertPopup, AlertComponent>, public engine::EditBoxDelegate {
public:
    using _UIComponent = AlertComponent;
    static constexpr const char* kLayout = "UI_Resources_Q/Xml/popup2.xml";
    static constexpr int kTag = 26;

    // The place is a part of the popup's size. A text that is too wide for the popup gets more lines.
    CommonAlertPopup* setMessage(const std::string& text, Point part);
    CommonAlertPopup* setMessageKey(const std::string& key, Point part);
    CommonAlertPopup* setMessageLabelLineHeight(float pixels);
    CommonAlertPopup* setMessageLabelAlignment(engine::AlignY vertical, engine::AlignX horizontal);
    CommonAlertPopup* setMessageLabelDimensions(float width, float height);
    CommonAlertPopup* setMessageLabelAdditionalKerning(float pixels);

    // Either button closes the popup after its call. With a negative button there are two, though it may call nothing;
    // captions have defaults.
    CommonAlertPopup* setPositiveButton(Pressed pressed, const std::string& caption = {});
    CommonAlertPopup* setNegativeButton(Pressed pressed, const std::string& caption = {});

    // What was typed into an edit box that has this popup as its delegate.
    const std::string& getCommonValue() const { return m_commonValue; }
    void editReturned(engine::EditBox* box) override;

    void createControl(UIResource* element) override;

protected:
    void layOut() override;

private:
    engine::Button* addButton(const char* id, const std::string& caption, Callback<engine::Widget*> pressed);
    void initButtons();
    void positive();
    void negative();
    void closeX();

    bool m_hasNegative = false;
    Pressed m_positiveCallback, m_negativeCallback;
    std::string m_positiveText, m_negativeText;
    Point m_messagePos;
    std::string m_commonValue;
};
