using System.Collections;

namespace Kestrune.Client.Features.Piggy;

/// <summary>How the piggy bank breaks, and its coins come to the player.</summary>
public sealed partial class PiggyPopup
{
    private const int Coins = 10;
    private const float BreakSoundDelay = 0.7f;
    private const float AddCoinsDelay = 1.8f;

    [FromView]
    private readonly Animator _piggyAnim = null!;

    [FromView]
    private readonly Node _offer = null!,
        _result = null!,
        _coinIcon = null!;

    [FromView]
    private readonly Emitter _fountain = null!;

    [FromView]
    private readonly TextField _youGetTxt = null!,
        _newAmountTxt = null!;

    [FromView]
    private readonly GoodsGroupView _purchasedGoodsView = null!;

    [FromView]
    private readonly ShareToggleView _share = null!;

    /// <summary>The goods that came out of the piggy bank beside the coins.</summary>
    private QuillmarGoodsList _others = new();

    private QuillmarGoodsList _coins = new();
    private bool _hasPurchased;

    /// <summary>The content of the broken piggy bank, as the player can share it.</summary>
    public SharedWin sharedWin =>
        new(
            FaceookShareEventId.PIGGY_WIN_EVENT,
            Bg.M.text.GetText("share picture piggy"),
            _coins.GetGoodsCoinsValue(),
            _piggyAnim.Node
        );

    public bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex)
    {
        if (_hasPurchased)
            return false;
        var player = Bg.M.player;
        BreakPiggy(goods, player.totalBalance + goods.GetGoodsCoinsValue());
        return true;
    }

    /// <summary>Called when the piggy bank was paid for: breaks it.</summary>
    /// <param name="goods">The content of the piggy bank.</param>
    /// <param name="newCoinsBalance">The player's whole balance, with the new coins and those that are still on show.</param>
    public void BreakPiggy(QuillmarGoodsList goods, long newCoinsBalance)
    {
        var player = Bg.M.player;
        _hasPurchased = true;
        _coins = new(new GoodCoins(newCoinsBalance - player.totalBalance));
        owed.Add(_coins);
        SetButtons(false);
        Timer.Dispose(ref _piggyTimer);
        Timer.Dispose(ref _piggyMultiplierTimer);
        _youGetTxt.SetTextMapping("piggy you get txt");
        _newAmountTxt.text = Long(_coins.GetGoodsCoinsValue());
        _others = new(goods.Goods.Where(good => good is not GoodCoins));
        owed.Add(_others);
        _purchasedGoodsView.Node.Active = _others.Goods.Count > 0;
        _purchasedGoodsView.Init(_others);
        (_model.piggyId, _model.balance) = (0, 0);
        // The lobby's header would otherwise go on showing the piggy bank.
        Bg.C.piggy.UpdatePiggyState();
        _offer.Active = _ribbonNew.Active = false;
        _result.Active = true;
        _piggyAnim.PlayOnce("break");
        Timer.Delay(BreakSoundDelay, Burst, () => isDestroyed);
        FrameHooks.StartRoutine(AddCoins());
        Bg.C.piggy.endGameBreakButtonClicked = false;
    }

    public override void OnCloseClick()
    {
        if (owed.HandOver(_others))
            _purchasedGoodsView.DeliverGoods();
        if (_hasPurchased)
            _share.Share();
        base.OnCloseClick();
    }

    private void Burst()
    {
        Bg.C.sound.PlaySfx("PIGGY_BREAK");
        _fountain.Play();
    }

    private IEnumerator AddCoins()
    {
        yield return Wait.Seconds(AddCoinsDelay);
        Bg.C.cometEffects.miniHeader.SlideInAndOut(3);
        yield return Wait.Seconds(0.6);
        if (owed.HandOver(_coins))
            Bg.C.goods.TryUpdateCoins(_coins);
        if (IsDestroyed)
            yield break;
        Bg.C.sound.PlaySfx("COINS");
        Bg.C.cometEffects.CreateCoinBurst(
            _coinIcon.WorldCenter,
            PrizeFlight.Coins(_coins.GetGoodsCoinsValue()) with
            {
                Pieces = Coins,
            }
        );
        yield return Wait.Seconds(2.4);
        if (!IsDestroyed)
            closeButton!.button.Interactable = true;
    }
}
