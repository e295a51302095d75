// What the game asks for as it starts, of things that nobody has in the demo world yet: mercenaries, equipment, pets
// and battles. Whoever builds one of them moves its commands into a file of their own.
#include "server/Command.h"

namespace demo {
namespace {

const Commands empty{
    {"getgoldkey", noted},
};

}  // namespace
}  // namespace demo
