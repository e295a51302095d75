// Requests about the post box. Their answers are news (state/items/PostDataManager.h).
#pragma once

#include <vector>

#include "core/Engine.h"

struct PostData;

class KivoSendDataPost {
public:
    static void sendPostData();                                   // all letters
    static void sendGetPostData(const PostData& post);            // takes one
    static void sendGetPostData(const std::vector<int>& posts);   // those that the player has been credited with
    static void sendGetItemList(int list, Callback<int> done);    // to choose from: `getSelectEquipmentDatas`
    static void sendGetSelectItem(int post, int equipment, Callback<int> done);
};
