using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server, for a player who has just got to the special stickers.</summary>
public sealed class SpecialStickersJourneyTests : FeatureJourney
{
    private const int FirstLevel = 11;
    private const int Doors = 12;

    public SpecialStickersJourneyTests()
        : base(experience: Levels.Start(FirstLevel), luck: 7) =>
        Bg.C.commander.Create(new SpecialStickersDebugCommand());

    private static BgSpecialStickersController Stickers => Bg.C.specialStickers;

    private static ISpecialStickersCollectStickerView Found =>
        Stickers.GetSubView<ISpecialStickersCollectStickerView>()!;

    /// <summary>Hitting a checker in a game brings keys, keys open doors, and behind one of the doors lies a sticker.</summary>
    [Fact]
    public void A_hit_opens_doors_until_a_sticker_lies_in_the_album()
    {
        Await(() => Stickers.isPlanActive);
        Stickers.comms.SetIngameItemsBalance(47);
        PlayUntil(() => Stickers.awardData is { awardedItemsAmount: > 0 });
        Room.PlayShortGame(Bg.C.game.IsSummaryDisplayed);
        Assert.True(Stickers.awardedPicksModel!.awardedFeatureCurrency >= 2);
        Assert.Equal(3 + Stickers.awardedPicksModel.awardedFeatureCurrency, Stickers.stickerPicksBalance);
        Bg.C.game.GetSummary()!.OnCloseClick();
        Await(() => Bg.V.lobby is { isDisplayed: true });
        Bg.C.popups.DisplayPopup(SettingsPopupNew.Create(), PopupDisplayMode.ShowAndRemove);
        Live(3);
        Assert.Null(Bg.V.floatLayer.Find<SpecialStickersNotificationItem>());
        Await(() =>
        {
            IsLobbyClear();
            return Bg.V.floatLayer.Find<SpecialStickersNotificationItem>() != null;
        });
        Await(IsLobbyClear);
        Stickers.comms.SetPickersBalance(Doors);
        var lounge = OpenLounge("stickers");
        Await(() => Stickers.isInteractable && Stickers.stickerPicksBalance == Doors);
        for (var door = 0; Stickers.isInFirstTier; door++)
            Open(lounge, door);
        Assert.Equal(2, Stickers.progress!.currentTierOrderId);
        Assert.False(Stickers.IsAnyDoorUnlocked);
        Leave();
        AssertPaid();
        Insist(
            () =>
            {
                if (Bg.C.album.isLoungeOpen || !Bg.C.comms.isConnected || !Bg.C.album.isPlanActive || !IsLobbyClear())
                    return false;
                Bg.C.album.OpenCurrentAlbumPopup();
                return true;
            },
            () => Bg.C.album is { isLoungeOpen: true, stickersOwned: 1 }
        );
    }

    /// <summary>A sticker that the player already has fills the bar, and the last missing one ends the plan.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Doubles_pay_and_the_last_sticker_ends_the_plan(bool isCut)
    {
        Await(() => Stickers.isPlanActive);
        Stickers.MarkFtueCompleted();
        Stickers.comms.AlmostCompleteLoungePlan();
        Stickers.comms.SetDuplicationBarProgress(2);
        FindSticker(set: 3);
        Assert.Equal(0, Stickers.duplicationBalance);
        FindSticker(set: 9, isCut);
        Await(() => Stickers.isPlanCompleted && Stickers.GetSubView<SpecialStickersEndPlanView>()!.isShown);
        var won = Stickers.activePlan;
        Press(Stickers.popup!.Node, "tapToContinueButton");
        // Only the server knows when the next album begins, which the lobby tells now.
        Await(() => !Stickers.isLoungeOpen && Stickers.activePlan != won);
        Assert.False(Stickers.isPlanActive);
        // After another login there is still nothing to do until the next plan.
        Own(_ => true);
        Await(() => Stickers.isPlanCompleted);
        Assert.False(Stickers.isPlanActive);
        // The player begins another album, which lacks a sticker.
        Stickers.comms.AlmostCompleteLoungePlan();
        Insist(
            () => IsLobbyClear() && Bg.C.album.OpenCurrentAlbumPopup() != null,
            () => Bg.C.album.popup is { isDisplayed: true }
        );
        Bg.C.album.ExitFeature();
        Await(() => Stickers.isPlanActive);
    }

    /// <summary>The player leaves or loses the connection, but has what the server has paid, and can go on.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_door_that_nobody_sees_to_its_end_pays_all_the_same(bool isCut)
    {
        Await(() => Stickers.isPlanActive);
        Stickers.MarkFtueCompleted();
        Stickers.comms.SetPickersBalance(Doors);
        var lounge = OpenLounge("stickers");
        Await(() => Stickers.stickerPicksBalance == Doors);
        for (var door = 0; door < 3; door++)
            Open(lounge, door);
        Press(lounge.FindAll<SpecialStickerDoorItem>()[5].Node, "doorButton");
        Await(() => Stickers.IsDoorUnlocked(5) || Found.isWaiting);
        if (isCut)
        {
            Room.RestartServer();
        }
        Stickers.ExitFeature();
        Await(() => !Stickers.isLoungeOpen && Stickers.isPlanActive);
        OpenLounge("stickers");
        Await(() => Stickers.isInteractable);
        Leave();
        AssertPaid();
    }

    /// <summary>Midnight comes while a door opens. The player sees that door first, then a new wall, and gets a key.</summary>
    [Fact]
    public void At_midnight_the_doors_shut()
    {
        Await(() => Stickers.isPlanActive);
        Stickers.MarkFtueCompleted();
        Room.StopServer();
        var early = TimeSpan.FromDays(1) - Room.Time.GetUtcNow().TimeOfDay - TimeSpan.FromSeconds(30);
        foreach (var clock in new[] { (ManualTime)Room.Time, Room.First.Client.Stage.Time })
            clock.Advance(early);
        Room.StartServer();
        Await(() => Stickers is { isPlanActive: true, dailyRemainingSeconds: < 30 });
        var lounge = OpenLounge("stickers");
        Await(() => Stickers.isInteractable && Stickers.dailyRemainingSeconds <= 1);
        var (wall, keys) = (Stickers.progress, Stickers.stickerPicksBalance);
        Press(lounge.FindAll<SpecialStickerDoorItem>()[0].Node, "doorButton");
        Await(() =>
        {
            if (Found.isWaiting)
                Press(lounge, "collectButton");
            return Stickers.progress != wall && Stickers.isInteractable;
        });
        Assert.False(Stickers.IsAnyDoorUnlocked);
        Assert.InRange(Stickers.dailyRemainingSeconds, 86_000, 86_400);
        Assert.InRange(Stickers.stickerPicksBalance, keys, keys + 1);
    }

    [Fact]
    public void A_plan_that_ends_while_another_wall_is_on_its_way_leads_the_player_out()
    {
        Await(() => Stickers.isPlanActive);
        Stickers.MarkFtueCompleted();
        OpenLounge("stickers");
        Await(() => Stickers.isInteractable);
        var isTold = false;
        Stickers.onTimerEndTimeToCloseFeature.Add(() => isTold = true);
        Room.Server.Mischief.Delay = TimeSpan.FromSeconds(1);
        Stickers.onDailyTimerEnd.Raise();
        Await(() => Stickers.isMovingTier);
        Stickers.onPlanTimerEnd.Raise();
        Await(() => isTold);
    }

    /// <summary>No door is open yet, so the introduction would still be due when the wall appears anew.</summary>
    [Fact]
    public void Whoever_ends_the_introduction_can_look_for_stickers_in_peace()
    {
        Await(() => Stickers.isPlanActive);
        OpenLounge("stickers");
        Await(() => Stickers.GetSubView<ISpecialStickersFtue>()!.isActive);
        Stickers.OnBackClick();
        Stickers.onPlanChanged.Raise();
        Live(1);
        Assert.False(Stickers.GetSubView<ISpecialStickersFtue>()!.isActive);
    }

    [Fact]
    public void Who_has_no_keys_is_led_to_a_game_that_brings_some()
    {
        Await(() => Stickers.isPlanActive);
        Stickers.MarkFtueCompleted();
        Stickers.comms.SetPickersBalance(1);
        var lounge = OpenLounge("stickers");
        Await(() => Stickers is { isInteractable: true, stickerPicksBalance: 1 });
        Assert.False(lounge.Descendant("play")!.IsActiveInTree);
        Stickers.comms.SetPickersBalance(0);
        Stickers.comms.SendGetPlanProgressCommand();
        AwaitPress(lounge, "play");
        Await(() => Bg.C.popups.activePopup is FindGamePopup || Bg.V.HasGame());
    }

    /// <summary>Opens a door, and takes the sticker if there is one.</summary>
    private void Open(Node lounge, int door)
    {
        var tier = Stickers.progress!.currentTierOrderId;
        Press(lounge.FindAll<SpecialStickerDoorItem>()[door].Node, "doorButton");
        Await(() =>
        {
            if (Found.isWaiting)
                Press(lounge, "collectButton");
            return Stickers.canCloseFeature
                && (Stickers.IsDoorUnlocked(door) || Stickers.progress.currentTierOrderId > tier);
        });
        // The rest of the introduction only explains.
        if (Stickers.GetSubView<ISpecialStickersFtue>() is { isActive: true } steps)
            steps.CompleteFtue();
    }

    /// <summary>Opens the last door of a wall, behind which lies a sticker of the given set.</summary>
    /// <param name="isCut">Whether the connection breaks while the sticker waits to be taken.</param>
    private void FindSticker(int set, bool isCut = false)
    {
        Stickers.comms.SetPickersBalance(1);
        Stickers.comms.AlmostCompleteLoungeTier();
        Stickers.comms.SetLoungeTierSticker(set);
        if (!Stickers.isLoungeOpen)
            OpenLounge("stickers");
        else
            Stickers.comms.SendGetPlanProgressCommand();
        Await(() => Stickers is { isInteractable: true, progress.openedBoxesIndexes.Count: Doors - 1 });
        var door = Enumerable.Range(0, Doors).First(door => !Stickers.IsDoorUnlocked(door));
        Press(Stickers.popup!.Node.FindAll<SpecialStickerDoorItem>()[door].Node, "doorButton");
        Await(() =>
        {
            // The key that leads back mustn't lead out now.
            if (!Found.isWaiting)
                Stickers.OnBackClick();
            return Found.isWaiting;
        });
        if (isCut)
        {
            Room.Server.Mischief.Play("drop");
            Live(40);
        }
        else
            Press(Stickers.popup.Node, "collectButton");
        Await(() => Stickers.isPlanCompleted || Stickers.isInteractable);
    }

    private void Leave()
    {
        Stickers.OnBackClick();
        Await(() => !Stickers.isLoungeOpen);
    }
}
