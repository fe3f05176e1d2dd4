// The mail box: the list, one mail with what it holds, and the question before read mails are deleted.
// MailManager has the mails and their marks.
#pragma once

#include <vector>

#include "Implementary/Screen/PopupView.h"

class ImageView;
class ListView;
class MailInfo;
class ScrollView;

class EmailMenuView final : public PopupView {
public:
    explicit EmailMenuView(EViewId id);
    ~EmailMenuView() override;

    bool EnterInfo(Callback on_close = {});

    void InitView(Node* root) override;
    void RefreshTexts() override;
    void ViewResume() override;

private:
    enum : Id { kList, kDetail, kDeleteTips };
    // The player's actions, numbered as in reports.
    enum EAction { kDeleteRead, kReadAll, kCollect, kRead, kClose };
    static void CollectMailHandleData(EAction action, Id place, const MailInfo* mail = nullptr);
    static void CollectMailDetailData(const MailInfo& mail);

    void RefreshInfo();
    void RefreshEmailItem(Widget* item, int index);
    void RefreshItems();
    void RefreshItemInner(Widget* item, int index);
    void RefreshNewMarks();
    void ExitInfo();
    void EnterDeleteTips();

    void EnterDetail(const Ref<MailInfo>& mail);
    void RefreshDetail(const MailInfo& mail);
    void RefreshRewardList(const MailInfo& mail);
    void GetRewardItem(const Ref<MailInfo>& mail);

    std::vector<Ref<MailInfo>> mails_;  // as listed
    int detail_openings_ = 0;           // changes when a mail closes, so that late callbacks notice
    ScrollView* list_ = nullptr;
    Widget* holder_ = nullptr;  // holds the list, and all else that hides when there is no mail
    ImageView* collect_ = nullptr;
};
