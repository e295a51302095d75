// What the cards of players have in common.
#pragma once

#include <string>

#include "state/friends/tUserProfile.h"
#include "ui/MadeInCode.h"

class UserPhotoSprite;

bool isOwn(const tUserProfile& profile);

// Somebody's photo, as wide as the frame when no size is given; the game's own friend has a picture of her own.
void addFace(Node* frame, int64_t member, int size = 0);

// A photo of its own size on the frame, scaled to fill it. Null for the game's own friend, whose picture is there then.
UserPhotoSprite* addPhoto(Node* frame, const tUserProfile& profile);
void showPhoto(UserPhotoSprite* photo, Texture* picture);  // another one in its place; nothing for null

// Recipes, clerks, friends and visitors, one below the other.
void addCounts(Node* panel, const tUserProfile& profile);

std::string dayOf(const std::string& date);                // "YYMMDD" as "20YY.MM.DD"; empty for another text
