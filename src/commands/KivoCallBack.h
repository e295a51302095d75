// Hands each answer of the server to whoever waits for it, and applies what every answer may tell: the server's clock,
// the player's totals, the achievements.
#pragma once

#include <string>

#include "network/Reply.h"

namespace engine {
class Text;
}

class KivoCallBack {
public:
    static KivoCallBack* sharedCallBack();

    static void processWithRecivedData(int request, CommonMap reply);  // by the request's number

    // The totals in "sdata". What is absent or below 0 changes nothing.
    static void updateUserData(CommonMap reply);
    static void setClock(const std::string& date);  // YYMMDDhhmmss

    // Shows the text of a refusal, if it has one.
    static void showErrorMsg(CommonMap reply);

    // --- The answers to general requests (KivoCallBackGeneral.cpp)
    void callBackSaveActivity(CommonMap reply);
    void callBackSaveActivityNotLevelUp(CommonMap reply);
    void callBackLeveleventrewardlist(CommonMap reply);
    void callBackGetPaymentKey(CommonMap reply);  // on to the store
    static void callBackOrderListO(int code, CommonMap reply);
    static void callBackOrderListR(int code, CommonMap reply);
    void callBackVisitTerm(CommonMap reply);
    static bool checkBonusFriend();
    void callBackAppEnterForeground(CommonMap reply);
    void callBackDefaultTileInfo(CommonMap reply);
    void callBackDefaultFurnitureInfo(CommonMap reply);
    void callBackPurchaseFunctionalItem(CommonMap reply);
    void callBackInbox(CommonMap reply);
    void callBackChangeNickName(CommonMap reply);
    void callBackSystemAlert(CommonMap reply);

    // --- Readers with defaults of their own, which handlers rely on. For new code, `Row` has simpler ones.
    // By name. An absent one gives -1, an empty text or a row that is not there, and a line in the log.
    static int getValueIntegerFromMap(const Row& map, const std::string& key);  // 0 for another kind, or beyond 32 bits
    static int64_t getValueLongLongFromMap(const Row& map, const std::string& key);
    static std::string getValueStringFromMap(const Row& map, const std::string& key);
    static std::string getValueObjectFromMap(const Row& map, const std::string& key);
    static engine::Text* getValueObjectPointFromMap(const Row& map, const std::string& key);  // null for another kind
    static double getValueDoubleFromMap(const Row& map, const std::string& key);   // 0 for what is not a real number
    static float getValueFloatFromMap(const Row& map, const std::string& key);
    static int covertIntFromNumber(const Row& map, const std::string& key);        // -2 for another kind
    static Row getValueListFromMap(const Row& map, const std::string& key);
    static Row getValueMapFromMap(const Row& map, const std::string& key);

    // By place.
    static int getElementIntergerFromList(const Row& list, int index);
    static int64_t getElementLongLongFromList(const Row& list, int index);
    static std::string getElementStringFromList(const Row& list, int index);
    static std::string getElementObjectFromList(const Row& list, int index);
    static engine::Text* getElementObjectPointFromList(const Row& list, int index);
    static float getElementFloatFromList(const Row& list, int index);
    static Row getElementListFromList(const Row& list, int index);
    static Row getElementMapFromList(const Row& list, int index);
    static engine::ValueMap getElementDictFromList(const Row& list, int index);    // all values as texts
    static int getConvertedIntFromList(const Row& list, int index);                // of a text; -1 for another kind

    // The whole numbers of a list in JSON, with the lists within it; all else is left out. Empty for another text.
    static engine::Value getArrayFromJsonString(const std::string& text);

private:
    static void applyClock(const Row& totals);
};
