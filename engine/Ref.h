// Counted objects, and the pointers that hold them.
//
//     m_panel = make<Panel>(…);      a Ptr member keeps its object
//     Weak<Node> seen = node;        turns null when the object dies
//
// Counts are for the main thread alone; only a Weak may pass through other threads.
#pragma once

#include <atomic>
#include <cstddef>
#include <utility>

namespace engine {

class Ref;

namespace detail {

// Outlives its object, so that a weak pointer can tell whether the object still lives.
struct Life {
    std::atomic<int> holders{1};
    std::atomic<Ref*> object{nullptr};
    void hold() { holders.fetch_add(1, std::memory_order_relaxed); }
    void letGo() {
        if (holders.fetch_sub(1, std::memory_order_acq_rel) == 1) delete this;
    }
};

}  // namespace detail

// The base of everything that is counted. `new` gives one reference. An object may also be held by value, made before
// `main` or ended by plain `delete`.
class Ref {
public:
    Ref() = default;
    Ref(const Ref&) {}  // a copy is counted by itself
    Ref& operator=(const Ref&) { return *this; }
    virtual ~Ref();

    void retain() { ++m_count; }
    void release();

    // Releases one reference when the frame ends.
    void autorelease();

    int references() const { return m_count; }

protected:
    // For destructors that still call others: from here on weak pointers and callbacks take the object for dead.
    void startDying();

private:
    template <class T>
    friend class Weak;
    friend class Hold;
    friend void drainAutoreleased();

    detail::Life* life();

    int m_count = 1;
    int m_pooled = 0;
    detail::Life* m_life = nullptr;
};

// Makes an object that lives until the frame ends, unless somebody holds it: `add(make<Sprite>("box"))`.
template <class T, class... Args>
T* make(Args&&... args) {
    T* object = new T(std::forward<Args>(args)...);
    object->autorelease();
    return object;
}

// Ends the references given to `autorelease`; the loop calls it at the end of each frame.
void drainAutoreleased();

// Holds a reference. T may still be incomplete where the pointer is only declared, copied or dropped.
template <class T>
class Ptr {
public:
    Ptr() = default;
    Ptr(std::nullptr_t) {}
    Ptr(T* object) : m_object(object), m_ref(object) {
        if (m_ref) m_ref->retain();
    }
    Ptr(const Ptr& other) : m_object(other.m_object), m_ref(other.m_ref) {
        if (m_ref) m_ref->retain();
    }
    Ptr(Ptr&& other) noexcept
        : m_object(std::exchange(other.m_object, nullptr)), m_ref(std::exchange(other.m_ref, nullptr)) {}
    template <class U>
    Ptr(const Ptr<U>& other) : Ptr(static_cast<T*>(other.get())) {}
    ~Ptr() {
        if (m_ref) m_ref->release();
    }
    Ptr& operator=(Ptr other) noexcept {
        std::swap(m_object, other.m_object);
        std::swap(m_ref, other.m_ref);
        return *this;
    }

    // Takes over the reference that `new` gave.
    static Ptr adopt(T* object) {
        Ptr held(object);
        if (object) object->release();
        return held;
    }

    T* get() const { return m_object; }
    T* operator->() const { return m_object; }
    T& operator*() const { return *m_object; }
    operator T*() const { return m_object; }

private:
    T* m_object = nullptr;
    Ref* m_ref = nullptr;
};

// Sees an object without holding it.
template <class T>
class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* object) : m_object(object) {
        if (!object) return;
        m_life = static_cast<Ref*>(object)->life();
        m_life->hold();
    }
    Weak(const Ptr<T>& object) : Weak(object.get()) {}
    Weak(const Weak& other) : m_object(other.m_object), m_life(other.m_life) {
        if (m_life) m_life->hold();
    }
    Weak(Weak&& other) noexcept
        : m_object(std::exchange(other.m_object, nullptr)), m_life(std::exchange(other.m_life, nullptr)) {}
    ~Weak() {
        if (m_life) m_life->letGo();
    }
    Weak& operator=(Weak other) noexcept {
        std::swap(m_object, other.m_object);
        std::swap(m_life, other.m_life);
        return *this;
    }

    // The object, or null when it has died. Main thread only.
    T* get() const { return m_life && m_life->object.load(std::memory_order_acquire) ? m_object : nullptr; }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    operator T*() const { return get(); }

private:
    T* m_object = nullptr;
    detail::Life* m_life = nullptr;
};

// Keeps an object alive while one of its callbacks runs, also one that is meanwhile ended by plain `delete`.
class Hold {
public:
    explicit Hold(Ref* object) : m_object(object) {
        if (object) object->retain();
    }
    ~Hold() {
        if (Ref* object = m_object.get()) object->release();
    }
    Hold(const Hold&) = delete;
    Hold& operator=(const Hold&) = delete;

private:
    Weak<Ref> m_object;
};

}  // namespace engine
