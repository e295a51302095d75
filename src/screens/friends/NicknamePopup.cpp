/*
 * Runs the name field, its two buttons and the line for complaints, and leaves to the derived
 * class what a name leads to. The constructor of that class must call build first, since m_alert,
 * which alert, clear and the edit callbacks use, is set there. The button and the keyboard's own
 * confirmation both end in confirm.
 */
#include "screens/friends/NicknamePopup.h"

#include <cctype>

#include "core/KivoStringUtils.h"
#include "data/StringDefineDataManager.h"
#include "ui/MadeInCode.h"

void NicknamePopup::build() {
    constexpr Color kNote{140, 98, 40, 255}, kWrong{190, 50, 30, 255};
    load("UI_Resources_Q/Xml/enroll.xml");
    setPositionCenter();
    addText(this, textOf("DESC_POPUP_CREATENICKNAME_TEXT1"), part(0.5, 0.72), {.size = 15, .z = 1});
    addText(this, textOf("DESC_POPUP_CREATENICKNAME_TEXT2"), part(0.5, 0.62), {.size = 11, .color = kNote, .z = 1});
    m_alert =
        addText(this, "", part(0.5, 0.33), {.size = 11, .color = kWrong, .maxWidth = size().width * 0.9f, .z = 1});
}

void NicknamePopup::createControl(UIResource* r) {
    constexpr int kLongest = 10;
    if (r->id == "editBox")
        m_name = createEditBox("editBox", this, 13, {57, 32, 12, 255}, kLongest, textOf("SCRIPT_SELECT_04"));
    else if (r->id == "btn_yes") addButton(r, textOf("DESC_CONFIRM"), {this, &NicknamePopup::confirm});
    else if (r->id == "btn_no") addButton(r, textOf("DESC_CANCEL"), {this, [this] { onNo(); }});
    else createSprite(r->id.c_str());
}

void NicknamePopup::onEnter() {
    UISwallowPopup::onEnter();
    if (m_name) m_name->openKeyboard();
}

// Blanks around a name are no part of it.
void NicknamePopup::confirm() {
    const std::string name = KivoStringUtils::trim(m_name ? m_name->text() : "");
    // empty() is asked first, as front() needs a character. The cast matters for letters beyond
    // ASCII: their bytes may be negative as char, which isspace does not allow.
    const bool isBlank = name.empty() || std::isspace(static_cast<unsigned char>(name.front()));
    onYes(isBlank ? "" : name);
}

void NicknamePopup::editBegan(engine::EditBox*) { m_alert->setText(""); }

void NicknamePopup::editChanged(engine::EditBox*, const std::string&) { m_alert->setText(""); }

void NicknamePopup::editConfirmed(engine::EditBox*) { confirm(); }

// And he may go on typing at once.
void NicknamePopup::alert(const char* key) {
    // Opened before the text is set, because editBegan empties the line and could wipe out a
    // message written earlier.
    if (m_name) m_name->openKeyboard();
    m_alert->setText(textOf(key));
}

void NicknamePopup::clear() {
    if (m_name) {
        m_name->setText("");
        m_name->openKeyboard();
    }
    m_alert->setText("");
}
