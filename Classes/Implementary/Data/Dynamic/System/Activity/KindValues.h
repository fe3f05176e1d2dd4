// The part of ActivityInfo that keeps three numbers, which mean something else for each kind of event. Here
// they have a name for each use. Other names stand in PondTreasure, DriveIn, MotorBoatRace, PropStreak and
// MagicRun, and in ActivityInfo if they first check the kind (IsHelpRead, GetLovePrograss, HasLostPrize).
#pragma once

class KindValues {
public:
    // --- Chef roads. The second number is the progress that was shown last.
    int chef_road_grade() const { return custom_data_; }

    // --- Rank contests
    int rank_promotions() const { return custom_data_; }
    int rank_promotions_before() const { return custom_data2_; }  // before the last contest

    // --- Parties
    int party_income() const { return custom_data_; }  // coins of all plays of a ranked party
    void SetPartyIncome(int coins) { SetCustomData(coins); }
    int unclaimed_dice() const { return custom_data4_; }
    void ClaimDice() { SetCustomData4(0); }
    int branch_keys() const { return custom_data_; }
    bool is_cat_party_seen() const { return custom_data_ != 0; }
    void SetCatPartySeen() { SetCustomData(1); }
    bool is_photo_seen() const { return custom_data2_ != 0; }
    void SetPhotoSeen() { SetCustomData2(1); }
    bool is_share_paid() const { return custom_data2_ != 0; }  // the adventure party's
    void SetSharePaid() { SetCustomData2(1); }

    // --- Games of luck
    int lottery_tokens() const { return custom_data_; }
    int progress_shown() const { return custom_data_; }  // of chest and dial
    int dial_turns() const { return custom_data2_; }
    bool is_in_magic_round() const { return custom_data2_ >= 1; }

    // --- The drive-in
    int drive_in_orders() const { return custom_data_; }  // served
    int drive_in_face() const { return custom_data2_; }   // of the guest who waits
    int drive_in_frame() const { return custom_data4_; }

    // --- The flower master
    bool is_flower_shown() const { return custom_data2_ > 0; }
    void SetFlowerShown() { SetCustomData2(1); }

    // --- The quiz after the winning streak
    int quiz_chances() const { return custom_data_; }
    void AddQuizChance() { SetCustomData(custom_data_ + 1); }
    int quiz_question() const { return custom_data2_; }  // the next question's index
    int quiz_mistake() const { return custom_data4_; }   // the last wrong answer, counted from 1; 0: none
    void SetQuizMistake(int answer) { SetCustomData4(answer); }

    // --- The three numbers themselves, for classes with names of their own for them, and for values that
    // only a kind's rules know. Setting a number saves the events.
    int custom_data() const { return custom_data_; }
    int custom_data2() const { return custom_data2_; }
    int custom_data4() const { return custom_data4_; }
    void SetCustomData(int value) { Store(custom_data_, value); }
    void SetCustomData2(int value) { Store(custom_data2_, value); }
    void SetCustomData4(int value) { Store(custom_data4_, value); }

protected:
    static void Store(int& field, int value);

    int custom_data_ = 0, custom_data2_ = 0, custom_data4_ = 0;
};
