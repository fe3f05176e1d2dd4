// Purchase buttons show a currency sign or a badge beside their price.
#include <rapidjson/document.h>

#include "Core/Common.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Platform/ChannelInterface.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

TEST(ButtonSkins, PricesInChinaHaveOneSignBeforeTheirFirstDigit) {
    rapidjson::Document rows;
    // The sign's picture is looked up by this ID, so the row has to be loaded before the first
    // refresh in China.
    rows.Parse(R"([{"ID": 20136, "File": "ui/yuan.png"}])");
    StaticResTbl::SharedStaticResTbl()->LoadTblFunc(rows, false);
    auto price = Make<Text>("6", "fonts/num.ttf", 30.f);
    price->SetSize({200, 40});
    ViewLogic::RefreshBtnCNMoneySymbolNew(price);
    EXPECT_TRUE(price->Children().empty()) << "elsewhere the price has its currency in the text";

    // The flag and the table are shared by the whole process, hence the reset at the end.
    Common::SharedChannel()->china_flag = true;
    // Both texts go through the same label: one child after the second refresh means that the old
    // sign was reused or replaced, not joined by another.
    for (const char* text : {"6", "128"}) {
        price->SetString(text);
        ViewLogic::RefreshBtnCNMoneySymbolNew(price);
        ASSERT_EQ(price->Children().size(), 1u);
        // The text is centred in a label 200 wide, so half of the room it leaves is where its
        // first digit begins.
        EXPECT_EQ(price->Children()[0]->Position().x, (200 - price->NaturalSize().x) / 2);
    }
    ViewLogic::RemoveBtnCNMoneySymbol(price);
    EXPECT_TRUE(price->Children().empty());
    Common::SharedChannel()->china_flag = false;
    StaticResTbl::SharedStaticResTbl()->Clear();
}

TEST(ButtonSkins, TokenBadgesGoWithTheMysticShop) {
    auto button = Make<Button>();
    auto badge = Make<ImageView>();
    // The badge is found by this tag among the button's children.
    badge->SetTag(7236343);
    button->AddChild(badge);
    EXPECT_EQ(ViewLogic::GetAmazonCostItem(button), badge.get());
    // A refusal also takes away the badge that was there.
    EXPECT_FALSE(ViewLogic::AddAmazonCost(button, 5)) << "the shop is closed";
    EXPECT_FALSE(ViewLogic::GetAmazonCostItem(button));
}

}  // namespace
