using System.Text.Json.Nodes;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: a plan ends while the player is in its lounge.</summary>
public sealed class EndOfPlanTests() : FeatureJourney(experience: Levels.Start(40))
{
    private static readonly string[] Names =
    [
        "topical",
        "album",
        "picker",
        "diceboard",
        "crafting",
        "puzzle",
        "stickers",
        "tiles",
        "formula",
        "milestone",
    ];

    private static BgPuzzleController Puzzle => Bg.C.puzzle;

    /// <summary>
    /// The introductions that new players see in the lounges must close by themselves when time is up. What can still be clicked
    /// after the last show would count for the next plan.
    /// </summary>
    [Fact]
    public void What_is_shown_is_seen_to_its_end_and_then_time_is_up()
    {
        var seen = new List<string>();
        foreach (var name in Names)
        {
            var feature = Bg.C.GetFeature(name);
            Await(() => feature.isPlanActive && IsLobbyClear());
            feature.OpenPopup();
            Await(() => feature.popup is { isDisplayed: true });
            var lounge = feature.popup!.Node;
            Live(4);
            var show = feature.Hold("a show");
            feature.onPlanTimerEnd.Raise();
            Live(3);
            var isTorn = feature.isInteractable || IsTimeUp(feature);
            show.Dispose();
            // An explanation that lies over the album can still be closed.
            var isOpen = lounge
                .FindAll<Button>()
                .Exists(button => IsMet(button.Node) && button.Node.FindAbove<BgPopupBase>() == feature.popup);
            Await(() => IsTimeUp(feature));
            var isDark = lounge
                .FindAll<ILoungeGuide>()
                .Exists(guide => ((Component)guide).Node.Descendant("container") is { IsActiveInTree: true });
            seen.Add($"{name}: torn {isTorn}, open {isOpen}, dark {isDark}");
            feature.ExitFeature();
            Await(() => feature.popup == null);
        }
        Assert.Equal(Names.Select(name => $"{name}: torn False, open False, dark False"), seen);
    }

    /// <summary>The answer with the player's progress comes only after the plan has ended.</summary>
    [Fact]
    public void Achievements_that_end_while_they_open_break_nothing()
    {
        var achievements = Bg.C.achievements;
        Await(() => achievements.isPlanActive && IsLobbyClear());
        achievements.OpenPopup();
        achievements.onPlanTimerEnd.Raise();
        Await(() => achievements.isPlanActive);
        Assert.False(achievements.isLoungeOpen);
        // What was done in the last plan can't be collected in this one.
        Assert.Null(achievements.progress);
    }

    [Theory]
    [InlineData("tiles", "HA")]
    [InlineData("lava", "QA")]
    [InlineData("milestone", "CA")]
    [InlineData("album", "A1")]
    public void The_next_plan_comes_though_an_answer_is_lost(string name, string plan)
    {
        var feature = Bg.C.GetFeature(name);
        Await(() => feature.isPlanActive && IsLobbyClear());
        GoToEnd(feature, left: 10);
        Room.Server.Mischief.Instead[plan] = "silent";
        // The old album can still be looked at.
        Await(() => feature.remainingSeconds == 0);
        Live(20);
        Room.Server.Mischief.Stop();
        Await(() => feature is { isPlanActive: true, remainingSeconds: > 0 });
    }

    [Fact]
    public void A_finished_picture_waits_for_the_player_and_the_next_plan_for_both()
    {
        for (var i = 0; i < BasePuzzleController.MAX_FTUE_SHOW_COUNT; i++)
            Puzzle.CompleteFtue();
        Await(() => Puzzle.isPlanActive);
        GoToEnd(
            Puzzle,
            50,
            Change(
                "Puzzle",
                progress =>
                {
                    progress["tier"] = 1;
                    progress["open"] = new JsonArray(0, 1, 2, 3, 4, 5, 6, 7);
                }
            )
        );
        OpenLounge("puzzle");
        Await(() => Puzzle.isInteractable && Puzzle.remainingSeconds < 25);
        var last = Puzzle.activePlan!.id;
        Puzzle.TrySendUnlockPuzzlePieceMessage(8);
        var prize = Puzzle.GetSubView<PuzzleTierCompleteView>()!;
        Await(() => prize.isOn);
        Await(() => Puzzle.remainingSeconds == 0);
        Live(5);
        Assert.Equal((true, false, last), (prize.isOn, IsTimeUp(Puzzle), Puzzle.activePlan!.id));
        AwaitPress(prize.Node, "button");
        Await(() => IsTimeUp(Puzzle));
        Assert.Equal((false, last), (prize.isOn, Puzzle.activePlan!.id));
        Press(((Component)Puzzle.GetSubView<IErrorDialog>()!).Node, "closeBtn");
        Await(() => Puzzle.activePlan!.id != last);
        Assert.False(Puzzle.isLoungeOpen);
    }

    /// <summary>The player rolls in the plan's last seconds, and is told that time is up only when the token has arrived.</summary>
    [Fact]
    public void A_turn_is_seen_to_its_end()
    {
        var board = Bg.C.monopoly;
        Await(() => board.isPlanActive);
        GoToEnd(
            board,
            15,
            Change("monopoly", progress => (progress["isGuided"], progress["nextDie"], progress["tile"]) = (true, 3, 9))
        );
        var lounge = OpenLounge("diceboard");
        Await(() => board.remainingSeconds <= 3 && board.isInteractable);
        Press(lounge, "rollButton");
        Await(() => board.remainingSeconds == 0 && board.isInteractable);
        // A held button goes on rolling, and would do so in the next plan.
        Press(lounge, "rollButton");
        Await(() => IsTimeUp(board));
        var token = ((Component)board.GetSubView<ICharacter>()!).Node;
        var place = token.WorldCenter;
        Live(0.2);
        Assert.Equal((12, place), (board.playerCurrentTile, token.WorldCenter));
    }

    /// <summary>The cup's prize is paid even if the connection was lost while it waited.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("for a moment")]
    [InlineData("until he is told")]
    public void A_cup_is_paid_on_the_click_though_its_plan_is_over(string cut)
    {
        var picker = Bg.C.picker;
        // The first boxes are dealt when the client asks how far the player is.
        Await(() => picker is { isPlanActive: true, progress: not null });
        GoToEnd(picker, 12, Change("picker", progress => progress["isTierWon"] = true));
        var prize = OpenLounge("picker").Find<PickerTierCollectionView>()!;
        Await(() => prize.isOn && picker.remainingSeconds == 0);
        Live(3);
        var logins = Bg.M.player.logins;
        if (cut == "for a moment")
            Room.Server.Mischief.Play("drop");
        else if (cut != "")
        {
            Room.StopServer();
            Await(() => Bg.C.popups.activePopup is DisconnectPopup);
            Room.StartServer();
        }
        Await(() => cut == "" || Bg.M.player.logins != logins);
        Live(5);
        Assert.Equal((true, true, false), (picker.isLoungeOpen, prize.isOn, IsTimeUp(picker)));
        AwaitPress(prize.Node, "button");
        Await(() => IsTimeUp(picker));
        Press(((Component)picker.GetSubView<IErrorDialog>()!).Node, "closeBtn");
        AssertPaid();
    }

    /// <summary>At the same midnight, the player hears what tables give for the next album, and the special stickers begin anew.</summary>
    [Fact]
    public void A_full_set_is_paid_on_the_click_though_its_season_is_over()
    {
        var album = Bg.C.album;
        Await(() => album.isPlanActive && album.totalPacks > 0);
        album.baseFeature.SaveIntValue("main_ftue_shown", 3);
        GoToEnd(
            album,
            12,
            Change(
                "album",
                progress =>
                    progress["cards"] = new JsonObject(
                        Enumerable.Range(0, 9).Select(card => KeyValuePair.Create($"{card}", (JsonNode?)1))
                    )
            )
        );
        var last = album.currentActiveAlbum!.id;
        album.OpenCurrentAlbumPopup();
        Await(() => album.popup is { isDisplayed: true });
        var prize = album.popup!.Node.Find<AlbumCollectPrizeSetView>()!;
        Await(() => prize.isActive && album.remainingSeconds == 0);
        Live(5);
        Assert.Equal((true, false), (prize.isActive, IsTimeUp(album)));
        AwaitPress(prize.Node, "button");
        Await(() => IsTimeUp(album));
        Press(((Component)album.GetSubView<IErrorDialog>()!).Node, "closeBtn");
        Await(() => album.currentActiveAlbum?.id > last);
        AssertPaid();
    }

    private static bool IsMet(Node node) =>
        Scene.Current.System<Pointer>().HitAt(node.WorldCenter) is { } hit && (hit == node || hit.IsBelow(node));

    private static bool IsTimeUp(FeatureControllerBase feature) =>
        feature.GetSubView<MilestoneOutOfTimeView>()?.Node.Descendant("container")!.Active
        ?? ((Component)feature.GetSubView<IErrorDialog>()!).Node.IsActiveInTree;

    private static Action<Transaction> Change(string kind, Action<JsonNode> change)
    {
        var player = Bg.M.player.user_id;
        return work =>
        {
            var kept = work.Read<JsonObject>(kind, player)!;
            change(kept["progress"]!);
            work.Write(kind, player, kept);
        };
    }
}
