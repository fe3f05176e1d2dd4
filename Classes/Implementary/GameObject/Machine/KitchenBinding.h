// Gives the level's tiles, machines and slots their widgets in a kitchen's layout. All are children of the
// root unless noted; n is a machine's number in its chapter, k a base food's, j a place's, all from 1.
//
//   Panel_food_default_k   a tile
//   Image_machine_n        a machine drawn as one picture
//   Image_machine_n_j      one drawn with a picture for each place, each with its slot Panel_item inside
//   Panel_itemj            a slot inside Image_machine_n
//   Panel_food_k_j         a slot that stands beside its machine; k is that of the machine's first food
#pragma once

class Node;

void InitChapterItems(Node* root);
