// Requests about the post box.
#pragma once

#include <vector>

#include "core/Engine.h"
#include "core/NotBuilt.h"

struct PostData;

class KivoSendDataPost {
public:
    static void sendPostData() NOT_BUILT();                                   // all letters
    static void sendGetPostData(const PostData& post) NOT_BUILT();            // takes one
    static void sendGetPostData(const std::vector<int>& posts) NOT_BUILT();
    static void sendGetItemList(int list, Callback<std::vector<int>> equipment) NOT_BUILT();  // to choose from
    static void sendGetSelectItem(int post, int equipment, Callback<int> done) NOT_BUILT();
};
