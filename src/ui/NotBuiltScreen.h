// A screen or popup that is not built yet: it leaves the scene as it enters, and then calls its end listener.
#pragma once

#include "core/NotBuilt.h"
#include "ui/UIBase.h"

class NotBuiltScreen : public UIBase {
public:
    explicit NotBuiltScreen(const char* name) : m_name(name) {}
    void setEndListener(Callback<> closed) { m_closed = std::move(closed); }
    void onEnter() override;

private:
    const char* m_name;
    Callback<> m_closed;
};
