// A place of the lobby's deck: for a hero, a borrowed one, or a pet.
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"

struct UserPetData;
struct sMERCENARY;

class UIDungeonDeckSlotNode : public Node {
public:
    enum Kind { kOwn, kFriend, kPet };
    static constexpr int kAnyJob = 0;

    UIDungeonDeckSlotNode(Kind kind, int job, Callback<> clicked);

    void lock(int visits, int needed, int cash);   // until so many visits, or for so much
    void unlock();
    bool isLocked() const { return m_isLocked; }
    int unlockCash() const { return m_unlockCash; }

    void put(const sMERCENARY& hero);
    void put(const UserPetData& pet);
    void clear();
    int who() const { return m_who; }              // his localIndex; -1 nobody
    int job() const { return m_job; }

private:
    void show(int who, int grade, const std::string& level);
    void showEmpty();

    const Kind m_kind;
    const int m_job;
    int m_who = -1, m_unlockCash = 0;
    bool m_isLocked = false;
    Ptr<Node> m_content;
};
