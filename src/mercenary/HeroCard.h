// A hero's card: his grade is its rim. It shows him, his level and experience, and how strong he is.
//
//     auto* card = make<HeroCard>(hero);
//     card->setScale(0.8f);
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"

struct UserPetData;
struct sMERCENARY;

class HeroCard : public Node {
public:
    static constexpr Size kSize{131, 226};

    explicit HeroCard(const sMERCENARY& hero);

private:
    void addLevel(const sMERCENARY& hero);
};

// The same for a pet.
class PetCard : public Node {
public:
    explicit PetCard(const UserPetData& pet);
};
