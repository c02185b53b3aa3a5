/*
 * Shows the lobby with a bonus ready, the wheel of the mega bonus, popups for bonus codes and
 * notices of ended plans, all with made-up data. The exhibits work on the shared models and
 * controllers in Bg, so what one method sets is seen by the methods it calls. Those for a won
 * wheel build on MegaBonusWon and change the models before that call or just after it. Codes go
 * through Show, and ended plans through ShowEnds.
 */
namespace Kestrune.Gallery;

/// <summary>The hourly bonus, the wheel of the mega bonus, and bonuses for codes.</summary>
public static class Bonuses
{
    [Exhibit]
    public static void HourlyBonusReady(Node screen) => ShowLobby(stage: 1);

    [Exhibit]
    public static void MegaBonusReady(Node screen) => ShowLobby(stage: 4);

    [Exhibit]
    public static void MegaBonus(Node screen)
    {
        ShowLobby(stage: 4);
        Open();
    }

    [Exhibit(After = 7)]
    public static void MegaBonusWon(Node screen)
    {
        ShowLobby(stage: 4);
        (Bg.M.bonus.megaBonusChipsAmount, Bg.M.bonus.megaBonusTotalChipsAmount) = (1250, 49_500);
        Bg.M.bonus.maxFriendsNum = 20;
        var popup = Open();
        // The wheel starts ten frames after the popup has opened, so a caller can still change the
        // models once this method has returned, as MegaBonusWithFriends does.
        FrameHooks.OnEnterFrame(10, popup.SpinWheel);
    }

    /// <summary>The wheel asks nobody to invite friends who can't come.</summary>
    [Exhibit(After = 7)]
    public static void MegaBonusWonAlone(Node screen)
    {
        // Closed before the popup opens, so that the popup finds the feature shut from the start.
        Bg.C.playWithFriends.isFeatureOpen = false;
        MegaBonusWon(screen);
    }

    /// <summary>A player who has turned the wheel can buy another turn.</summary>
    [Exhibit(After = 12)]
    public static void MegaBonusAgain(Node screen)
    {
        var wheel = Bg.M.wheel;
        // The last of the twelve values, 50,000, is the largest and comes again below as
        // wheelForMoneyMaxWinAmount, so change both together.
        wheel.wheelForMoneySegmentsMatrix =
        [
            5000,
            7500,
            6000,
            9000,
            8000,
            20_000,
            5500,
            7000,
            12_000,
            6500,
            10_000,
            50_000,
        ];
        (wheel.wheelForMoneyPrice, wheel.wheelForMoneyMultiplier, wheel.wheelForMoneyMaxWinAmount) = (
            1.99f,
            10,
            50_000
        );
        // The player would otherwise be asked about notifications first.
        Bg.M.localData.SaveBool(Property.Notifications, false);
        MegaBonusWon(screen);
        // Frame 450 is 440 frames after the wheel has started. The popup must be active by then
        // and have its collectButton, or this throws.
        FrameHooks.OnEnterFrame(
            450,
            () => Bg.C.popups.activePopup!.Node.Descendant("collectButton")!.Get<Button>()!.Click()
        );
    }

    /// <summary>Friends have added to what the wheel has brought.</summary>
    [Exhibit(After = 7)]
    public static void MegaBonusWithFriends(Node screen)
    {
        Bg.M.bonus.friendsBonusData = [50];
        Bg.M.gifts.friendsList = [new("1", "Ann", ""), new("2", "Ben", ""), new("3", "Cem", "")];
        MegaBonusWon(screen);
        // Set after the popup has opened but before the wheel starts at frame 10. The sum is 50
        // for each of the three friends above.
        Bg.M.bonus.megaBonusFriendsChipsAmount = 150;
    }

    [Exhibit]
    public static void BonusCode(Node screen) => Show(new() { status = BonusCodeModel.BONUS_STATUS_OK, coins = 2500 });

    /// <summary>
    /// The 2500 in the goods repeats the coins, so change both together.
    /// </summary>
    [Exhibit]
    public static void BonusCodeWithGoods(Node screen) =>
        Show(
            new()
            {
                status = BonusCodeModel.BONUS_STATUS_AWARDED,
                coins = 2500,
                goods = Goods.Read("{{C,2500},{K,2,5,4,1},{V,1,0,500}}"),
            }
        );

    [Exhibit]
    public static void NewPurse(Node screen) =>
        Show(
            new()
            {
                code = BonusCodeModel.NEW_PURSE,
                status = BonusCodeModel.BONUS_STATUS_AWARDED,
                coins = 1650,
            }
        );

    [Exhibit]
    public static void BonusCodeRefused(Node screen) =>
        Show(new() { status = BonusCodeModel.BONUS_STATUS_ALLREADY_CLAIMED });

    [Exhibit(After = 3)]
    public static void EndedPlan(Node screen) => ShowEnds("B2{22,2500,0,0,1,0,0,{},5,topical,{{C,2500,0},{G,5,0}},0}");

    /// <summary>What comes after some weeks away, in one notice.</summary>
    [Exhibit(After = 3)]
    public static void EndedPlans(Node screen) =>
        ShowEnds(
            "B2{22,12500,0,0,1,0,0,{},3,topical,{{C,12500,0},{G,3,0},{PR,12,0},{K,2,0,3,0,1,3,0,0,0}},0}",
            "B2{22,1500,0,0,1,0,0,{},0,milestone,{{C,1500,0},{K,1,0,4,0,1,4,0,0,0}},0}",
            "B2{22,0,0,0,1,0,0,{},0,achievements,{{V,2,500,500},{PR,3,0}},0}",
            "B2{22,0,0,0,1,0,0,{},0,quest,{{K,1,0,5,0,1,5,0,0,0}},0}",
            "B2{22,0,0,0,1,0,0,{},0,diceboard,{{MR,20,0}},0}",
            "B2{22,0,0,0,1,0,0,{},0,formula,{{FG,2,0}},0}"
        );

    /// <summary>
    /// The stage is set between filling and showing, so that the lobby appears with the bonus ready
    /// at once: stage 1 for the hourly bonus, 4 for the mega bonus.
    /// </summary>
    private static void ShowLobby(int stage)
    {
        SampleLobby.Fill();
        SampleLobby.SetBonus(stage, wait: 0);
        SampleLobby.Show();
    }

    private static MegaBonusPopup Open()
    {
        var popup = Bg.assets.templates.megaBonus.Instantiate<MegaBonusPopup>();
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        return popup;
    }

    private static void ShowEnds(params string[] messages)
    {
        Bg.C.goods.LoadCommonBundle();
        SampleLobby.Fill();
        SampleLobby.Show();
        // The messages are received one after the other in the order given, with the goods bundle
        // requested and the lobby shown before the first.
        Array.ForEach(messages, Answers.Receive);
    }

    private static void Show(BonusCodeModel code)
    {
        Bg.C.goods.LoadCommonBundle();
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.popups.DisplayPopup(BonusCodePopup.Create(code), PopupDisplayMode.ShowAndRemove);
    }
}
