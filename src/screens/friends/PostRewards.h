// What letters bring: pictures and words.
#pragma once

#include <string>

#include "state/items/PostDataManager.h"
#include "ui/MadeInCode.h"

// Its picture, for the row of a letter and for what was taken out of it; null for what has none.
Node* makePostPicture(const PostData& post, float size);
std::string postWords(const PostData& post);          // "20 x Flour for you!"
const char* flyingPicture(RewardType type);           // null for what doesn't fly out of the box

PostData amountOf(RewardType type, int64_t amount);   // a letter with so much of it
PostData openedBox(const PostData& box, const PostTaken& inside);  // as if the letter had brought what was in it

// Lies under a reward and shines.
void addGlow(Node* parent, Place place, bool isGold = false);
