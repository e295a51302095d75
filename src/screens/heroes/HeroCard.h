// A hero's card: his grade is its rim. It shows him, how strong he is and how much he finds, his level and experience.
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
    enum class Foot { none, buttons };            // room for a row of buttons below, 32 high

    explicit HeroCard(const sMERCENARY& hero, Foot foot = Foot::none);

private:
    void addLevel(const sMERCENARY& hero, float foot);
};

// The same for a pet.
class PetCard : public Node {
public:
    explicit PetCard(const UserPetData& pet);
};

// Only his face, with his grade and taste, for grids. It fades as one.
class HeroFace : public Node {
public:
    static constexpr Size kSize{61, 61};
    explicit HeroFace(const sMERCENARY& hero);
};

// One of his numbers with everything that adds to it; of somebody whom the player doesn't have, that of his level.
int worthOf(const sMERCENARY& hero, int type);    // RateType
