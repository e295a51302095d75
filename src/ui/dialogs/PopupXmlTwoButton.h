// The questions of the layout files, by kind.
#pragma once

#include <string>

#include "ui/NotBuiltScreen.h"
#include "ui/Popups.h"

class PopupXmlTwoButton : public NotBuiltScreen {
public:
    enum Kind { kHire = 6, kFire = 7, kGreeting = 14, kRecommender = 23 };

    explicit PopupXmlTwoButton(int kind) : NotBuiltScreen("PopupXmlTwoButton"), m_kind(kind) {}

    // The open one of this kind; null without one.
    template <int kind>
    static PopupXmlTwoButton* open() {
        return findOnFloor<PopupXmlTwoButton>(
            Tag::question, [](const PopupXmlTwoButton& popup) { return popup.m_kind == kind; });
    }

    // --- What the host brings
    void setEditDiary(const std::string& greeting) NOT_BUILT();
    void recvJNIText(const std::string& recommender) NOT_BUILT();
    void setAlertLabelRecommender(bool show) NOT_BUILT();        // there is no such recommender
    void resetMyProfilePic(Texture* photo) NOT_BUILT();

private:
    int m_kind;
};
