// What the popups share that are put together in one expression, from `create` to `show`.
#pragma once

#include <string>

#include "core/KivoSoundManager.h"
#include "engine/Scene.h"
#include "engine/Widget.h"
#include "ui/KivoUtilityUi.h"
#include "ui/dialogs/CommonPopup.h"

// P is the popup itself; Component tells what it was built of.
template <class P, class Component>
class BuiltPopup : public CommonPopup {
public:
    using Pressed = Callback<P*>;
    using LoadCompleted = Callback<UIContiner*, const Component&>;

    static P* create(const std::string& layout = P::kLayout) { return make<P>()->setXml(layout); }
    P* setXml(const std::string& layout) { return m_xmlFile = layout, self(); }
    P* setAnimation(bool popsIn) { return m_animation = popsIn, self(); }
    P* setNotChangeMainIconVisible() { return m_restoreHud = false, self(); }  // the HUD stays hidden afterwards
    // May add to what was built.
    P* setOnLoadCompletedListener(LoadCompleted listener) { return m_onLoadCompleted = std::move(listener), self(); }

    P* show(Node* parent, int z) {  // null: the running scene
        if (!parent) parent = engine::runningScene();
        if (parent) parent->add(this, z, P::kTag);
        m_component.popup = self();
        load(m_xmlFile.c_str());
        setPositionCenter();
        placeCostBar();
        layOut();
        if (m_animation) KivoUtility::setPopupAnimation(this);
        m_onLoadCompleted(layout(), m_component);
        return self();
    }

protected:
    virtual void layOut() = 0;  // the layout is loaded, and the popup has its size
    static void click() { playSound(kClickSound); }

    Component m_component;
    std::string m_xmlFile;

private:
    P* self() { return static_cast<P*>(this); }

    bool m_animation = true;
    LoadCompleted m_onLoadCompleted;
};
