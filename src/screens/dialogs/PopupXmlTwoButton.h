// The questions of the layout files, by kind: a line or two, often a price, yes and no. What each kind says and does
// stands in PopupXmlTwoButton.cpp.
//
// Rest: kLearnTraining, kFire, kRestoreMaterials to kFriendTerms, kMessage2 to kGiveGifts, kBuyRecipe, kBuyRecipe2 and
// kShowcase. Only the tour asks them at present.
//
//     openPopup(new PopupXmlTwoButton(PopupXmlTwoButton::kSellRider, {.text = rider->name, .key = key}), {.tag = Tag::question});
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "state/Cost.h"
#include "ui/Popups.h"
#include "ui/UIBasePopup.h"

// What a question is about; each kind reads only its own.
struct QuestionValues {
    std::string text{};       // a name
    Cost price{};
    std::string storePrice{}; // as the store writes it, with the currency
    int id = 0;               // of the NPC, clerk, rider, training or bonus
    int index = 0;            // in the list that asked
    int64_t key = -1;         // on the server; of a friend his member number
    int key2 = 0;
    Callback<> yes{};         // in place of what the kind does
};

class PopupXmlTwoButton : public UISwallowPopup {
public:
    enum tPopXmlTwoBtn {
        kNeedGold = 0, kNeedCash = 1, kBuyGold = 2, kBuyCash = 3, kLearnTraining = 4, kHire = 6, kFire = 7,
        kClerkLevel = 8, kFewGifts = 9, kRejoin = 12, kRestoreMaterials = 17, kRestoreProducts = 18, kFriendTerms = 19,
        kMessage = 20, kMessage2 = 21, kRecommender = 23, kAddWriter = 24, kDeleteEntry = 25, kMenuIdea = 26,
        kBuyBuff = 27, kMoreRequests = 28, kGiveGifts = 29, kBuyRider = 30, kSellRider = 31, kPlaceRider = 32,
        kKeepRider = 33, kBuyRecipe = 34, kBuyRecipe2 = 35, kFinishDelivery = 36, kShowcase = 37,
    };
    explicit PopupXmlTwoButton(int kind, QuestionValues values = {});

    void onBuyYes();                               // as if the player had tapped it
    void onClose();

    // --- The answers of the server. The popup then only tells what has happened.
    void empOk();                                  // hired
    void fireOk();                                 // dismissed
    void callbackRecommender(bool known, const std::string& text);

    // --- What the host's keyboard brings
    void recvJNIText(const std::string& recommender);
    void setAlertLabelRecommender(bool show);      // there is no such recommender

    void BackToGamePlay() override;
    void createControl(UIResource* element) override;

private:
    struct Question;
    static const Question kQuestions[];
    static const Question& questionOf(int kind);

    Label* addLine(const std::string& text, double height, float size);
    void becomeNotice(const std::string& text);

    // --- What a kind has besides its lines
    void addPrice();
    void addHiring();
    void addLevels();
    void addNeededGifts();
    void goForGifts();
    void addRecommenderField();
    void addGiftCount();
    std::string giftLine(std::string_view key) const;
    void giftCountControl(bool up, int step);
    int usefulGifts() const;
    void holdButtons(float);

    // --- What yes does; false keeps the popup open until the answer.
    bool openGoldShop();
    bool openCashShop();
    bool buyGold();
    bool learnTraining();
    bool hire();
    bool fire();
    bool raiseClerk();
    bool rejoin();
    bool writeMessage();
    bool sendRecommender();
    bool buyBuff();
    bool moreRequests();
    bool giveGifts();
    bool buyRider();
    bool sellRider();
    bool placeRider();
    bool finishDelivery();

    const int m_kind;
    const QuestionValues m_values;
    const Question& m_question;
    std::vector<Label*> m_lines;                   // these are children
    cUIButtonAction *m_yes = nullptr, *m_no = nullptr;
    Label *m_recommender = nullptr, *m_recommenderAlert = nullptr, *m_giftLabel = nullptr;
    KivoSpriteTouch *m_field = nullptr, *m_plus = nullptr, *m_minus = nullptr;
    int m_gifts = 0;
};
