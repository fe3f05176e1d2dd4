/*
 * Draws a player's portrait from a head and a frame, and fills the lines of a ranking with it.
 * ShowPortrait does the drawing, and ShowOwnPortrait passes it the current user's head and frame.
 * ShowStanding picks one of the two by is_user and may then lay a photo over the head.
 */
#include "Implementary/Screen/Menu/Activity/Portrait.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameList.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/GameGuild/Avatars.h"
#include "Implementary/Data/Dynamic/System/Rank/RankingInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/StaticHeadTbl.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "engine/base/Files.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

void ShowPortrait(ImageView* face, int head, int frame) {
    constexpr int kAboveMovingHeads = 1000;
    if (!face) return;
    Heads().RefreshHeadRes(face, head);
    ImageView* around = face->ChildAs<ImageView>("Image_icon_frame");
    const HeadFrameInfo* info = HeadFrames().head_frame_infos(frame);
    if (!around) return;
    // Set both ways, so a face used again for a player without a frame doesn't keep the last
    // one's.
    around->SetVisible(info != nullptr);
    around->SetOrder(kAboveMovingHeads);
    if (info) ViewImages::RefreshImageRes(around, info->GetIconRes());
}

void ShowOwnPortrait(ImageView* face) {
    ShowPortrait(face, Avatars::HeadOf(Avatars::OrFirst(Guilds().CurrentUserIcon())),
                 Guilds().CurrentUserIconFrameID());
}

int HeadOfPicture(int icon) {
    const HeadInfo* head = Heads().GetHeadInfoForIconId(icon);
    return head ? head->static_head()->id() : 0;
}

void ShowStanding(Node* row, const RankingInfo& line) {
    constexpr int kPlate = 20498, kOwnPlate = 20499;
    constexpr Color kLine{178, 78, 43, 255}, kOwnLine{9, 105, 161, 255}, kInk{92, 46, 26, 255};
    // Returns the text so that its colour or outline can be set too. The row must therefore have
    // "Text_name" and "Text_score".
    const auto write = [row](const char* name, const std::string& words) {
        Text* text = row->ChildAs<Text>(name);
        ViewTexts::SetText(text, words);
        return text;
    };
    write("Text_rank", std::to_string(line.rank));
    write("Text_name", line.name)->SetTextColor(line.is_user ? kWhite : kInk);
    Text* score = write("Text_score", std::to_string(line.score));
    score->SetOutline(line.is_user ? kOwnLine : kLine, score->OutlineWidth());
    ViewImages::RefreshImageResId(row->ChildAs<ImageView>("Image_score_bg"),
                                  line.is_user ? kOwnPlate : kPlate);

    ImageView* face = row->ChildAs<ImageView>("Image_icon");
    if (line.is_user)
        ShowOwnPortrait(face);
    else
        ShowPortrait(face, HeadOfPicture(line.head_icon), line.head_frame);
    // Comes last, since drawing the portrait would replace the photo. If the file is missing, the
    // head drawn above stays.
    if (!line.photo_path.empty() && Files::Get().FileExists(line.photo_path))
        ViewImages::RefreshImageResFromFile(face, line.photo_path);
}
