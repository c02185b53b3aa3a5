using System.Collections;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>A part of the open gumball machine.</summary>
public interface IGachaModule
{
    void Init(IGacha gacha);
}

/// <summary>The open gumball machine. When the bar is full, its handle brings a ball with a prize.</summary>
public sealed class GachaView : Component, IGacha
{
    private const float _waitDurationForDeliverGoods = 0.9f;
    private const float _waitDurationForClosePopUp = 0.3f;

    /// <summary>The seconds after which the machine can be used again although the server hasn't answered.</summary>
    private const float AnswerTimeout = 2;

    [FromView]
    private readonly Node _container = null!,
        _goodsContainer = null!,
        _ftueHand = null!;

    [FromView]
    private readonly Button _turnButton = null!,
        _closeButton = null!;

    [FromView]
    private readonly MonopolyGumballView _machine = null!;

    [FromView]
    private readonly MonopolyGumball_InfoView _info = null!;

    private Action _onClick = () => { };
    private Action _onEnd = () => { };
    private Routine? _waiting;

    /// <summary>The won goods that the machine still has to pay.</summary>
    private GoodsOnShow? _won;

    /// <summary>The won goods that are being shown, so that the machine can't be closed; null for none.</summary>
    private QuillmarGoodsList? _shown;

    public Signal onBreakingBall { get; } = new();

    public IReadOnlyList<ChestGoods> legend { get; private set; } = [];

    public IBaseFeature iBaseFeature { get; private set; } = null!;

    public bool isGoBarFull { get; private set; }

    public bool isOpen => _container.Active;

    public void Init(
        IBaseFeature controller,
        IReadOnlyList<ChestGoods> legend,
        Action onClickEvent,
        Action onEndEvent,
        bool isGoBarFull,
        bool showFtue
    )
    {
        (iBaseFeature, this.legend, this.isGoBarFull) = (controller, legend, isGoBarFull);
        (_onClick, _onEnd) = (onClickEvent, onEndEvent);
        _won ??= new(controller.UpdateGoods);
        _container.Active = true;
        _ftueHand.Active = showFtue;
        _goodsContainer.DestroyChildren();
        SetUsable(true);
        foreach (var module in Node.FindAll<IGachaModule>(includeInactive: true))
            module.Init(this);
        Node.Get<Animator>()!.Play("enter");
        iBaseFeature.PlaySound("monopoly_gumbal_appear");
    }

    public IEnumerator OpenPrize(int chestRarity, QuillmarGoodsList goods)
    {
        _waiting?.Stop();
        // If the handle was turned twice, the first prize would otherwise be lost.
        _won!.End();
        _won.Add(goods);
        _shown = goods;
        SetUsable(false);
        _info.Hide();
        try
        {
            yield return _machine.SelectPrize(chestRarity);
            onBreakingBall.Raise();
            yield return _machine.OpenPrize();
            iBaseFeature.PopulateGoods(_goodsContainer, goods, eGoodsPrize.plan);
            _goodsContainer.Tween().Scale(1, 0.35, Ease.OutBack, from: 0.4);
            yield return Wait.Seconds(_waitDurationForDeliverGoods);
            if (_won.HandOver(goods))
                yield return iBaseFeature.PayGoods(_goodsContainer, goods);
            yield return Wait.Seconds(_waitDurationForClosePopUp);
        }
        finally
        {
            if (_shown == goods)
                _shown = null;
        }
        Close();
    }

    public void TryClose()
    {
        if (_closeButton.Interactable)
            Close();
    }

    public void Close()
    {
        if (!_container.Active || _shown != null)
            return;
        SetUsable(true);
        _container.Active = false;
        _onEnd();
    }

    protected override void OnCreate()
    {
        _container.Active = false;
        _turnButton.OnClick.Add(Turn);
        _closeButton.OnClick.Add(Close);
    }

    /// <summary>Adds a prize that wasn't paid yet to the balances when the lounge closes.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        _won?.End();
    }

    private void Turn()
    {
        _ftueHand.Active = false;
        Node.FindAbove<BgFeaturePopupBase>()?.Node.Find<ShowHaste>()?.Begin();
        if (!isGoBarFull)
        {
            _machine.PlayDeclineAnimation();
            iBaseFeature.PlaySound("monopoly_gumball_not_full");
            return;
        }
        SetUsable(false);
        _waiting = iBaseFeature.StartRoutine(WaitForAnswer());
        _onClick();
    }

    private IEnumerator WaitForAnswer()
    {
        yield return Wait.Seconds(AnswerTimeout);
        SetUsable(true);
    }

    private void SetUsable(bool value) => _turnButton.Interactable = _closeButton.Interactable = value;
}
