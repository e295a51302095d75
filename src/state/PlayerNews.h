// News about the player and his account, whose stores lie in `state/player`.
#pragma once

#include <string>
#include <vector>

namespace engine {
class Texture;
}

struct ExperienceChanged {};                // by an answer, and he stays at his level
struct FloorsChanged {};                    // he owns more of them
struct FurnitureNeeded { bool isNeeded; };  // for the next level
struct MercenariesNeeded { bool isNeeded; };  // there is a free place in the shop
struct ActionPointsBought {};
struct BonusesDue { std::vector<int> kinds; };  // DailyBonusDataManager's; the last one comes first
struct FirstOfferChanged {};                // `get_StateFirstBuy`
struct EventsKnown { bool hasWebEvent; };   // that run today

struct AccountLinked {};                    // the guest has signed in
struct AccountSwapAnswered {};              // he wanted to go on with his older account
struct NicknameChecked { std::string nickname; int code; };  // the answer's
struct NicknameChanged { std::string nickname; int code; };
struct NicknameRefused {
    static constexpr int kByServer = 1;
    int reason;
};

// --- What the host's keyboard and photo album bring
struct GreetingTyped { std::string text; };
struct GuestBookTyped { std::string text; };
struct CouponTyped { std::string code; };
struct CouponAnswered { int64_t gold = 0, cash = 0; };  // what it brought; `getCouponResult` tells why nothing
struct RecommenderTyped { std::string name; };
struct RecommenderRefused { bool isRefused; };
struct PhotoChanged {};                     // by the messenger
struct PhotoChosen { engine::Texture* photo; };
struct OwnPhotoSaved { engine::Texture* photo; };  // by the server
