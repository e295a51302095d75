// The cells of lists. A list keeps its cells, and loads the pictures of those that come into view.
#pragma once

#include <memory>

#include "ui/UIBase.h"

// A layer that calls its owner when it is activated.
class cUICmdTarget : public UIBase {
public:
    void setCommand(Callback<cUICmdTarget*> command) { m_command = std::move(command); }
    // With the click sound. Nothing without an owner, or while a request of the last time is not answered yet.
    virtual void onCallFn();

private:
    Callback<cUICmdTarget*> m_command;
    std::weak_ptr<void> m_press;
};

class cUIScrollitem : public cUICmdTarget {
public:
    // A tap on the list, in points of the window; true takes it.
    virtual bool touchEndedWithLocation(Point at) { return false; }

    virtual void loadSprite() = 0;     // builds what the cell shows
    virtual void removeSprites() = 0;  // and drops it

    bool isLoaded() const { return m_loaded; }
    void setLoaded(bool loaded) { m_loaded = loaded; }

    // --- No list asks for these: ListLook::cell tells the size, and a cell hears of a touch when it ends.
    virtual void setEnable(bool on) {}
    virtual float getItemWidth() const { return 0; }
    virtual float getItemHeight() const { return 0; }
    virtual bool touchBeganWithLocation(Point at) { return false; }
    virtual bool touchMovedWithLocation(Point at) { return false; }

private:
    bool m_loaded = false;
};
