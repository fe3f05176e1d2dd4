// The standard looks of buttons, and what purchase buttons carry beside their price. A skin changes the
// button's pictures and the outlines of the captions `label1` and `label2`; a missing caption is skipped.
#pragma once

#include <string_view>

class Button;
class ImageView;
class Text;

class ButtonSkins {
public:
    static void RefreshBtnMoreObviousSkin(Button* button, std::string_view label1 = "Text_words",
                                          std::string_view label2 = "Text_num");  // green
    static void RefreshBtnLessObviousSkin(Button* button, std::string_view label1 = "Text_words",
                                          std::string_view label2 = "Text_num");  // orange
    static void RefreshBtnBlueSkin(Button* button, std::string_view label1 = "Text_words",
                                   std::string_view label2 = "Text_num");
    // Shows the picture `res_id` in all states.
    static void RefreshBtnAllSkins(Button* button, int res_id, std::string_view label1 = "Text_words",
                                   std::string_view label2 = "Text_num");

    // --- The sign of the currency, only in stores of mainland China. Added once.
    static void RefreshBtnCNMoneySymbol(Button* button, Text* price);  // at the button's left quarter
    static void RefreshBtnCNMoneySymbol(Text* price);                  // before the first digit
    static void RefreshBtnCNMoneySymbolNew(Text* price);  // before the first digit, at half height
    static void RemoveBtnCNMoneySymbol(Text* price);

    // --- The tokens of the mystic shop that come with a purchase. False: the button doesn't show them.
    static bool AddAmazonCost(Button* button, int tokens);
    static ImageView* GetAmazonCostItem(Button* button);
};
