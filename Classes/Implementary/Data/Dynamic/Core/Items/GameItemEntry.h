// An object that the game recommends or grants.
#pragma once

struct GameItemEntry {
    enum EObject { kNone = -1, kBaseFood = 16, kMachine = 17, kProp = 23 };

    int type = kNone;  // EGameObjectType
    int id = 0;        // 0: any of its type
    int num = 0;
    int coin_cost = 0;  // of its next level

    bool IsObjNull() const { return type == kNone; }
    bool IsIdNull() const { return id == 0; }
    bool IsNumNull() const { return num == 0; }
    bool IsObjBasefood() const { return type == kBaseFood; }
    bool IsObjMachine() const { return type == kMachine; }
    bool IsObjProp() const { return type == kProp; }
};
