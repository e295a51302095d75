// The questions that are made in code, by type: a window with a text, yes and no, and often a price.
//
//     auto* question = openPopup(new PopupTwoButton(PopupTwoButton::kLuckyBox), {.tag = Tag::question});
//     question->setLuckyBox(box, kTickets, 1);
#pragma once

#include <cstdint>
#include <string>

#include "ui/UIBasePopup.h"

class PopupTwoButton : public UISwallowPopup {
public:
    enum Type {
        kChargeCash = 0, kChargeGold = 1, kDecoCash = 5, kDecoGold = 6, kDecoHearts = 7, kAllCash = 8, kAllGold = 9,
        kAllHearts = 10, kSale = 11, kSystemAlert = 30, kScreenshot = 33, kFinishQuest = 34, kDeliveryZone = 35,
        kLuckyBox = 36, kAllPosts = 37,
    };
    explicit PopupTwoButton(int type, bool smallWindow = false);

    // What a purchase is about. A piece of furniture of some kinds takes the place of the old one, and the popup says
    // so.
    void initItemBuyWithID(int image, int64_t price, int frames, int frameTime, int kind);
    void addNotice(const std::string& text);  // a line below the question: what to know before one says yes
    void setLuckyBox(int box, int costType, int64_t price);
    void setQuestData(int quest, int step, int64_t price);

    Node* yesButton() const { return m_yes; }
    void answered(bool yes);

private:
    struct Question;
    static const Question kQuestions[];
    static const Question& questionOf(int type);

    void addWindow(bool small);
    void addPrice(int64_t price);
    void close();

    void charge(bool yes);
    void decorate(bool yes);
    void decorateFloor();
    void finishQuest(bool yes);
    void followLink(bool yes);
    void buyZone(bool yes);
    void buyLuckyBox(bool yes);
    void receivePosts(bool yes);
    void screenshotSeen(bool yes);

    const int m_type;
    const Question& m_question;
    Node* m_window = nullptr;  // these are children
    Node* m_yes = nullptr;
    Label* m_text = nullptr;
    Sprite* m_costPanel = nullptr;
    Sprite* m_currency = nullptr;
    int64_t m_amount = 0;      // the price
    int m_box = -1, m_costType = 0;
    int m_quest = -1, m_step = -1;
};
