// What the player's level allows and pays. An index past the end answers the last entry, a negative one the first.
#pragma once

struct PlayerTables {
    static int getExchangeRate(int level);
    static int getMachineLimit(int level);
    static int getLevelMachine(int limit);                   // the first level at which the limit grows past it
    static int getLevelMannequin(int index);
    static int getClerkLimit(int level);
    static int getLevelClerk(int index);
    static int getDressRoomLimit(int level);
    static int getLevelDressRoom(int limit);
    static int getHangerLimit(int level);
    static int getLevelHanger(int limit);
    static int getAmountLimitBase(int level);
    static int getAddAPWaitTime(int level);                  // milliseconds
    static int getPopularityMax(int level);
    static int getCreateClientTimeBase(int level);           // milliseconds
    static int getFitemPrice(int index);
    static int getLevelUpPopupState(int level);              // a bit for each thing that the level unlocks
    static int shopCityLevel(int index);
    static int getTotalAPLimitWithLevel(int level);
    static int getDPGameLevelExpTable(int level);
    static int getDPGameRewardExp(int level);
    static int getDPGameRewardGold(int level);
    static int getAllCleanReward(int level);
    static int getAllCleanGoldReward(int level);
    static int getOrderManageTime(int step);
    static int getOrderManageViral(int kind, int step);
    static int getOrderManageCashViral(int kind, int step);
    static int getCabinetLimit(int level) { return 0; }
};
