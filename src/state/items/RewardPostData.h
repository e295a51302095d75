// A reward as the server writes it, a type and a text, and the icon that shows it.
//
//     RewardPostData reward(RewardType::equipment, "[205,3]");   // three pieces of gear 205
#pragma once

#include <string>

// The numbers of rewards in letters, events and the guild's weeks. Boxes have others, see BoxItemType.
enum class RewardType {
    gold = 1,
    cash = 2,
    furniture = 3,
    hearts = 4,
    cashLetter = 5,
    friendGift = 6,
    energy = 7,
    mercenary = 8,
    item = 9,
    box = 10,
    equipment = 11,
    ticket = 12,
    ticketHigh = 13,
    exp = 14,
    mercenaryByIndex = 15,
    several = 17,
    chooseEquipment = 18,
    medal = 20,
    ticketTheme = 21,
    secondBox = 23,
    standBoost = 19,
    specialPoints = 24,
    ticketPremium = 25,
    researchBoost = 26,
    all = 27,
    realTicket = 99,
};

// The picture of what is counted: money, energy, experience, tickets. Null for a reward that has a picture of its own.
enum class RewardPicture { small, large };
const char* rewardPicture(RewardType type, RewardPicture size);

struct RewardPostData {
    RewardPostData() = default;
    RewardPostData(RewardType type, const std::string& text);

    RewardType type{};
    int rewardId = 0, rewardCount = 0, rewardExtra = 0;
    int itemKind = -1;
    std::string imgFolder, imgFile;
    bool isLocalImage = false;                    // else it may have to be downloaded first
    float imgScale = 1;

private:
    void postDataParser(const std::string& text);
    void setImgFilePath();
    void setLocalImgFilePath();
};
