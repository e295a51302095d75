// A request to the game server: its command, the script that answers it, what it tells, and what its answer shall bring
// back unchanged (`reply->asked()`).
//
//     Request("chknickname", Procedure::user, {nickname}, {change, nickname}).send(&KivoCallBackUser::callBackCheckNickname);
//
// Nearly all begin with the player's id: these are a `PlayerRequest`. One that is never sent undoes itself.
#pragma once

#include <concepts>
#include <initializer_list>
#include <map>
#include <string>
#include <type_traits>
#include <vector>

#include "network/CallBackFuncManager.h"
#include "network/KivoSendData.h"

// The server's scripts, by their numbers.
enum class Procedure {
    user, item, clerk, recipe, clerkwork, perk, collection, social, poppoint, quest,
    push, lumo, magicbox, event, guest, rider, rival, mercenary, battlezone, ordersheet,
    equipment, market, rental, guild, notice, arena, box, pet, research, dev,
};

class Request {
public:
    // A value on its way out. A flag travels as 1 or 0.
    struct Item {
        Item(const char* text) : value(text) {}
        Item(std::string text) : value(std::move(text)) {}
        Item(engine::Value any) : value(std::move(any)) {}
        template <std::integral T>
        Item(T number) : value(static_cast<int64_t>(number)) {}
        template <class T>
            requires std::is_enum_v<T>
        Item(T number) : value(static_cast<int64_t>(number)) {}
        template <std::floating_point T>
        Item(T number) : value(number) {}
        Item(std::initializer_list<Item> items) : value(valueOf(items)) {}
        template <class T>
        Item(const std::vector<T>& items) : value(valueOf(items)) {}

        engine::Value value;

    private:
        template <class Items>
        static engine::Value valueOf(const Items& items) {
            engine::ValueList list;
            for (const auto& item : items) list.push_back(Item(item).value);
            return list;
        }
    };

    // Numbers travel as numbers, texts as texts, and braces within the values as lists. The context may be a single
    // value without braces.
    Request(std::string command, Procedure procedure, std::vector<Item> values = {}, Item context = {})
        : data(std::move(values)), echo(std::move(context)), m_procedure(procedure) {
        m_open.command = std::move(command);
    }
    ~Request();
    Request(const Request&) = delete;
    Request& operator=(const Request&) = delete;

    std::vector<Item> data;             // the values; nothing is sent for an empty one
    Item echo;                          // the context, likewise
    std::map<std::string, Item> more;   // fields beside these

    // Puts back what was changed before the answer, when the server refuses or the request is lost on the way.
    Request& refused(Callback<> undo) { return m_open.undo.push_back(std::move(undo)), *this; }
    // Hears the end of this one request, once, whatever it is: return code and answer, both empty for a lost one.
    Request& then(RequestHTTP::Listener heard) { return m_open.then.push_back(std::move(heard)), *this; }
    Request& cover(Node* screen);       // with a waiting overlay, until the answer has taken effect

    void send();
    void send(RequestHTTP::Listener listener);  // takes the answer of this one request

    // With the command's handler, a function of a class that has a `sharedCallBack`.
    template <class Family>
    void send(void (Family::*handler)(CommonMap)) {
        registerHandler(handler);
        send();
    }

    // For timers: nothing goes out while the same request is open. Answers whether it did.
    template <class... Handler>
    bool sendOnce(Handler... handler) {
        if (isOpen()) return false;
        send(handler...);
        return true;
    }

private:
    template <class Family>
    void registerHandler(void (Family::*handler)(CommonMap)) {
        CallBackFuncManager::getInstance()->AddFunc(
            m_open.command, [handler](CommonMap reply) { (Family::sharedCallBack()->*handler)(reply); });
    }
    bool isOpen() const;

    Procedure m_procedure;
    RequestHTTP m_open;
    bool m_sent = false;
    std::vector<Weak<Node>> m_covered;
};

// The base of a family's reply handlers: class KivoCallBackStand : public ReplyHandlers<KivoCallBackStand>.
template <class Family>
class ReplyHandlers {
public:
    static Family* sharedCallBack() {
        static auto* const handlers = new Family;
        return handlers;
    }
};
