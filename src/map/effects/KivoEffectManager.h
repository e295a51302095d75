// Keeps the effects that are drawn as animated characters, made ready before they are shown.
#pragma once

#include <map>

#include "core/Engine.h"
#include "map/animation/CkivoCharacter.h"

class KivoEffectManager {
public:
    static KivoEffectManager* getInstance() {
        static auto* const manager = new KivoEffectManager;
        return manager;
    }
    void addKivoEffect(int action);
    void removeKivoEffect(int action) { m_effects.erase(action); }
    CkivoCharacter* getKivoEffect(int action) const {
        const auto found = m_effects.find(action);
        return found == m_effects.end() ? nullptr : found->second.get();
    }

private:
    std::map<int, Ptr<CkivoCharacter>> m_effects;
};
