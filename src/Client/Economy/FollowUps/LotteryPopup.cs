/*
 * Runs the draw that follows a purchase: the balls drop out until only the drawn one is left, then
 * a summary shows the multiplied coins. Buy in the base class starts the payment, and TryPurchase
 * adds the winnings to goods before it calls Reveal with the drawn index. Reveal runs the
 * animation, which ends in ShowResult; the collect button there delivers the goods and closes the
 * popup. One index picks both a ball and its entry in multiplyersWheelSegmentsMatrix, so the two
 * must keep the same order.
 */
using System.Collections;

namespace Kestrune.Client.Economy;

/// <summary>A lottery after a purchase. A ball is drawn, and shows by how much the coins are multiplied.</summary>
public sealed class LotteryPopup : FollowUpPopup
{
    /// <summary>
    /// The index of the entry that Most announces before the draw, and that gets its own title
    /// after it.
    /// </summary>
    private const int Jackpot = 5;
    private const int Rounds = 12;
    private const double RoundTime = 0.22;

    [FromView]
    private readonly Node[] _balls = null!;

    [FromView]
    private readonly Node _summaryScreen = null!,
        _goodsContainer = null!,
        _coinsContainer = null!,
        _otherGoods = null!;

    [FromView]
    private readonly TextField _messageTxt = null!,
        _winUpToTxt = null!,
        _spinPriceTxt = null!,
        _titleTxt = null!,
        _lastPurchaseTxt = null!,
        _purchaseAmount = null!,
        _multiplierTxt = null!,
        _multiplier = null!;

    [FromView]
    private readonly Button _buyBtn = null!,
        _collectBtn = null!;

    protected override Button buyButton => _buyBtn;

    /// <summary>The most coins that a ticket can add to those that were bought.</summary>
    private static long Most => model.multiplyersWheelSegmentsMatrix![Jackpot].quantity;

    public static IPromise<BgPopupBase> CreateAsync(IMSInteractionZone iZone, QuillmarGoodsList goods) =>
        CreateAsync<LotteryPopup>(Bg.assets.templates.lottery, iZone, goods);

    /// <summary>Closes the lottery, but first asks a player who hasn't bought a ticket whether they are sure.</summary>
    public override void OnCloseClick()
    {
        // While the question is open, a further call goes on to the base class, which hands over
        // the unmultiplied goods or closes the popup.
        if (!hasSpinned && Node.Find<AreYouSureView>() == null)
            ShowAreYouSurePopup();
        else
            base.OnCloseClick();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_collectBtn.OnClick, () => Run(Collect(_collectBtn, _goodsContainer)));
        // The listener is added each time the popup is, but the texts are set only once.
        if (!isFirstTimeAdded)
            return;
        foreach (var (ball, entry) in _balls.Zip(model.multiplyersWheelSegmentsMatrix!))
            ball.Find<TextField>()!.text = $"{(decimal)entry.factor}x";
        _messageTxt.SetTextMapping("lottery popup message txt");
        _winUpToTxt.text = Currency.Long(Most);
        _spinPriceTxt.SetTextMapping("lottery popup price txt", price);
        _buyBtn.SetText(price);
    }

    protected override void Reveal(int index) => Run(StartLotteryExitBall(index));

    protected override void ShowResult(int index)
    {
        Bg.C.sound.PlaySfx("WHEEL_FOR_MONEY_SPIN_2");
        _titleTxt.SetTextMapping(
            index switch
            {
                Jackpot => "lottery jackpot title",
                3 or 4 => "lottery huge title",
                _ => "lottery big title",
            }
        );
        _lastPurchaseTxt.SetTextMapping("lottery popup last purchase txt");
        _purchaseAmount.text = Currency.Long(purchaseAmount);
        _multiplierTxt.SetTextMapping("lottery popup last multiplier txt");
        _multiplier.text = $"{(decimal)model.multiplyersWheelSegmentsMatrix![index].factor}x";
        _summaryScreen.Active = true;
        // By now goods holds the winnings too, while purchaseAmount still holds the coins from
        // before the game.
        Bg.C.goods.PopulateGoodsCoinText(_goodsContainer, _coinsContainer, _otherGoods, goods, isCashier: true);
        _otherGoods.Active = goods.HasGoodsOtherThanCoins();
    }

    /// <summary>Lets the balls jump, fewer and fewer, until only the drawn one is left.</summary>
    private IEnumerator StartLotteryExitBall(int index)
    {
        // Every jump ends at the place noted here, so the balls don't drift over the rounds.
        var places = Array.ConvertAll(_balls, ball => ball.LocalPosition);
        var left = Enumerable.Range(0, _balls.Length).Where(ball => ball != index).ToList();
        for (var round = 0; left.Count > 0; round++)
        {
            foreach (var ball in left.Append(index).Where(_ => Random.Shared.Next(2) == 0))
                _balls[ball].Tween().Jump(places[ball], 34, RoundTime * 0.9);
            Bg.C.sound.PlaySfx("DICE_ROLL_1");
            yield return Wait.Seconds(RoundTime);
            // One ball leaves in each of the last rounds. With six balls, five must go: rounds 0
            // to 6 only jump, since 7 = 12 - 5, and rounds 7 to 11 remove one each. Both sides
            // then grow by 1 per round, so the condition stays false.
            if (round < Rounds - left.Count)
                continue;
            var leaves = left[Random.Shared.Next(left.Count)];
            left.Remove(leaves);
            _balls[leaves].Tween().Fade(0.12, 0.3);
        }
        yield return _balls[index].Tween().Scale(1.5, 0.5, Ease.OutBack);
        yield return Wait.Seconds(0.6);
        ShowResult(index);
    }

    /// <summary>
    /// Passes OnCloseClick and Buy as callbacks, so either answer takes the same path as the
    /// popup's own buttons.
    /// </summary>
    private void ShowAreYouSurePopup() =>
        AreYouSureView
            .Ask(Node, "lottery are you sure txt", Currency.Long(Most), price, OnCloseClick, Buy)
            .spinNowBtn.SetText(price);
}
