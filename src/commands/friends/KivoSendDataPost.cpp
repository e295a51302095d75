/*
 * Asks the server for the post box and its gifts, and passes each answer to a KivoCallBackPost
 * method. The two requests about choosing an item also take a callback, which whenDone ties to the
 * reply.
 */
#include "commands/friends/KivoSendDataPost.h"

#include "commands/WhenDone.h"
#include "commands/friends/KivoCallBackPost.h"
#include "network/PlayerRequest.h"
#include "state/items/PostDataManager.h"

namespace {

using Answers = KivoCallBackPost;

}  // namespace

void KivoSendDataPost::sendPostData() { PlayerRequest("giftlist", Procedure::event).send(&Answers::callPostList); }

void KivoSendDataPost::sendGetPostData(const PostData& post) {
    PlayerRequest("getgift", Procedure::event, {post.postId, post.postKind == PostData::kMovie, post.rewardValue},
                  {post.rewardType, post.rewardValue, post.rewardItemKind, post.rewardItemCount})
        .send(&Answers::callpostItem);
}

void KivoSendDataPost::sendGetPostData(const std::vector<int>& posts) {
    // An empty list sends nothing. Otherwise the posts go in one request, with RewardType::all and
    // zeros where a single post would give its own reward; the same handler answers both.
    if (!posts.empty())
        PlayerRequest("getgift", Procedure::event, {posts, 0, 0}, {RewardType::all, 0, 0, 0})
            .send(&Answers::callpostItem);
}

void KivoSendDataPost::sendGetItemList(int list, Callback<int> done) {
    // The callback is moved into the request, so the caller's copy is spent.
    PlayerRequest("gift18_eqlist", Procedure::event, {list})
        .then(whenDone(std::move(done)))
        .send(&Answers::callBackItemList);
}

void KivoSendDataPost::sendGetSelectItem(int post, int equipment, Callback<int> done) {
    PlayerRequest("gift18", Procedure::event, {post, equipment})
        .then(whenDone(std::move(done)))
        .send(&Answers::callBackGetSelectItem);
}
