/*
 * Sends the requests about daily dungeons and names the handler in KivoCallBackEventDungeon for
 * each. It also keeps the outcome of a fight in the settings, so that it can be read before the
 * server has it.
 */
#include "commands/dungeons/KivoSendDataEventDungeon.h"

#include "commands/dungeons/KivoCallBackEventDungeon.h"
#include "core/Format.h"
#include "engine/Settings.h"
#include "network/PlayerRequest.h"
#include "state/StoredValues.h"

using Answers = KivoCallBackEventDungeon;

// Writing and reading share this name, so both must go through here. Group 2, stage 5 gives
// DDBR_2_5, which ownName() then works on.
static std::string resultOf(int group, int stage) {
    return ownName(MakeStr("DDBR_%d_%d", group, stage));
}

void KivoSendDataEventDungeon::callEventDungeonList() {
    PlayerRequest("event_dungeon_list", Procedure::battlezone).send(&Answers::callBackEventDungeonList);
}

// `enemies` isn't sent, just kept for the news that begins the fight; `deckNo` is sent but not
// kept.
void KivoSendDataEventDungeon::callEventDungeonGo(int group, int stage, const std::vector<int>& deck, int value,
                                                  const std::vector<int>& enemies, const std::vector<int>& deckNo) {
    PlayerRequest("event_dungeon_go", Procedure::battlezone, {group, stage, deck, value, deckNo},
                  {group, stage, deck, enemies})
        .send(&Answers::callBackEventDungeonGo);
}

// How a fight has ended is kept, for the battle that is opened again before the server knows of it.
void KivoSendDataEventDungeon::callEventDungeonComplete(int group, int stage, bool won, bool settle, int cash,
                                                        bool reopen) {
    // Stored before the request leaves, so the outcome remains even if no answer comes. A settling
    // call skips this and leaves the result of the real fight in place.
    if (!settle) {
        engine::settings::set(resultOf(group, stage), static_cast<int>(won));
        engine::settings::flush();
    }
    PlayerRequest("event_dungeon_compete", Procedure::battlezone, {group, stage, won, settle, cash}, {settle, reopen})
        .sendOnce(&Answers::callBackEventDungeonComplete);
}

bool KivoSendDataEventDungeon::wasWon(int group, int stage) {
    return engine::settings::number(resultOf(group, stage), 1) != 0;
}

void KivoSendDataEventDungeon::callEventDungeonOpen(int group) {
    PlayerRequest("event_dungeon_open_group", Procedure::battlezone, {group})
        .send(&Answers::callBackRivalEventDungeonOpen);
}

// Group and stage are kept because the handler files the list under them.
void KivoSendDataEventDungeon::callEventDungeonMercRank(int group, int stage) {
    PlayerRequest("event_dungeon_winlog", Procedure::battlezone, {group, stage}, {group, stage})
        .send(&Answers::callBackEventDungeonMercRank);
}

void KivoSendDataEventDungeon::callBuyEventDungeonPass(int group) {
    PlayerRequest("daily_pass_buy", Procedure::battlezone, {group}).send(&Answers::callBackBuyEventDungeonPass);
}
