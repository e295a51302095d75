// The oldest requests. They name their fields instead of listing them, and their answers say "OK" under "return".
#include <map>

#include "commands/KivoCallBack.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "map/GameScene.h"
#include "network/KivoSendData.h"
#include "network/Request.h"
#include "platform/VXRManagerAndroid.h"
#include "state/KivoGameData.h"
#include "state/RWSocialUserData.h"
#include "state/staff/ClerkInven.h"

namespace {

using Fields = std::map<std::string, Request::Item>;

// Builds a request for one command and sends it with whatever handler the caller adds. With an
// empty pack r.send() gets no argument, which is how requests without a callback go out. Fields
// come by value, so a caller that adds optional ones can build the map first and move it in.
template <class... Handler>
void send(const char* command, Fields fields, Handler... handler) {
    Request r(command, Procedure::user);
    // The map holds one value per name, and emplace keeps the first one, so an optional field
    // added later can't replace a fixed one.
    r.more = std::move(fields);
    r.send(handler...);
}

// Looked up again for each value, so a request carries the state of the moment it is sent. The
// shared object is dereferenced without a check and must exist by then.
KivoGameData& player() { return *KivoGameData::sharedData(); }
// Two ids stand side by side. A game init replaces this one with what the server tells, while
// originalId() is filled only when it was empty and then stays. Don't swap them in a request
// without knowing which one the server expects under that field.
Request::Item userId() { return player().userID(); }
const std::string& originalId() { return player().getM_originalUserID(); }
// The number of the social account, kept apart from both game ids. Requests that use it name their
// field site_id, site_uid, rid or wid.
const std::string& memberNumber() { return RWSocialUserData::sharedRWSocialUserData()->getUserId(); }
// Takes the widest signed type so that int, unsigned, bool and 64-bit ids all pass through it. A
// bool becomes a digit: text(true) is "1" and text(false) is "0".
std::string text(int64_t number) { return std::to_string(number); }

// The owner's sex, which decides how a new shop looks.
std::string ownerSex() { return text(KivoUtility::myCharacterGender()); }

}  // namespace

// --- Orders between players

void KivoSendData::callOrderable(const std::string& from, const std::string& to) {
    send("orderablelicenses", {{"ouser_id", from}, {"ruser_id", to}});
}

// Both ids come from the player's state, so the caller chooses only the license, the number, the
// type and the message.
void KivoSendData::callSaveOrder(const std::string& license, int count, const std::string& message, int type) {
    Fields fields{{"ouser_id", originalId()}, {"ruser_id", userId()}, {"license_cd", license},
                  {"order_num", text(count)}, {"order_type", text(type)}};
    // Without a message the field is left out altogether instead of being sent empty.
    if (!message.empty()) fields.emplace("order_msg", message);
    send("saveorder", std::move(fields));
}

// Shares the command "orderlist" with callOrderListR. The type tells the two apart, CallType
// repeats it, and each has its own callback. The status is fixed here but can be chosen there.
void KivoSendData::callOrderListO() {
    send("orderlist", {{"user_id", originalId()}, {"type", "order"}, {"status", "0"}, {"CallType", "order"}},
         RequestHTTP::Listener(&KivoCallBack::callBackOrderListO));
}

void KivoSendData::callOrderListR(int status) {
    Fields fields{{"user_id", originalId()}, {"type", "receive"}, {"CallType", "receive"}};
    // Zero or less means no filter: callOrderListR(0) sends three fields, callOrderListR(2) adds a
    // status of "2".
    if (status > 0) fields.emplace("status", text(status));
    send("orderlist", std::move(fields), RequestHTTP::Listener(&KivoCallBack::callBackOrderListR));
}

void KivoSendData::callRefuseOder(int order) {
    send("refuseorder", {{"order_id", text(order)}, {"ruser_id", userId()}});
}

void KivoSendData::acceptOrder(int order) {
    send("receiveorder", {{"order_id", text(order)}, {"ruser_id", originalId()}});
}

// isfree is sent in both cases, as "1" or "0", unlike in callSaveFSlot. The level is the one the
// player has now, so a rise in level has to be stored before this call.
void KivoSendData::callAddLicense(int license, bool isFree) {
    send("addlicense", {{"user_id", userId()}, {"license_cd", text(license)}, {"isfree", text(isFree)},
                        {"uplevel", text(player().getM_level())}});
}

// --- Staff, levels and the shop's size

void KivoSendData::callSaveActivityNotLevelUp(int gold, int exp) {
    send("savenoexp", {{"user_id", originalId()}, {"gold", text(gold)}, {"exp", text(exp)}},
         &KivoCallBack::callBackSaveActivityNotLevelUp);
}

void KivoSendData::callSaveStaff(const std::string& staff, const std::string& nickname, const std::string& job) {
    send("savestaff", {{"user_id", userId()}, {"staff_id", staff}, {"nickname", nickname}, {"job", job}});
}

void KivoSendData::callSaveExt(int sizeX, int sizeY) {
    // Both sizes travel in one field, joined by a caret: 12 and 8 become "12^8".
    send("saveext", {{"user_id", userId()}, {"hsize", text(sizeX) + "^" + text(sizeY)}});
}

void KivoSendData::callConfirmLevelUp() {
    send("confirmlevelup", {{"user_id", userId()}, {"level", text(player().getM_level())}});
}

// Furniture and tiles go out as two JSON texts in one request, so the server gets both halves of
// the layout together.
void KivoSendData::callShopExtendMap(int type, const engine::Value& furniture, const engine::Value& tiles) {
    send("expandmap", {{"user_id", originalId()}, {"furniture_map", getJsonString(furniture)},
                       {"tile_map", getJsonString(tiles)}, {"typeflag", text(type)}});
}

void KivoSendData::saveEtcFuncs() {
    // The string is wrapped in a map first, so that "data" holds a JSON object with the key
    // ConfigData and not a bare string.
    const engine::Value data = engine::ValueMap{{"ConfigData", player().getM_getFreeItemString()}};
    send("saveviewerdata", {{"site_id", memberNumber()}, {"data", getJsonString(data)}});
}

// --- Players and visits

void KivoSendData::callUInfo(const std::string& member) {
    // An empty member stands for the player himself.
    send("uinfo", {{"site_id", member.empty() ? memberNumber() : member}});
}

void KivoSendData::callShopGrade(const std::string& user) { send("getrating", {{"uid", user}}); }

void KivoSendData::callAppEnterForeground() {
    send("reinit", {{"site_id", memberNumber()}}, &KivoCallBack::callBackAppEnterForeground);
}

void KivoSendData::callSaveVisitBonus(int points, int exp) {
    // The friend is not an argument: the bonus goes to whichever shop visitedFriendNumber names at
    // this moment. After a game init that is the player's own number, so it has to be set for the
    // visit first.
    send("vset", {{"site_id", memberNumber()}, {"fsite_id", text(player().visitedFriendNumber)}, {"ap", text(points)},
                  {"exp", text(exp)}});
}

void KivoSendData::visitTimeLoad(const std::string& user) {
    // Stored before sending, so the shop is known by the time an answer comes. A second call
    // before that answer overwrites it.
    player().visitedShopId = user;
    send("visitterm", {{"user_id", originalId()}, {"friend_id", user}}, &KivoCallBack::callBackVisitTerm);
}

void KivoSendData::callSaveFSlot(int slot, bool isFree) {
    Fields fields{{"user_id", originalId()}, {"fcode", text(slot)}};
    // Sent only when true; a slot that was paid for goes out without the field.
    if (isFree) fields.emplace("isfree", "1");
    send("savefslot", std::move(fields));
}

void KivoSendData::callGetFSlot() { send("getfslot", {{"user_id", originalId()}}); }

// --- Items, materials and decoration

void KivoSendData::callMyMtrlLoad() { send("mmylist", {{"user_id", userId()}}); }

void KivoSendData::callDefaultTileInfo() {
    send("dtileinfo", {{"gender", ownerSex()}}, &KivoCallBack::callBackDefaultTileInfo);
}

void KivoSendData::callDefaultFurnitureInfo() {
    send("dmapinfo", {{"gender", ownerSex()}}, &KivoCallBack::callBackDefaultFurnitureInfo);
}

void KivoSendData::callHangerStackLoad() { send("hangerlist", {{"user_id", userId()}}); }

// Either entry may be missing. With only cur_dp in the map the request has user_id, id and cset;
// with neither it still goes out, with the first two alone. The names change on the way: user_dp
// becomes uset and cur_dp becomes cset.
void KivoSendData::callDPSave(unsigned id, const engine::ValueMap& display) {
    Fields fields{{"user_id", originalId()}, {"id", text(id)}};
    if (const auto set = display.find("user_dp"); set != display.end()) fields.emplace("uset", set->second);
    if (const auto set = display.find("cur_dp"); set != display.end()) fields.emplace("cset", set->second);
    send("savedp", std::move(fields));
}

void KivoSendData::callMyItemList() { send("myitemlist", {{"user_id", userId()}}); }

void KivoSendData::callBatchClothesSet(const engine::Value& clothes) {
    // The whole batch is one JSON text in one field, so many pieces cost a single request.
    // callBatchShopDPSetBuyingItem uses the same field name under another command.
    send("batchclothesset", {{"user_id", userId()}, {"batchinfo", getJsonString(clothes)}});
}

void KivoSendData::callBatchShopDPSetBuyingItem(const engine::Value& items) {
    send("batchshopdpset", {{"user_id", userId()}, {"batchinfo", getJsonString(items)}});
}

void KivoSendData::callPurchaseFunctionalItem(unsigned item) {
    send("purchasefitem", {{"user_id", userId()}, {"fitem_cd", text(item)}},
         &KivoCallBack::callBackPurchaseFunctionalItem);
}

void KivoSendData::callMaterialPurchase(const engine::Value& materials) {
    send("mpurchase", {{"user_id", userId()}, {"pinfo", getJsonString(materials)}});
}

void KivoSendData::callMaterialLevelUp(int material) {
    send("mlevelup", {{"user_id", userId()}, {"lcd", text(material)}});
}

void KivoSendData::callUpdateDpGame(int exp) { send("addexpdp", {{"user_id", userId()}, {"exp", text(exp)}}); }

void KivoSendData::callAddPopDeco(int reset) {
    // The experience is fixed at one per call; the caller decides only about the reset.
    send("addpopdeco", {{"user_id", originalId()}, {"exp", "1"}, {"resetflag", text(reset)}});
}

void KivoSendData::callSavePopDesigner() { send("savepopdesigner", {{"user_id", userId()}}); }

void KivoSendData::callAddMagicBox(int box, int currency) {
    send("addmagicbox", {{"user_id", userId()}, {"box_idx", text(box)}, {"money_type", text(currency)}});
}

void KivoSendData::callSaveGoldKey() { send("savegoldkey", {{"user_id", userId()}}); }

// --- Push messages, letters and names

void KivoSendData::callPushDeviceToken() {
    send("addpushoption", {{"user_id", originalId()},
                           {"device_token", VXRManagerAndroid::getInstance()->getGCMRegistrationId()}});
}

void KivoSendData::callDeviceID() {
    // Uses the same field name as callPushDeviceToken for a different value. Only the command
    // tells the server whether it gets the registration for push messages or the id of the device.
    send("infodevicetoken", {{"user_id", originalId()},
                             {"device_token", VXRManagerAndroid::getInstance()->getDeviceID()}});
}

void KivoSendData::callChangePush(const engine::Value& options) {
    send("changepush", {{"user_id", originalId()}, {"push_info", getJsonString(options)}});
}

void KivoSendData::callInsappushdata() { send("insappushdata", {{"user_id", originalId()}}); }

void KivoSendData::callInbox() { send("gblist", {{"rid", memberNumber()}}, &KivoCallBack::callBackInbox); }

void KivoSendData::callLetterSend(const std::string& letter, int kind) {
    // The letter goes to the owner of the shop named by visitedFriendNumber, and the player's own
    // number is the writer. Like callSaveVisitBonus, this depends on where the player is when it
    // is called.
    send("gbsave", {{"rid", text(player().visitedFriendNumber)}, {"wid", memberNumber()}, {"msg", letter},
                    {"mtype", text(kind)}});
}

void KivoSendData::callLetterRemove(int letter) {
    send("gbbatch", {{"site_id", memberNumber()}, {"ridx", ""}, {"didx", text(letter)}});
}

void KivoSendData::callChangeNickName(const std::string& nickname) {
    // The answer goes to KivoCallBack, not to the almost equally named callBackChangeNickname of
    // KivoCallBackUser, which uses up a ticket.
    send("setusernm", {{"site_id", memberNumber()}, {"user_id", originalId()}, {"nickname", nickname}},
         &KivoCallBack::callBackChangeNickName);
}

void KivoSendData::callSystemAlert() { send("getsystemalert", {}, &KivoCallBack::callBackSystemAlert); }

void KivoSendData::callViralUpdate(int type, const engine::Value& friends) {
    send("addlikerate", {{"user_id", originalId()}, {"receive_ids", getJsonString(friends)}, {"typeflag", text(type)}});
}

// --- Rewards for invitations and for other games

void KivoSendData::callXPQromotion(int promotion) {
    // The game's number is read from the table of texts, so it is changed there and not in the
    // code.
    send("checkpromotion", {{"site_id", memberNumber()}, {"promotion_no", text(promotion)},
                            {"game_no", textOf("PROMOTION_GAME_NO")}});
}

void KivoSendData::callLumoAcceptReward(int64_t inviter) {
    // The inviter's number is 64 bits wide up to this point; narrowing it on the way could name
    // another player.
    send("setlumoxreward", {{"site_uid", memberNumber()}, {"s_site_uid", text(inviter)}});
}

void KivoSendData::callLumoInviteReward() { send("setlumoxinvite", {{"site_uid", memberNumber()}}); }

void KivoSendData::callLumoInfoReward() { send("infolumoxreward", {{"site_uid", memberNumber()}}); }
