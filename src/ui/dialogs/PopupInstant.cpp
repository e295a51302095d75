/*
 * Runs a popup through functions looked up by name, which all work on the same maps of values and
 * nodes. Loading, touch checks and closing also run the base class's version, while a layout
 * element is left wholly to its function.
 */
#include "ui/dialogs/PopupInstant.h"

#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupInstant* PopupInstant::createFromSnippet(const std::string& name) {
    auto* popup = new PopupInstant;
    if (name != "skip") return popup;
    // Has to be attached before `load`, which asks for it element by element. Ids that begin with
    // btn_ become buttons that close the popup; the others become sprites.
    popup->attachMethod("onCreateControl", [popup](Values& values, Nodes&) {
        const std::string id = values["createControlParameter"].text();
        if (id.rfind("btn_", 0) == 0)
            popup->makeButton(id.c_str(), {popup, &PopupInstant::BackToGamePlay}, popup);
        else
            popup->createSprite(id.c_str());
    });
    popup->load("UI_Resources/skip_popup.xml");
    popup->setPositionCenter();
    return popup;
}

bool PopupInstant::callTargetMethod(const std::string& name) {
    const auto found = m_methods.find(name);
    if (found == m_methods.end()) return false;
    const Method method = found->second;  // it may replace itself
    method(m_values, m_nodes);
    return true;
}

bool PopupInstant::load(const char* layout) {
    if (!UISwallowPopup::load(layout)) return false;
    callTargetMethod("onLoad");
    return true;
}

void PopupInstant::createControl(UIResource* element) {
    // The value exists only during the call; one stored under this name by `addValue` would be
    // overwritten and then erased.
    m_values["createControlParameter"] = element->id;
    callTargetMethod("onCreateControl");
    m_values.erase("createControlParameter");
}

void PopupInstant::loopCheckTouched(float seconds) {
    callTargetMethod("onLoopCheckTouched");
    UISwallowPopup::loopCheckTouched(seconds);
}

void PopupInstant::BackToGamePlay() {
    callTargetMethod("onBackToGamePlay");
    UISwallowPopup::BackToGamePlay();
}

static TourStop stop{"skip", [] { return openPopup(PopupInstant::createFromSnippet("skip")); }};
