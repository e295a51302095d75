// Stores and managers of which there is one.
//
//     class EffectManager : public Lasting<EffectManager, Until::floorEnds> { void forget() override; … };
//
// The one object is made on first use and never freed; when its moment comes it is emptied. So late answers, timers and
// destructors always find a living object, and no player sees another one's data.
#pragma once

enum class Until {
    floorEnds,    // the shop floor is left
    otherPlayer,  // somebody else logs in
};

class Forgetful {
public:
    virtual ~Forgetful() = default;

    // Back to how it was when it was made.
    virtual void forget() = 0;
    // Another shop comes on show, a friend's or the player's own again: what belongs to the one before goes.
    virtual void forgetShop() {}

protected:
    explicit Forgetful(Until moment);
};

// Empties every object that lasts until this moment. For the scene that ends, and for the login.
void forgetAll(Until moment);
// On the way to another shop.
void forgetShopOnShow();

template <class T, Until moment>
class Lasting : public Forgetful {
public:
    static T* getInstance() {
        static T* const instance = new T;
        return instance;
    }
    static T* sharedMng() { return getInstance(); }
    static T* sharedData() { return getInstance(); }
    static void releaseSharedMng() { static_cast<Forgetful*>(getInstance())->forget(); }
    static void removesharedData() { releaseSharedMng(); }

protected:
    Lasting() : Forgetful(moment) {}
};
