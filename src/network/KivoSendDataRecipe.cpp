#include "network/KivoSendDataRecipe.h"

#include "network/KivoCallBackRecipe.h"
#include "state/KivoGameData.h"

namespace {

template <class... Values>
void ask(const char* command, void (KivoCallBackRecipe::*handler)(CommonMap), const Values&... values) {
    Request r(command, Procedure::recipe);
    r.data = {KivoGameData::sharedData()->userID(), values...};
    r.send(handler);
}

}  // namespace

void KivoSendDataRecipe::callRecipeList() { ask("recipemy", &KivoCallBackRecipe::callBackRecipeList); }

void KivoSendDataRecipe::callSpecialRecipeList() {
    ask("recipecraftmy", &KivoCallBackRecipe::callBackSpecialRecipeList);
}
