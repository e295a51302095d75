// A popup that is put together where it is needed: named functions say what it does, named values and nodes are what
// they work on.
//
//     auto* popup = new PopupInstant;
//     popup->attachMethod("onLoad", [](auto& values, auto& nodes) { … });
//     popup->load("UI_Resources/skip_popup.xml");
//
// It calls "onLoad", "onCreateControl" for each element of its layout ("createControlParameter" is the element's name),
// "onLoopCheckTouched" each frame, and "onBackToGamePlay" before it closes.
//
// Rests: only the tour opens it at present.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/Value.h"
#include "ui/UIBasePopup.h"

class PopupInstant : public UISwallowPopup {
public:
    using Values = std::map<std::string, engine::Value>;
    using Nodes = std::map<std::string, Ptr<Node>>;
    using Method = std::function<void(Values&, Nodes&)>;

    // "skip" asks whether to skip what is shown; any other name gives an empty popup.
    static PopupInstant* createFromSnippet(const std::string& name);

    // What has a name keeps it: the first value and the first method stand, the last node does.
    void addValue(const std::string& name, engine::Value value) { m_values.emplace(name, std::move(value)); }
    void attachMethod(const std::string& name, Method method) { m_methods.emplace(name, std::move(method)); }
    void addProperty(const std::string& name, Node* node) { m_nodes[name] = node; }
    bool callTargetMethod(const std::string& name);  // false when there is none

    bool load(const char* layout) override;
    void createControl(UIResource* element) override;
    void BackToGamePlay() override;

protected:
    void loopCheckTouched(float seconds) override;

private:
    Values m_values;
    Nodes m_nodes;
    std::map<std::string, Method> m_methods;
};
