// What is called back: a function and the object it works on.
//
//     Callback<> done{this, &Shop::refresh};
//     Callback<> paid{this, [this, id] { … }};
//
// It does not own its target and is silent once the target has died. While it runs, target and function are held, so a
// screen may remove itself inside its own button and go on using its members. A function may take fewer arguments than
// it is handed.
#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <tuple>
#include <type_traits>

#include "engine/Ref.h"

namespace engine {

namespace detail {

// Calls `function` with as many of the arguments, from the first on, as it takes.
template <class R, size_t Count, class F, class Tuple>
R callWithFirst(F&& function, Tuple&& arguments) {
    return [&]<size_t... I>(std::index_sequence<I...>) -> R {
        if constexpr (std::is_invocable_v<F&, std::tuple_element_t<I, std::remove_reference_t<Tuple>>...>) {
            return static_cast<R>(
                std::invoke(function, std::forward<std::tuple_element_t<I, std::remove_reference_t<Tuple>>>(
                                          std::get<I>(arguments))...));
        } else {
            static_assert(Count > 0, "the function takes other arguments than it is handed");
            return callWithFirst<R, Count - 1>(function, std::forward<Tuple>(arguments));
        }
    }(std::make_index_sequence<Count>{});
}

using FunctionKey = std::array<unsigned char, 2 * sizeof(void*)>;

}  // namespace detail

// A callback that answers an R; a dead target answers the neutral value.
template <class R, class... Args>
class CallbackTo {
public:
    CallbackTo() = default;
    CallbackTo(std::nullptr_t) {}

    // `function` is a member function of the target, or any closure about it.
    template <class T, class F>
    CallbackTo(T* target, F function) {
        if (!target) return;
        auto body = std::make_shared<Bound<T, F>>(target, std::move(function));
        if constexpr (std::is_member_function_pointer_v<F>) {
            static_assert(sizeof(F) <= sizeof(detail::FunctionKey));
            std::memcpy(body->key.data(), &body->function, sizeof(F));
            body->byKey = true;
        }
        m_body = std::move(body);
    }

    // A plain function, or a closure that holds nothing: it works on no object.
    template <class F>
        requires(!std::is_same_v<std::remove_cvref_t<F>, CallbackTo> && std::is_empty_v<std::remove_cvref_t<F>>)
    CallbackTo(F function) : m_body(std::make_shared<Free<F>>(std::move(function))) {}
    CallbackTo(R (*function)(Args...)) {
        if (function) m_body = std::make_shared<Free<R (*)(Args...)>>(function);
    }

    R operator()(Args... args) const {
        const std::shared_ptr<Body> body = m_body;
        if (!body || !body->alive()) return R();
        Hold hold(body->target.get());
        return body->call(std::forward<Args>(args)...);
    }

    // Whether there is something to call: it was set, and its target lives.
    explicit operator bool() const { return m_body && m_body->alive(); }

    Ref* target() const { return m_body ? m_body->target.get() : nullptr; }

    // Equal are copies of one callback, and callbacks of the same target and member function.
    friend bool operator==(const CallbackTo& a, const CallbackTo& b) {
        if (a.m_body == b.m_body) return true;
        return a.m_body && b.m_body && a.m_body->byKey && b.m_body->byKey && a.m_body->key == b.m_body->key &&
               a.target() && a.target() == b.target();
    }

private:
    struct Body {
        explicit Body(Ref* on) : target(on), bound(on != nullptr) {}
        virtual ~Body() = default;
        virtual R call(Args... args) = 0;
        bool alive() const { return !bound || target.get(); }
        Weak<Ref> target;
        bool bound;
        bool byKey = false;
        detail::FunctionKey key{};
    };
    template <class T, class F>
    struct Bound final : Body {
        Bound(T* on, F f) : Body(on), object(on), function(std::move(f)) {}
        R call(Args... args) override {
            if constexpr (std::is_member_function_pointer_v<F>) {
                auto onObject = [this](auto&&... rest) -> decltype(std::invoke(
                                                          function, object, std::forward<decltype(rest)>(rest)...)) {
                    return std::invoke(function, object, std::forward<decltype(rest)>(rest)...);
                };
                return detail::callWithFirst<R, sizeof...(Args)>(onObject,
                                                                 std::forward_as_tuple(std::forward<Args>(args)...));
            } else {
                return detail::callWithFirst<R, sizeof...(Args)>(function,
                                                                 std::forward_as_tuple(std::forward<Args>(args)...));
            }
        }
        T* object;
        F function;
    };
    template <class F>
    struct Free final : Body {
        explicit Free(F f) : Body(nullptr), function(std::move(f)) {}
        R call(Args... args) override {
            return detail::callWithFirst<R, sizeof...(Args)>(function,
                                                             std::forward_as_tuple(std::forward<Args>(args)...));
        }
        F function;
    };

    std::shared_ptr<Body> m_body;
};

template <class... Args>
using Callback = CallbackTo<void, Args...>;

}  // namespace engine
