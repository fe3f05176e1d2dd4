// The boxes in which the game tells or asks the player something, above all other views.
//
// Each kind has a panel of its own and may show beside the others. There is no queue: a message that comes
// while its panel shows takes the place of the one before, which counts as closed. Callbacks run when the box
// has gone.
#pragma once

#include <rapidjson/fwd.h>

#include <functional>
#include <initializer_list>
#include <map>
#include <string>
#include <vector>

#include "Implementary/Screen/Msgbox/MsgText.h"
#include "Implementary/Screen/PopupView.h"

class ImageView;
class ListView;
class Panel;
class Skeleton;
class TextField;

// The cook who looks over the box.
enum class MsgNpc { None, Waves, ThumbUp };

// Ids of the box's pictures; 0 keeps the layout's own picture.
struct MsgSkin {
    int background = 0, decoration = 0, close = 0;
};

struct MsgOk {
    Callback ok = {}, close = {};
    MsgNpc npc = MsgNpc::None;
    bool closes = true;      // false: the callbacks run at once, and the box stays until ExitMsg
    bool mask_is_ok = true;  // a tap beside the box counts as OK, else as close
    EStringId caption = 0;   // 0: the usual one
    MsgSkin skin = {};
};

struct MsgYesNo {
    Callback yes = {}, no = {}, close = {};
    MsgNpc npc = MsgNpc::None;
    bool yes_obvious = true;  // false: "no" is the obvious button
    EStringId yes_caption = 0, no_caption = 0;
    bool mask_closes = true;
};

struct MsgDialog {
    Callback ok = {}, cancel = {}, close = {};
    int icon = 0;
    bool closes = true;       // false: OK and close run at once, and the dialog stays
    bool mask_is_ok = false;  // a tap beside the dialog counts as OK, else as close
    int title = 0, background = 0, decoration = 0, close_image = 0, light = 0;
};

class MsgBoxView final : public PopupView {
public:
    using PopupView::PopupView;

    // --- Messages
    void EnterMsgWithOk(const MsgText& text, const MsgOk& msg = {});
    void EnterMsgWithOk2(const MsgText& text, const MsgOk& msg = {});  // a second box, without a cook
    void EnterMsgWithYN(const MsgText& text, const MsgYesNo& msg = {});
    // Only the two answers close the box.
    void EnterMsgWithYNForJustChoose(const MsgText& text, const MsgYesNo& msg = {});
    // A "free" button takes the place of "no", and runs `no`.
    void EnterMsgWithFree(const MsgText& text, const MsgYesNo& msg = {});
    void EnterMsgWithContinue(const MsgText& text, const MsgYesNo& msg = {}, const MsgSkin& skin = {});
    void ExitMsg(Callback done = {}) { Leave(kMsg, std::move(done)); }
    void ExitMsg2(Callback done = {}) { Leave(kMsg2, std::move(done)); }

    // --- A question with title and icon, a text to read, and a note that closes by itself
    void EnterDialogWithOkCancel(EStringId title, const MsgText& text, const MsgDialog& dialog = {});
    void ExitDialog(Callback done = {}) { HidePopup(std::move(done), kDialog); }
    void EnterTips(EStringId title, EStringId text, Callback done = {});
    void ExitTips(Callback done = {}) { HidePopup(std::move(done), kTips); }
    static void ShowTextMsgBox(EStringId text);
    void EnterTextMsg(EStringId text);
    void ExitTextMsg();

    // --- Notices
    void EnterUpdateMenu(Callback go, Callback close);  // stays open while the player gets the new version
    void RefreshUpdatePanelShow();
    void ExitUpdateMenu(Callback done = {});
    void EnterGoogleTips(Callback cancelled, Callback confirmed = {});  // while a purchase is looked up
    void ExitGoogleTips(Callback done = {});  // `done` only runs if the notice shows
    void EnterLevelTaskkillerMenu(Callback done);
    void ExitLevelTaskkillerMenu(Callback done = {}) { HidePopup(std::move(done), kTaskkiller); }

    // --- Gift codes. If all three texts are given, `code` is filled in, and the player can't change it.
    void EnterCodeMenu(const std::string& code = {}, const std::string& second = {},
                       const std::string& third = {}, Callback close = {});
    void RefreshCodeMenu();
    void ExitCodeMenu(Callback done = {}) { HidePopup(std::move(done), kCode); }
    void CheckCDKeyHandle(const std::string& code, const Callback& done);
    // Hands out `content`, which the code service sent for a code. `taken` runs when it is understood,
    // `finished` at the very end. With `from_service`, `content` may also be a secret word that makes the
    // player a developer or tester; from a record, which anybody can edit, such a word doesn't count.
    void HandleCDKeyContent(const std::string& content, const Callback& taken, const Callback& finished,
                            bool from_service = false);
    void LostRecordHandleByCDKey(const std::string& json);
    void LostEndlessRecordHandleByCDKey(const std::string& json);
    void RedeemGiftHandleByCDKey(const std::string& json, Callback done = {});
    void MonthCardRecoverHandleByCDKey(const std::string& json, Callback done = {});

    void InitView(Node* root) override;

    void LockBtns() { EnableBtns(false); }
    void UnlockBtns() { EnableBtns(true); }

private:
    void EnableBtns(bool enabled);
    // In the layout's order, from below: the back key asks the topmost first.
    enum : Id { kUpdate, kGoogleTips, kTaskkiller, kCode, kTips, kDialog, kMsg2, kMsg };

    // --- The layout's widgets
    struct Message {
        ImageView *background = nullptr, *decoration = nullptr, *close = nullptr, *close_back = nullptr;
        Text* content = nullptr;
        Button *ok = nullptr, *yes = nullptr, *no = nullptr, *free = nullptr;
    } msg_, msg2_;
    ImageView* cook_ = nullptr;  // looks over the message
    struct Dialog {
        ImageView *background = nullptr, *decoration = nullptr, *light = nullptr, *icon = nullptr,
                  *ribbon = nullptr, *close = nullptr;
        Text *title = nullptr, *info = nullptr;
        Button *ok = nullptr, *cancel = nullptr;
    } dialog_;
    struct Tips {
        Text *title = nullptr, *content = nullptr;
        ListView* list = nullptr;
        Button* ok = nullptr;
    } tips_;
    struct Note {
        Panel* mask = nullptr;
        ImageView* background = nullptr;
        Text* content = nullptr;
    } note_;
    struct Update {
        Node* npc_place = nullptr;
        Skeleton* npc = nullptr;
        Text *version_tips = nullptr, *version = nullptr, *content = nullptr;
        ListView* list = nullptr;
        Button *go = nullptr, *close = nullptr;
    } update_;
    struct GoogleTips {
        ImageView* loading = nullptr;
        Button *yes = nullptr, *no = nullptr;
    } google_;
    Button* taskkiller_ok_ = nullptr;
    struct Code {
        TextField* field = nullptr;
        ImageView* close = nullptr;
        Button* ok = nullptr;
    } code_;

    void BindMessage(Id id, Message& box);
    void Say(Id id, const MsgText& text, bool line_feeds, std::initializer_list<Button*> buttons,
             const MsgSkin& skin = {});
    void SayOk(Id id, const MsgText& text, const MsgOk& msg);
    void TakeThePlace(Id id, Callback close);
    void Leave(Id id, Callback then);
    void Ask(const MsgText& text, const MsgYesNo& msg, bool must_choose, const MsgSkin& skin = {});
    void ShowCook(MsgNpc npc);
    static void ShowClose(const Message& box, bool shown);
    static void FillList(ListView* list, Text* text, const std::string& words);
    void ForEachObject(const std::string& json, const std::function<void(const rapidjson::Value&)>& read);

    std::map<Id, Callback> unanswered_;  // what closing the message would run

    // --- Looks. A picture 0 brings the layout's own back.
    struct Colors {
        Color text, outline;
    };
    void Dress(ImageView* image, int picture);
    void DressText(Text* text, int decoration);  // white on the dark decoration
    const Colors& OwnColors(Text* text);
    std::map<ImageView*, std::string> own_pictures_;
    std::map<Text*, Colors> own_colors_;
};
