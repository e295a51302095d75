// News about friends and other players, whose store is cFriendManager.
#pragma once

#include <string>

struct FriendsChanged {};                       // who they are, or what is known of them
struct FriendRequestsTold {};                   // who wants to be a friend
struct FriendsFound {};                         // by nickname
struct FriendRemoved { int64_t userId; };
struct FavouriteChanged { int64_t userId; bool isFavourite; };
struct FriendHelpChanged { int64_t userId; };       // what he can be helped with, and how
struct BlockedUsersChanged {};
struct RecentVisitorsTold {};

struct InviteRewardsTold {};
struct FriendRewardTaken { int value; };
struct RecommenderKnown { bool isThere; };
struct RecommenderAnswered { bool isTaken; std::string code; };

struct ProfileTold {};                          // `cFriendManager::profile`, or the name of a stall's owner
struct OwnProfileSaved {};
struct GreetingRefused {};
struct GuestBookTold { int64_t owner; };
struct GuestBookSaved {};
struct GuestBookRefused {};
