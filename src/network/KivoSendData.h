// Puts requests together, sends them, and knows those that wait for their answer. Screens send through `Request`.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Engine.h"
#include "core/NotBuilt.h"
#include "core/Press.h"
#include "engine/Value.h"
#include "network/Reply.h"

class LoadingLayer;

// One request that waits for its answer, with all who want to hear of it.
struct RequestHTTP {
    using Listener = Callback<int, CommonMap>;  // return code and answer

    std::string command;
    engine::Value data;              // what it asked with, to tell the same request again
    Listener listener;               // takes the answer, as a handler does
    std::vector<Callback<>> undo;    // after a refusal or a loss
    std::vector<Listener> then;      // at the very end; a lost request has an empty answer
    std::vector<Ptr<LoadingLayer>> covers;
    Press::Token press;              // the button that sent it rests meanwhile
    std::string session;             // the login that it belongs to
    bool carriesActivity = false;
};

class KivoSendData {
public:
    // Adds to "mode", "data" and what else there is the fields that every request has, and sends it. The floor takes no
    // touches until an answer comes.
    static void callCommonProcess(engine::ValueMap fields, int procedure, RequestHTTP request);

    static bool isOpen(std::string_view command, const engine::Value& data);
    static bool isNeedSesskeyDB(std::string_view command);

    // The request that an answer belongs to, no longer open; false when nobody waits for it any more.
    static bool take(int number, RequestHTTP& request);
    static void response(const RequestHTTP& request, Reply* reply);  // undoes what was refused, and tells the listener
    static void settleActivity(const RequestHTTP& request, const Reply& reply);
    static void finish(const RequestHTTP& request, Reply* reply);    // when the answer has taken effect
    static void lost(int number);                                    // no answer will ever come

    static void callConfirmLevelUp() NOT_BUILT();
    static void visitTimeLoad(const std::string& user) NOT_BUILT();  // when he was here the last time
    static void callGetPackageItem(int opens, int tab) NOT_BUILT();  // what is for sale; its answer opens a shop

    // Before a purchase in the store: the key that it carries.
    static void callGetPaymentKey(const std::string& product, float price);
    static void callEventReward(int event, const std::string& code) NOT_BUILT();       // event 2: a coupon's number
    static void callChangeNickName(const std::string& nickname) NOT_BUILT();           // the platform's has changed
    static void callAppPlayFriendsInfo(int64_t member, const std::string& friends) NOT_BUILT();
    static void callLumoAcceptReward(int64_t inviter) NOT_BUILT();                     // his invitation was accepted
    static void callLumoInviteReward() NOT_BUILT();

    // As a text that travels inside another request.
    static std::string getJsonString(const engine::Value& value);
};
