/*
 * Feeds the client messages as the server would send them, such as "DA{...}", and reads what the
 * sticker controller makes of them. Each test gets its own ClientStage, and Stickers reaches that
 * client's controller through Bg, so the stage has to exist first. A message takes effect before
 * the next line runs, and messages build on each other: a plan comes first, then what changes it.
 * Two tests go other ways: one encodes debug commands into text, and one puts
 * TestSpecialStickersComms in the place of the server.
 */
using Kestrune.Gallery;
using TestProgress = Kestrune.Client.Features.Stickers.TestProgress;

namespace Kestrune.Client.Tests.Features;

/// <summary>How the client handles the special stickers' messages.</summary>
public sealed class SpecialStickersMessagesTests : IDisposable
{
    /// <summary>
    /// Received alone, it gives 3 picks, an active plan and 600 remaining seconds.
    /// </summary>
    private const string Plan = "DA{0,I,5000,3,0,{{stickers},{stickers-icon}},600,15}";

    private readonly ClientStage _client = new();

    private static BgSpecialStickersController Stickers => Bg.C.specialStickers;

    public void Dispose() => _client.Dispose();

    /// <summary>The animations of the door and the sticker start the sounds.</summary>
    [Fact]
    public void A_door_and_the_sticker_behind_it_are_heard()
    {
        SpecialStickers.StickersNew(Scene.Current.Root);
        // The sounds are awaited one after the other, so the sticker's must be playing when the
        // door's has been heard, or start later.
        foreach (var sound in new[] { "stickers-stickers_door_open", "stickers-stickers_sticker_won" })
            Assert.True(_client.Stage.RunUntil(() => Scene.Current.System<Sounds>().IsPlaying(sound), 10), sound);
    }

    [Fact]
    public void The_wall_of_the_server_is_known_and_a_door_changes_it()
    {
        Answers.Receive(Plan);
        Assert.Equal((3, true, 600, 1), Standing());
        // The 90 and the 2 after it replace the plan's 600 and 3. Door 7 and prize holder item 1
        // come from {{1},{7}}, the bar's 2 of 3 from {2,3,...}, and the jackpot from the last
        // group.
        Answers.Receive("DC{0,90,2,{{{C,100}},{{SC,1,1,0,0}}},1,{{1},{7}},{2,3,{{G,5}}},{{C,25000}}}");
        Assert.Equal((2, true, 90, 1), Standing());
        Assert.True(Stickers.IsDoorUnlocked(7) && Stickers.IsTotalPrizeHolderItemUnlocked(1) && Stickers.isInFirstTier);
        Assert.Equal((2, 3, 25000), (Stickers.duplicationBalance, Stickers.duplicationThreshold, Jackpot));

        // The lounge is closed, so the prize counts at once, and only once.
        var coins = Bg.M.player.balance;
        Answers.Receive("DD{0,I,I,1,{{C,100}},{{1,0},{7,2}},{2,3,{{G,5}}},{}}");
        Assert.Equal(
            (coins + 100, 1, true),
            (Bg.M.player.balance, Stickers.stickerPicksBalance, Stickers.isInteractable)
        );
        Assert.False(Stickers.isDuplicationBarFilled);
        // The coins are measured from the same start as before: 100 from the first message and 50
        // from the last group of this one make 150. The bar stands at 0 of 3 now and still has to
        // be reported as filled, which it wasn't at 2 of 3.
        Answers.Receive("DD{0,A,A,0,{{SC,1,1,3,0}},{{1,0},{7,2}},{0,3,{{G,5}}},{{C,50}}}");
        Assert.Equal(
            (coins + 150, 0, false),
            (Bg.M.player.balance, Stickers.stickerPicksBalance, Stickers.isPlanActive)
        );
        Assert.True(Stickers.isDuplicationBarFilled && Stickers.isPlanCompleted);

        (long, bool, int, int) Standing() =>
            (
                Stickers.stickerPicksBalance,
                Stickers.isPlanActive,
                Stickers.dailyRemainingSeconds,
                Stickers.indicatorCount
            );
    }

    /// <summary>Messages may have empty groups, and zeros by which the client would divide.</summary>
    [Fact]
    public void What_is_missing_is_nothing()
    {
        Answers.Receive(Plan);
        Answers.Receive("DB{0,{}}");
        Assert.Empty(Stickers.tableConfigs!.configs ?? []);
        Answers.Receive("DB{2}");
        Answers.Receive("DC{0,90,2,{},1,{{},{}},{},{}}");
        // Without a threshold, the progression would be 0/0, which is NaN for floats and so not
        // equal to 0.
        Assert.Equal((0, 0, 0f), (Stickers.duplicationBalance, Jackpot, Stickers.GetDuplicationProgression()));
        // 5000000000 is more than an int can hold, so the game's id must be kept in a wider type.
        // The threshold and the cap arrive as 0 and are read back as 1.
        Answers.Receive("DM{0,5000000000,0,0,0,0,2,0,0}");
        Assert.Equal(
            ("5000000000", 1, 1, 2),
            (
                Stickers.awardData!.gameId,
                Stickers.awardData.stageThreshold,
                Stickers.awardData.inGameEventOccuredCap,
                Stickers.rewardAmount
            )
        );
        Answers.Receive("DN{7}");
        // The 7 is added to the 2 picks that the DC message left, and the game's id is still the
        // one from the DM message.
        Assert.Equal((9, 5000000000), (Stickers.stickerPicksBalance, Stickers.awardedPicksModel!.gameId));
        // This plan is over already.
        Answers.Receive("DA{0,I,0,3,0,{},600,16}");
        Assert.False(Stickers.isPlanActive);
    }

    [Fact]
    public void Cheats_put_their_number_into_a_group()
    {
        string[] sent =
        [
            .. new[]
            {
                SpecialStickersDebugCommand.PurgeUserPlan(),
                SpecialStickersDebugCommand.SetPickersBalance(25),
                SpecialStickersDebugCommand.SetInGameItemsBalance(4),
                SpecialStickersDebugCommand.SetDuplicationBarProgress(1),
                SpecialStickersDebugCommand.AlmostCompleteLoungeTier(),
                SpecialStickersDebugCommand.SetLoungeTier(3),
                SpecialStickersDebugCommand.SetLoungeTierSticker(2),
                SpecialStickersDebugCommand.AlmostCompleteStickers(),
            }.Select(message => System.Text.Encoding.UTF8.GetString(new Encoder().Encode(message))),
        ];
        // A command without an argument is its number alone. An argument follows in braces of its
        // own, even when it is a single number.
        Assert.Equal(
            ["XD{0}", "XD{1,{25}}", "XD{2,{4}}", "XD{3,{1}}", "XD{5}", "XD{7,{3}}", "XD{8,{2}}", "XD{10}"],
            sent
        );
    }

    /// <summary>In the test data, ten doubles fill the bar.</summary>
    [Fact]
    public void It_can_be_played_without_a_server()
    {
        var test = new TestProgress { duplicationBarCount = 9 };
        Stickers.comms = new TestSpecialStickersComms(Stickers, test);
        Stickers.comms.SendGetPlanCommand();
        // No time passes between the two attempts, so the second comes while the first is still
        // being answered, and just one box is opened.
        Stickers.TrySendUnlockDoorMessage(1);
        Stickers.TrySendUnlockDoorMessage(2);
        _client.Stage.Run(0.5);
        // The tenth double fills the bar, so its count goes from 9 back to 0 and the coins of the
        // full bar are awarded.
        Assert.Equal((1, 19, 0), (Assert.Single(test.openedBoxes), test.pickersBalance, test.duplicationBarCount));
        Assert.Equal(750000, Stickers.activePlan!.doorUnlockModel!.duplicationBarAwardedGoods!.GetGoodsCoinsValue());
        Stickers.comms.SendGetPlanProgressCommand();
        Assert.False(Stickers.IsAnyDoorUnlocked);
        Assert.IsType<GoodSticker>(Stickers.GetStageGoods()[^1].Goods[0]);
    }

    private static long Jackpot => Stickers.GetAlbumStickersJackpotCoinsValue();
}
