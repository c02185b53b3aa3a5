namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The popup in which the player sees the piggy bank, and buys its content.</summary>
public sealed class PiggyEvolutionPopup : BgFeaturePopupBase
{
    public override bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex)
    {
        Bg.C.piggyEvolution.OnPurchased(goods);
        return true;
    }
}

/// <summary>The lounge of the piggy bank: the piggy, how full it is, and what it costs.</summary>
public sealed class PiggyEvolutionLounge : BaseLounge<BgPiggyEvolutionController>
{
    public const string SOUND_PIGGY_ENTER = "piggy_enter";
    public const string SOUND_PIGGY_BLOOP = "piggy_bloop";
    public const string SOUND_OPEN_PIGGY = "piggy_open";
    public const string SOUND_PIGGY_GOOD_FLY = "piggy_good_fly";
    public const string SOUND_COINS_FILL = "coins_fill";
    public const string SOUND_PIGGY_FLAG = "piggy_flag";
    public const string SOUND_COINS_FILL_FAIL = "coins_fill_fail";
}

/// <summary>Base of the views in the lounge that fade out while the piggy breaks, and return with the next one.</summary>
public abstract class PiggyLoungeModule : LoungeModule<BgPiggyEvolutionController>
{
    private const double FadeTime = 0.25;

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, Enter);
        Listen(controller.onPiggyBreak, () => Node.Tween().Fade(0, FadeTime));
        UpdateView();
    }

    protected abstract void UpdateView();

    private void Enter()
    {
        Node.Tween().Kill();
        Node.Tween().Fade(1, FadeTime);
        UpdateView();
    }
}

/// <summary>Explains how the piggy bank works.</summary>
public sealed class PiggyEvolutionInfoPopUp : BgPopupBase
{
    [FromView]
    private readonly Node _textInfos = null!;

    public PiggyEvolutionInfoPopUp()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        foreach (var (index, text) in _textInfos.FindAll<Label>().Index())
            text.AddTextFieldAndLocalise($"piggy evolution info {index + 1}");
    }
}
