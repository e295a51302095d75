// News about the pets, whose store is PetDataManager. Its records are new ones: fetch them again.
#pragma once

struct PetsChanged {};                            // he has other ones
struct PetFed { int pet; bool isNewLevel; };      // pets are UserPetData::localIndex
struct PetGrownUp { int pet; };                   // to the next grade
struct PetTrained { int pet; };                   // its skills are others
