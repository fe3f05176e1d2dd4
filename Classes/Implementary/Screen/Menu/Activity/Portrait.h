// Shows the players who take part in rankings and matches.
#pragma once

class ImageView;
class Node;
struct RankingInfo;

// Shows a head in `face`, and a frame in its child "Image_icon_frame". `head` and `frame` are ids of their
// tables; if `frame` has no row, no frame shows.
void ShowPortrait(ImageView* face, int head, int frame);
void ShowOwnPortrait(ImageView* face);
int HeadOfPicture(int icon);  // id of the head with this picture; 0: none

// Fills what every line of a ranking has: "Text_rank", "Text_name", "Text_score" on its plate, and
// "Image_icon".
void ShowStanding(Node* row, const RankingInfo& line);
