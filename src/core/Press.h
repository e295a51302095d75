// One press of a button, for as long as it takes effect. A request that is sent while a handler runs holds the press
// until it is answered, and the button rests as long, so nothing is bought twice.
#pragma once

#include <memory>
#include <utility>

class Press {
public:
    using Token = std::shared_ptr<void>;

    // The press whose handler runs now; null outside of one.
    static const Token& current() { return running(); }

    // While it lives, a handler runs.
    class Handler {
    public:
        Handler() : m_outer(std::exchange(running(), std::make_shared<char>())) {}
        ~Handler() { running() = std::move(m_outer); }
        Handler(const Handler&) = delete;
        Handler& operator=(const Handler&) = delete;
        std::weak_ptr<void> press() const { return running(); }

    private:
        Token m_outer;
    };

private:
    static Token& running() {
        static Token token;
        return token;
    }
};
