// A message with one or two buttons, put together where it is needed.
//
//     CommonAlertPopup::create()->setMessageKey("NO_SPACE", {0.5f, 0.55f})->setPositiveButton(buy)->show(nullptr, Z::top);
#pragma once

#include <string>

#include "engine/Label.h"
#include "engine/Widget.h"
#include "ui/dialogs/CommonPopup.h"

class CommonAlertPopup : public CommonPopup, public engine::EditBoxDelegate {
public:
    using Pressed = Callback<CommonAlertPopup*>;
    struct _UIComponent {  // null until built
        CommonAlertPopup* popup = nullptr;
        Sprite* subPop = nullptr;
        Label* message = nullptr;
        engine::Button* positiveButton = nullptr;
        engine::Button* negativeButton = nullptr;
    };
    using LoadCompleted = Callback<UIContiner*, const _UIComponent&>;
    static constexpr const char* kLayout = "UI_Resources_Q/Xml/popup2.xml";
    static constexpr int kTag = 26;

    static CommonAlertPopup* create(const std::string& layout = kLayout);
    CommonAlertPopup* setXml(const std::string& layout);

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

    CommonAlertPopup* setOnLoadCompletedListener(LoadCompleted listener);  // may add to what was built
    CommonAlertPopup* setAnimation(bool popsIn);
    CommonAlertPopup* setNotChangeMainIconVisible();  // the HUD stays hidden afterwards

    CommonAlertPopup* show(Node* parent, int z);  // null: the running scene

    // What was typed into an edit box that has this popup as its delegate.
    const std::string& getCommonValue() const { return m_commonValue; }
    void editReturned(engine::EditBox* box) override;

    void createControl(UIResource* element) override;

private:
    engine::Button* addButton(const char* id, const std::string& caption, Callback<engine::Widget*> pressed);
    void initButtons();
    void placeMessage();
    void positive();
    void negative();
    void closeX();

    _UIComponent m_component;
    std::string m_xmlFile;
    bool m_animation = true, m_hasNegative = false;
    LoadCompleted m_onLoadCompleted;
    Pressed m_positiveCallback, m_negativeCallback;
    std::string m_positiveText, m_negativeText;
    Point m_messagePos;
    std::string m_commonValue;
};
