// The kinds of people, and the jobs they do. Tables, files and the server name both by these numbers.
#pragma once

// What somebody is on the shop map; it decides how he behaves and dresses. Plain numbers turn up too, so functions take
// an int.
enum eNPC_TYPE : int {
    npcAny = -1,             // of queries
    npcGuest = 0,
    npcGuest2 = 1,           // counts as a guest; comes undressed
    npcClerk = 2,
    npcPasserby = 3,
    npcDelivery = 4,
    npcNotice = 5,           // the figure of the notice board
    npcSpecialLeaving = 6,   // a special clerk whose time is over
    npcIntruder = 7,
    npcCritic = 8,
    npcCar = 9,              // at the drive-through window
    npcChain = 10,           // back from a rider's task
    npcRider = 11,
    npcFighter = 12,
    npcMercenary = 13,
    npcFarmWorker = 14,
    npcCrafter = 15,
    npcBird = 16,
    npcPet = 17,
    npcDronePilot = 19,
    npcIdle = 20,
};

enum eJOB_TYPE : int {
    jobAny = -1,             // of queries; also: none
    jobCashier = 0,
    jobVegetable = 1,        // 1 to 9 make goods
    jobGrain = 2,
    jobBaker = 3,
    jobMeat = 4,
    jobFood = 5,
    jobAquatic = 6,
    jobFreeze = 7,
    jobIndustrial = 8,
    jobFresh = 9,
    jobGuestGroup1 = 10,     // 10 to 13: the groups of guests
    jobGuestGroup2 = 11,
    jobGuestGroup3 = 12,
    jobGuestGroup4 = 13,
    jobBarista = 14,
    jobRider = 16,
    jobTutorialGuide = 18,
    jobIntruder = 19,
    jobWaitress = 20,
    jobCarToPay = 25,        // without a game
    jobChain = 27,           // also crafters
    jobField = 28,           // 28 to 31: farm workers
    jobTree = 29,
    jobLivestock = 30,
    jobBoat = 31,
    jobPet = 32,
};

constexpr bool isMakingJob(int job) { return job >= jobVegetable && job <= jobFresh; }
constexpr bool isGuestType(int npcType) { return npcType == npcGuest || npcType == npcGuest2; }
