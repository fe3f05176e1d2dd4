// The screens of the game, and what the map does when the player arrives there from a level.
#pragma once

// Numbers the screens and the ways of arriving at one, for the code that switches between them.
// None, at 0, stands for no screen: the loading code takes it as the previous screen to mean that
// nothing was loaded before.
enum EGameScreenID {
    EGameScreenID_None = 0,
    EGameScreenID_Logo = 1,
    EGameScreenID_Homepage = 2,
    EGameScreenID_Loading = 3,
    EGameScreenID_GameMap = 4,
    EGameScreenID_GamePlay = 5,
    EGameScreenID_GameDecorate = 6,
    EGameScreenID_EditorLevel = 7,
    EGameScreenID_EditorGrowth = 8,
    EGameScreenID_GameMapSelect = 9,
    EGameScreenID_MinCookingGame = 10,
    EGameScreenID_MinEscapeGame = 11,
    EGameScreenID_SingleActivity = 12
};

// Kept by ScreenManager together with two values, until the next state is set. The numbers skip 6,
// so don't loop over the range or use it as an array index without allowing for the gap.
enum EScreenAppointStateType {
    EScreenAppointStateType_Normal = 0,
    EScreenAppointStateType_WonContinue = 1,
    EScreenAppointStateType_WonQuit = 2,
    EScreenAppointStateType_LostQuit = 3,
    EScreenAppointStateType_PausedQuit = 4,
    EScreenAppointStateType_LostPromotion = 5,
    EScreenAppointStateType_DayWork = 7,
    EScreenAppointStateType_ChapterWork = 8,
    EScreenAppointStateType_ChapterPlace = 9,
    EScreenAppointStateType_MiniGameWon = 10,
    EScreenAppointStateType_MiniGameLost = 11
};
