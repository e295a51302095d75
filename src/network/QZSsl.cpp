#include "network/QZSsl.h"

#include <iterator>
#include <utility>

#include "core/KivoUtilityScene.h"
#include "engine/Log.h"
#include "network/KivoSendData.h"
#include "network/Reply.h"
#include "state/player/PlayerLogin.h"

QZSsl* QZSsl::sharedQZSsl() {
    static auto* const instance = new QZSsl;
    return instance;
}

const char* QZSsl::getProcedureName(int procedure) {
    static constexpr const char* names[] = {
        "user",      "item",   "clerk",  "recipe",     "clerkwork",  "perk",      "collection", "social",
        "poppoint",  "quest",  "push",   "lumo",       "magicbox",   "event",     "guest",      "rider",
        "rival",     "mercenary", "battlezone", "ordersheet", "equipment", "market", "rental", "guild",
        "notice",    "arena",  "box",    "pet",        "research",   "dev",
    };
    return procedure >= 0 && procedure < std::ssize(names) ? names[procedure] : nullptr;
}

void QZSsl::insertMsgQueue(QZSSLMSG reply) {
    const std::lock_guard lock(m_mutex);
    m_replies.push_back(std::move(reply));
}

void QZSsl::pooling() {
    std::unique_lock lock(m_mutex);
    if (m_replies.empty()) return;
    const QZSSLMSG reply = std::move(m_replies.front());
    m_replies.pop_front();
    lock.unlock();
    executeMsg(reply);
}

void QZSsl::executeMsg(const QZSSLMSG& message) {
    PlayerLogin& state = *PlayerLogin::sharedData();
    Reply reply;
    const bool isUseless = state.replyError || message.data.empty();  // a server that fails may answer with nothing
    const Reply::Reading reading = isUseless ? Reply::Reading::broken : reply.read(message.data);
    if (reading == Reply::Reading::whole) {
        Answers::take(message.request, reply);
        // A new session shows what became of the request that was given up; at the title, and with "init", one begins
        // anyway.
        const bool isSessionOld = KivoUtility::floorNode() && reply.command() != "init";
        if (std::exchange(m_hasGivenUp, false) && isSessionOld) Answers::giveUp();
        return;
    }

    engine::log(std::string("network: dropped an answer of ") + getProcedureName(message.procedure));
    if (!KivoSendData::lost(message.request)) return;
    if (reading != Reply::Reading::cutShort) {
        m_hasGivenUp |= message.wasSent;
        return;
    }
    // Nobody knows what it would have told: the game cannot go on with this session.
    state.replyError = true;
    Answers::giveUp();
}
