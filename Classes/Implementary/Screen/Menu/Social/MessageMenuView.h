// The inbox: rewards from Amazon whose links wait to be opened, and what the guild sends. It opens from the
// energy menu, and after an exchange in the mystic shop. MsgList holds the messages.
#pragma once

#include "Implementary/Screen/PopupView.h"

class Button;
class MsgInfo;
struct GuildMessageInfo;

class MessageMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterMessages(bool by_player, Callback on_close = {});
    void ExitMessages();
    void RefreshMessages();
    void RefreshEnergyTips();

    void InitView(Node* root) override;
    bool CloseAllUI() override;
    void Close() override;

private:
    void RefreshMessage(const Ref<MsgInfo>& message, Widget* row);
    void RefreshAmazonTypeMessages(const Ref<MsgInfo>& message, Widget* row);
    void RefreshGameGuildTypeMessages(const Ref<MsgInfo>& message, Widget* row);
    void RefreshGuildHelpMessageInfo(const GuildMessageInfo& task, Widget* row);
    void RefreshGuildAskMessageInfo(const GuildMessageInfo& task, Widget* row);
    void Collect(const std::string& task_id, Button* button);
    void AddEnergy(const std::string& task_id);
    void Answer(const GuildMessageInfo& task, bool accepts);
    void OpenReward(MsgInfo& message);
    void Dismiss();
    void Report(const MsgInfo* used) const;  // null: none was used

    ScrollView* list_ = nullptr;
    Widget *model_ = nullptr, *close_ = nullptr;
    bool by_player_ = false, acted_ = false;  // for the report
};
