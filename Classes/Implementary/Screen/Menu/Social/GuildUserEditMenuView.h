// The player's profile: a name drawn at random, a head and its frame. The page of heads and the page of
// frames each have a save button, which stores all three.
#pragma once

#include "Implementary/Screen/Menu/Social/PickGrid.h"
#include "Implementary/Screen/PopupView.h"

class GuildUserEditMenuView final : public PopupView {
public:
    using PopupView::PopupView;
    enum class PageTab { None, Head, Frame };

    // `on_close` runs once: when the profile has closed or, if a save opens the guild, when the guild has
    // closed. PageTab::None shows the heads.
    bool EnterEditUserInfoMenu(Callback on_close, bool opens_guild_after_save, PageTab tab);
    void ExitEditUserInfoMenu(Callback then = {}) { HidePopup(std::move(then)); }
    void GotoPageTab(PageTab tab);

    void InitView(Node* root) override;

private:
    void InitPageTab();
    void UpdateName();
    void ShowName(EStringId name);
    void Save(bool opens_guild);
    void Saved(bool opens_guild);

    void UpdatePanelUserInfo();
    void TapHead(int id);

    void UpdateHeadFramePage();
    void RefreshHeadIcon();
    void SelectFrame(int id);

    struct Page {
        ImageView* tab = nullptr;
        Node* panel = nullptr;
        Button* save = nullptr;
        PickGrid grid;
    } heads_, frames_;
    Node* preview_ = nullptr;
    Callback on_close_;

    // What the save buttons store.
    EStringId name_ = 0;
    std::string avatar_;
    int frame_ = 0;  // 0: none is selected
};
