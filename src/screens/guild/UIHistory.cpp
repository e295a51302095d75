/*
 * Asks for the guild's history and shows it as two lists, the recent events and the lasting ones.
 * Nothing is filled until GuildHistoryTold is heard.
 */
#include "screens/guild/UIHistory.h"

#include "commands/guild/KivoSendDataGuild.h"
#include "core/News.h"
#include "screens/guild/GuildUserInfoLayer.h"

UIHistory::UIHistory() {
    load("UI_Resources_Q/Xml/guild_4.xml");
    // Subscribed before the request goes out, so the answer can't slip past.
    news::hear<GuildHistoryTold>({this, &UIHistory::show});
    KivoSendDataGuild::callGuildHistory(id());
}

void UIHistory::show() {
    // Both kinds of entry are converted to what GuildUserInfoLayer takes, so one row class serves
    // both lists.
    fillRows("sp_dp", 8, guild().history, [this](const HistoryData& one) {
        return new GuildUserInfoLayer(this, GuildUserInfoLayer::kHistory, GuildDataManager::convertHistoryData(one));
    });
    fillRows("sp_dp_ever", 8, guild().everHistory, [this](const EverHistoryData& one) {
        return new GuildUserInfoLayer(this, GuildUserInfoLayer::kEverHistory,
                                      GuildDataManager::convertEverHistoryData(one));
    });
}
