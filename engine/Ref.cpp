#include "engine/Ref.h"

#include <algorithm>
#include <vector>

namespace engine {
namespace {

// An object in its destructor may still be held and let go by the callbacks it runs there.
constexpr int kDying = 1 << 30;

// Never destroyed: objects of the process's last moments still look into it.
std::vector<Ref*>& pool() {
    static auto* pool = new std::vector<Ref*>;
    return *pool;
}

}  // namespace

Ref::~Ref() {
    if (m_pooled > 0) std::replace(pool().begin(), pool().end(), this, static_cast<Ref*>(nullptr));
    if (m_life) {
        m_life->object = nullptr;
        m_life->letGo();
    }
}

void Ref::release() {
    if (--m_count > 0) return;
    startDying();
    delete this;
}

void Ref::startDying() {
    m_count = kDying;
    if (m_life) m_life->object = nullptr;
}

void Ref::autorelease() {
    ++m_pooled;
    pool().push_back(this);
}

detail::Life* Ref::life() {
    if (!m_life) {
        m_life = new detail::Life;
        m_life->object = m_count < kDying / 2 ? this : nullptr;
    }
    return m_life;
}

void drainAutoreleased() {
    // Destructors may put further objects in: those go in the same round.
    for (size_t i = 0; i < pool().size(); ++i) {
        Ref* object = pool()[i];
        if (!object) continue;
        pool()[i] = nullptr;
        --object->m_pooled;
        object->release();
    }
    pool().clear();
}

}  // namespace engine
