/*
 * Plays the server's part from a TestProgress: requests read or change that state, and the answers
 * go to the controller's On... methods as freshly built models. Opening the door with the wall's
 * sticker only sets a flag; the next request for the progress then changes the wall. The index
 * lists are copied into each answer, so that later changes of the state don't reach into models
 * already handed over.
 */
namespace Kestrune.Client.Features.Stickers;

/// <summary>
/// Answers most requests of the special stickers without a server. The prizes lie behind the doors in the order of their list.
/// </summary>
public sealed class TestSpecialStickersComms(BaseSpecialStickersController stickers, TestProgress test)
    : ISpecialStickersCommunications
{
    private const float UnlockDelay = 0.2f;
    private const int Picks = 20;

    public void SendGetPlanCommand()
    {
        test.BeginPlan();
        stickers.OnPlanMessageReceived(
            new()
            {
                planState = test.planState,
                dates = new(0, DateUtils.UnixTimestamp() + test.planDuration, 0, 0),
                picksBalance = test.pickersBalance,
                dailyDuration = test.dailyDuration,
                assetPaths = AssetsPaths.Of(stickers.name),
                progress = CreateMockProgress(),
            }
        );
    }

    public IPromise SendGetPlanProgressCommand()
    {
        // The flag is cleared after the move, so a second request brings the same wall again
        // instead of skipping one.
        if (test.shouldProgressToNextTier)
            test.MoveToNextTier();
        test.shouldProgressToNextTier = false;
        stickers.OnPlanProgressMessageReceived(CreateMockProgress());
        return Promise.Resolved();
    }

    public void SendGetTableConfigCommand() => stickers.OnConfigDataReceived(new() { planId = 1 });

    /// <summary>
    /// The answer is built inside the callback, so the door and the spent pick are recorded when
    /// the delay ends, not when the request is made.
    /// </summary>
    public IPromise SendUnlockDoorCommand(int doorIndex) =>
        Timer
            .Delay(UnlockDelay)
            .Then(() => stickers.OnUnlockDoorMessageReceived(CreateMockDoorUnlockResponse(doorIndex)));

    /// <summary>
    /// Shuts the doors and refills the picks. The wall goes back to the first only with the next
    /// request for the plan, which the tester sends after this call.
    /// </summary>
    public void PurgeUserPlan()
    {
        test.Close();
        test.pickersBalance = Picks;
    }

    public void SetPickersBalance(int amount)
    {
        test.pickersBalance = amount;
        if (stickers.progress != null)
            Bg.M.goods.Set(GoodStickerPicks.CODE, amount);
    }

    public void SetDuplicationBarProgress(int amount)
    {
        test.duplicationBarCount = amount;
        if (stickers.progress is { } wall)
            wall.duplicationBalance = amount;
    }

    public void AlmostCompleteLoungeTier() { }

    public void SetIngameItemsBalance(int amount) => throw new NeedsServerException();

    public void SetLoungeTier(int tierNum) => throw new NeedsServerException();

    public void SetLoungeTierSticker(int stickerId) => throw new NeedsServerException();

    public void AlmostCompleteLoungePlan() => throw new NeedsServerException();

    private SpecialStickersProgressModel CreateMockProgress() =>
        new()
        {
            dailyTimerDuration = test.dailyDuration,
            picksBalance = test.pickersBalance,
            stageGoods = test.tierGoods.ConvertAll(good => new QuillmarGoodsList(good)),
            collectedGoodsIndexes = [.. test.collectedGoods],
            openedBoxesIndexes = [.. test.openedBoxes],
            duplicationBalance = test.duplicationBarCount,
            duplicationBarThreshold = test.duplicationBarThreshold,
            duplicationBarGoods = test.duplicationBarGoods,
        };

    /// <summary>
    /// The door's index is also the index of its prize, hence the same number in both lists. It
    /// must be from 0 to 11, as each wall has twelve prizes.
    /// </summary>
    private SpecialStickersDoorUnlockModel CreateMockDoorUnlockResponse(int doorIndex)
    {
        test.openedBoxes.Add(doorIndex);
        test.collectedGoods.Add(doorIndex);
        test.pickersBalance = Math.Max(0, test.pickersBalance - 1);
        var good = test.tierGoods[doorIndex];
        // Or-ing keeps the flag when another door is opened before the progress is requested.
        test.shouldProgressToNextTier |= good is GoodSticker;
        var isFull = false;
        if (good is GoodSticker { IsNew: false })
        {
            // The bar is tested before the remainder is taken, as a full bar would otherwise read
            // 0. With a threshold of 10, a count of 9 becomes 10, pays the prize and leaves 0; a
            // count of 3 becomes 4 and pays nothing.
            isFull = ++test.duplicationBarCount >= test.duplicationBarThreshold;
            test.duplicationBarCount %= test.duplicationBarThreshold;
        }
        return new()
        {
            planState = test.planState,
            tierState = good is GoodSticker ? "C" : "I",
            picksBalance = test.pickersBalance,
            stageAwardedGoods = new(good),
            collectedGoodsIndexes = [.. test.collectedGoods],
            openedBoxesIndexes = [.. test.openedBoxes],
            duplicationBarCount = test.duplicationBarCount,
            duplicationBarThreshold = test.duplicationBarThreshold,
            duplicationBarGvItems = test.duplicationBarGoods,
            duplicationBarAwardedGoods = isFull ? test.duplicationBarGoods : null,
        };
    }
}
