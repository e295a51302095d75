// The notices of the layout files, by kind: a few lines, often a reward or a price, and one button. What each kind says
// stands in PopupXmlOneButton.cpp. Many kinds rest: only the tour opens them at present.
//
//     openPopup(new PopupXmlOneButton(PopupXmlOneButton::kRiderBought, {.text = rider->name}));
#pragma once

#include <cstdint>
#include <deque>
#include <string>
#include <vector>

#include "ui/UIBasePopup.h"

class UserPhotoSprite;
struct QuestData;

// What a notice is about; each kind reads only its own.
struct NoticeValues {
    int64_t value = 0;                      // an amount, a member, a clerk, or the line of a quest
    int value2 = 0, value3 = 0, value4 = 0;
    std::string text{};                     // a name
};

class PopupXmlOneButton : public UISwallowPopup {
public:
    enum tPopXmlOneBtn {
        kStory = 2,
        kQuestBegins = 3,
        kQuestReward = 4,
        kQuestNotice = 5,
        kCannotMake = 6,
        kNoDessertClerk = 7,
        kNoIceClerk = 8,
        kNoBarista = 9,  // in the order of the furniture's kinds,
        kNoStove = 10,
        kNoPlaceForIce = 11,
        kNoPlaceForCoffee = 12,  // as these are
        kReward = 15,
        kFriendReward = 16,
        kAddPhoto = 17,
        kFriendAsked = 22,
        kRewardIcon = 23,
        kRequestSent = 25,
        kNoJoinYet = 26,
        kSomethingMissing = 29,
        kNeedHearts = 30,
        kNeedPopularity = 31,
        kVisitHearts = 32,
        kBuyWait = 33,
        kNoPlaceLeft = 34,
        kRecommended = 35,
        kRecommender = 36,
        kSevenDays = 37,
        kNewInTown = 38,
        kGiftReceived = 39,
        kGiftThanks = 40,
        kNotOpenYet = 41,
        kBuffBought = 42,
        kOwnLines = 43,
        kTrainingList = 44,
        kTrained = 45,
        kShopInShopUpgraded = 46,
        kOwnedAlready = 47,
        kExtendForGold = 48,
        kExtendForCash = 49,
        kExtendForHearts = 50,
        kClerkLevel = 51,
        kRiderWorks = 52,
        kNoRiderPlace = 53,
        kRiderOnTheRoad = 54,
        kDeliveryLacks = 55,
        kNoMonthly = 56,
        kMonthlyCash = 57,
        kMonthlyTaken = 58,
        kRiderBought = 59,
        kRiderSold = 60,
        kRivalOpened = 61,
        kEventTaken = 62,
        kSerialReward = 63,
        kRiderWelcome = 64,
        kFloorNeedsLevel = 65,
        kBoxContents = 67,
    };
    explicit PopupXmlOneButton(int kind, NoticeValues values = {});

    int kind() const { return m_kind; }
    void setLabelMainText(const std::string& first, const std::string& second);  // in place of the kind's own lines
    static void removeBuyWaitPopup();                            // the store has answered; no other notice goes

    // Shown one after another, each until its button is pressed.
    void addGiftReceive(const std::string& sender, int cash);
    void addGiftThanks(const std::string& sender, int64_t member);

    void BackToGamePlay() override;
    void createControl(UIResource* element) override;
    void resetMyProfilePic(Texture* photo) override;

private:
    struct Notice;
    struct Gift {
        std::string sender;
        int cash = 0;
        int64_t member = 0;
    };
    static const Notice kNotices[];
    static const Notice& noticeOf(int kind);

    void onBtnOk();
    std::string textFor(const char* key) const;
    Label* addLine(const std::string& text, double height, float size, Color color);
    void addButton(UIResource* element);
    void showPhoto(int64_t member);
    void addAmount(const std::string& picture, int64_t amount);

    // --- What a kind has besides its lines (PopupXmlOneButtonContents.cpp)
    void addStory();
    void typed();
    void addQuestTitle();
    void addQuestReward();
    void addPortrait(const QuestData& quest);
    void addReward();
    void addFriendReward();
    void addPhoto();
    void addRewardIcon();
    void addSevenDays();
    void addRecommender();
    void addExtension();
    void addClerkLevel();
    void addBoxContents();
    void addGiver();
    void waitForStore();

    // --- What its button does (PopupXmlOneButtonActions.cpp); false keeps the notice open.
    bool tellStory();
    bool beginQuest();
    bool takeQuestReward();
    bool sendPhoto();
    bool goOnWithFriends();
    bool dropHearts();
    bool toTitle();
    bool claimRecommender();
    bool nextReceived();
    bool nextThanks();
    bool startBuff();
    bool extendShop();
    bool refreshEvent();
    void showGift();

    const int m_kind;
    const NoticeValues m_values;
    const Notice& m_notice;
    const Color m_color;                                         // of its lines
    std::vector<Label*> m_lines;                                 // these are children
    UserPhotoSprite* m_photo = nullptr;
    cUIButtonAction* m_ok = nullptr;
    bool m_photoChanged = false;
    std::string m_story;                                         // that is typed
    bool m_storyTyped = false, m_storyRead = false;
    std::deque<Gift> m_gifts;                                    // the first is shown
};
