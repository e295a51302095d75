// Entering the game.
#include "server/Command.h"

namespace demo {
namespace {

Value userList(const Player& player, int64_t now) {
    const auto money = [&](const char* name) {
        const auto found = player.wallet.find(name);
        return found == player.wallet.end() ? 0 : found->second;
    };
    const int64_t episode = 0, story = 0, gifts = 0, mercenarySlots = 0, mercenaryInventory = 10;
    return list(std::to_string(player.id), money("gold"), money("cash"), money("level"), money("exp"),
                0, 0, player.floors.at(0).level, 0, 0,
                episode, player.hearts, gifts, story, mercenarySlots,
                mercenaryInventory, player.tutorial, 0, money("ap"), player.lastApTime,
                money("pvpap"), now, money("pvpcoin"), money("conap"));
}

// Shop sizes and open floors, for the player's own shop and for a friend's.
void describeFloors(Value& data, const Player& player) {
    data["mapsize"] = data["openmap"] = data["openmap_b"] = data["mapsize_b"] = list();
    for (const auto& [number, floor] : player.floors) {
        data[number < 0 ? "openmap_b" : "openmap"].append(number);
        data[number < 0 ? "mapsize_b" : "mapsize"].append(floor.level);
    }
    const Floor& ground = player.floors.at(0);
    data["tmap"] = ground.tiles;
    data["fmap"] = ground.furniture;
    data["farmfmap"] = player.farm;
    data["farmmapsize"] = player.farmLevel;
    data["fitem"] = player.pieces;
}

Value init(Call& call) {
    const Player& player = call.player;
    call.answer["db"] = "1";
    Value data(Json::objectValue);
    data["sesskey"] = "demo";
    data["user"] = userList(player, call.now);
    describeFloors(data, player);
    data["friendreward"] = list();
    for (const char* none : {"gbnew", "giftcnt", "orderhelp", "orderexpand", "buyfirst", "order_grade", "order_inven",
                             "inven_grade", "equipinven_grade"})
        data[none] = 0;
    data["dailyday"] = "0";
    data["payitemurl"] = "";
    for (const char* none : {"C", "D", "M", "J"}) data["package2"][none] = list();
    data["package2"]["V"] = "0";
    data["sakey"] = activityKey();
    return data;
}

const Commands account{
    {"getnewsid", [](Call& call) { return list(std::to_string(call.player.id)); }},
    {"init", init},
    {"rdate", [](Call& call) { return list(dateText(call.now)); }},
};

}  // namespace

Value activityKey() { return list("00112233445566778899aabbccddeeff", "ffeeddccbbaa99887766554433221100", 0); }

}  // namespace demo
