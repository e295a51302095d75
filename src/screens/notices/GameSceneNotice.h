// The notice board: the server's notices as pictures, one page at a time. A tap on a picture follows its link.
#pragma once

#include <vector>

#include "data/InstanceManager.h"
#include "state/NoticeDataManager.h"
#include "ui/UIBasePopup.h"

class GameSceneNotice : public UISwallowPopup {
public:
    // It also opens by itself after loading. Then its close button leads back to the first page before it closes.
    explicit GameSceneNotice(bool byPlayer);
    static void notAgainToday();  // by itself

    void createControl(UIResource* element) override;
    void reLoad();  // there are other notices
    void BackToGamePlay() override;

protected:
    virtual std::vector<NoticeData> pages() const { return NoticeDataManager::getInstance()->getNoticeList(); }

private:
    void showPage(int page);
    void turn(int by);
    void toggleMark();
    void gotoUrl();

    const bool m_byPlayer;
    std::vector<NoticeData> m_pages;
    int m_page = -1;
    Ptr<Label> m_pageLabel;
    Ptr<Node> m_picture;
    InstanceManager::Entry m_entry{"GameSceneNotice", this};
};
