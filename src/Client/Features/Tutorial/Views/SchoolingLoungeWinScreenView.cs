using System.Collections;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>Shows the chest after the last lesson, and its content.</summary>
public sealed class SchoolingLoungeWinScreenView : Component
{
    [FromView]
    private readonly Node _mainContainer = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    /// <summary>The buttons that collect the prize: one below the chest, and the chest itself.</summary>
    [FromView]
    private readonly Button _collectButton = null!,
        _chest = null!;

    [FromView]
    private readonly Button _exitButton = null!;

    /// <summary>Adds the prize to the player's balances even if the lounge closes before the player leaves it.</summary>
    private readonly GoodsOnShow _owed = new();
    private QuillmarGoodsList _goods = new();

    public bool isInWinView => _mainContainer.IsActiveInTree;

    private static SchoolingController Schooling => Bg.C.schooling;

    public void HideView() => _mainContainer.Active = false;

    public void ShowView()
    {
        _mainContainer.Active = _collectButton.Node.Active = true;
        _exitButton.Node.Active = false;
        Schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_WIN_VIEW_CHEST_APPEAR);
        Node.Get<Animator>()!.Play("ShowChest");
    }

    /// <summary>Opens the chest. The server has paid the prize already.</summary>
    public void StartOpenChest(QuillmarGoodsList goods)
    {
        _owed.Add(_goods = goods);
        _collectButton.Node.Active = false;
        _exitButton.Node.Active = true;
        Schooling.baseFeature.PopulateGoods(_goodsContainer, goods, eGoodsPrize.plan);
        Schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_WIN_VIEW_CHEST_OPEN);
        Node.Get<Animator>()!.Play("OpenChest");
    }

    protected override void OnCreate()
    {
        _collectButton.OnClick.Add(() =>
        {
            _collectButton.LockForAWhile();
            Schooling.SendCollectPlanPrizes();
        });
        _chest.OnClick.Add(() =>
        {
            if (_collectButton.Node.Active)
                _collectButton.Click();
        });
        _exitButton.OnClick.Add(() =>
        {
            _exitButton.Interactable = false;
            Schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_PLAY_BUTTON_CLICKED);
            Schooling.baseFeature.StartRoutine(Leave());
        });
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _owed.End();
    }

    private IEnumerator Leave()
    {
        if (_owed.HandOver(_goods))
            yield return Schooling.baseFeature.PayGoods(_goodsContainer, _goods);
        Schooling.ExitLounge();
    }
}
