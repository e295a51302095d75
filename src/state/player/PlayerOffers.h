// What the player buys in the store, and the offers, presents and rewards that come round.
#pragma once

#include <cstdint>
#include <string>

#include "state/KivoValue.h"

class PlayerOffers {
    KIVO_VALUE(bool, getIsMonthSale, setIsMonthSale, false)  // monthly sale running
    KIVO_VALUE(int, getMonthSaleState, setMonthSaleState, 0)  // monthly sale state
    KIVO_VALUE(int, getMonthSaleRewardGold, setMonthSaleRewardGold, 0)  // monthly sale gold reward
    KIVO_VALUE(int, getMonthSaleRewardKey, setMonthSaleRewardKey, 0)  // monthly sale key reward
    KIVO_VALUE(bool, getIsDailySale, setIsDailySale, false)  // daily sale offer open
    KIVO_VALUE(int, getDailyItem, setDailyItem, 0)  // daily sale product, sent with a cash purchase
    KIVO_VALUE(int, getDailyCash, setDailyCash, 0)  // daily sale amount, sent with a cash purchase
    KIVO_VALUE(std::string, getGiftFriend, setGiftFriend, "0")  // the friend who receives a gift purchase
    KIVO_VALUE(bool, getIsShowCashback, setIsShowCashback, false)  // cash-back offer visible
    KIVO_VALUE(bool, get_StateFirstBuy, set_StateFirstBuy, false)  // a first purchase was made
    // The running purchase is the first-purchase offer.
    KIVO_VALUE(bool, get_SelectFirstBuy, set_SelectFirstBuy, false)
    KIVO_VALUE(int, getm_iMonthlyRemain, setm_iMonthlyRemain, 0)  // days left of the monthly cash product
    KIVO_VALUE(bool, getm_bMonthlyCashReceived, setm_bMonthlyCashReceived, false)  // today's monthly cash received
    // The monthly cash product is being bought.
    KIVO_VALUE(bool, getm_bSelectMonthlyCash, setm_bSelectMonthlyCash, false)
    KIVO_VALUE(int, getm_bConsumeBonusLock, setm_bConsumeBonusLock, 0)  // lock state of the consumption bonus
    KIVO_VALUE(bool, getIsPromotionReward, setIsPromotionReward, false)  // promotion reward waiting
    KIVO_VALUE(bool, get_IsCheckDailyBonus, set_IsCheckDailyBonus, false)  // joined-days check answered
    KIVO_VALUE(int, getCouponResult, setCouponResult, 0)  // the server's last word about a coupon

public:
    static PlayerOffers* sharedData();

    std::string purchaseProduct = "0";         // that the player is buying in the store; "0" or empty: none
    float purchasePrice = 0;
    void forgetPurchase() { purchaseProduct = "0", purchasePrice = 0; }
    void setM_selectGold(int package) { m_selectGold = package; }
    int getM_selectGold() const { return m_selectGold; }
    void updateIsShowCashBack();
    void setM_strEventPromotionUrl(const std::string& url) { m_eventPromotionUrl = url; }
    const std::string& getM_strEventPromotionUrl() const { return m_eventPromotionUrl; }
    int eventNoticeState = 0;

    bool checkDailyBonus();
    int dailyBonusCombo = 1;
    int getM_nDailyBonusCombo() const { return dailyBonusCombo; }
    bool checkGetFreeItem();
    void setM_getFreeItemString(const std::string& text) { m_freeItemString = text; }
    const std::string& getM_getFreeItemString() const { return m_freeItemString; }
    void setM_FitemCode(int code) { m_fitemCode = code; }
    int getM_FitemCode() const { return m_fitemCode; }
    unsigned getM_remainAdCnt() const { return m_remainAdCnt; }
    void setM_remainAdCnt(unsigned count) { m_remainAdCnt = count; }
    void sutractRemainAdCnt() { if (m_remainAdCnt > 0) --m_remainAdCnt; }
    int64_t getM_remainWing() const { return m_remainWing; }
    void setM_remainWing(int64_t time) { m_remainWing = time; }
    int getAmountSaleOnce() const { return m_remainWing <= 0 ? 1 : 2; }

private:
    std::string m_eventPromotionUrl, m_freeItemString;
    int64_t m_remainWing = 0;
    int m_selectGold = 0, m_fitemCode = 0;
    unsigned m_remainAdCnt = 0;
};
