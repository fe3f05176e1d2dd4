// The player's name, which is rolled and never typed, their head and its frame.
#pragma once

#include "Implementary/Screen/PopupView.h"

class GuildUserEditMenuView final : public PopupView {
public:
    using PopupView::PopupView;
    enum class PageTab { None, Head, Frame };

    bool EnterEditUserInfoMenu(Callback on_close, bool opens_guild_after_save, PageTab tab);
    void ExitEditUserInfoMenu(Callback then = {}) { HidePopup(std::move(then)); }
    void GotoPageTab(PageTab tab);

    void InitView(Node* root) override;

private:
    void UpdatePanelUserInfo();
    void UpdateHeadFramePage();
    // Empties the grid but for its marks, and answers a cell for each id, with that as its tag.
    static std::vector<ImageView*> FillGrid(ScrollView* grid, ImageView* pattern, const std::vector<int>& ids,
                                            int columns);
    void ShowName(EStringId name);
    void TapHead(const ImageView* cell);
    void SelectFrame(const ImageView* cell);
    void Saved();

    Node *head_page_ = nullptr, *frame_page_ = nullptr;
    ScrollView *heads_ = nullptr, *frames_ = nullptr;
    EStringId name_ = 0;
    std::string avatar_;
    int frame_ = 0;  // 0: none is selected
};
