// Those who take part in rankings and matches.
#pragma once

class ImageView;
class Node;
struct RankingInfo;

// A face, and around it "Image_icon_frame", its child. Ids of their tables; without a row there is no frame.
void ShowPortrait(ImageView* face, int head, int frame);
void ShowOwnPortrait(ImageView* face);
int HeadOfPicture(int icon);  // the head that it shows; 0: none

// What every line of a ranking says: "Text_rank", "Text_name", "Text_score" on its plate, and "Image_icon".
void ShowStanding(Node* row, const RankingInfo& line);
