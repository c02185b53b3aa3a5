using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>Base of the formula's explanations for new players. They darken the lounge except for what they explain.</summary>
public abstract class FormulaFtueView : FormulaBaseModelReceiverView, IFormulaSecondryView, ILoungeGuide
{
    /// <summary>The sorting order of things that are lifted above the darkened lounge.</summary>
    public const int InLight = 1;

    protected const int OverLight = 2;
    private const double FadeTime = 0.3;

    [FromView]
    private readonly Node _container = null!;

    private Action _putBack = () => { };

    public abstract eSecondryViewState viewState { get; }

    public bool isActive => _container.Active;

    public abstract void HandleBackClick();

    public abstract void GiveWay();

    protected override void OnModel() => _container.Active = false;

    protected void Darken()
    {
        _container.Active = true;
        _container.Tween().Fade(1, FadeTime, from: 0);
    }

    /// <summary>Lifts a node above the darkened lounge, and explains it with a hand and a text.</summary>
    protected void Point(Node lit, Node at, string textKey)
    {
        _putBack = lit.PullUIForFtue(InLight);
        if (controller.GetSubView<FeatureGuideView>() is not { } hand)
            return;
        _putBack += hand.Node.PullUIForFtue(OverLight);
        _putBack += hand.Hide;
        hand.Point(at, textKey);
    }

    protected void Hide()
    {
        _putBack();
        _putBack = () => { };
        _container.Active = false;
    }
}

/// <summary>
/// The introduction to the formula: shows how the first orb is laid, with an arrow over each orb. Ends when an orb was laid,
/// or when the lounge has to close.
/// </summary>
public sealed class FormulaMainFtueView : FormulaFtueView, IFormulaMainFtueView
{
    private const float DelayBeforeFtueStart = 0.5f;

    [FromView]
    private readonly Node _act1 = null!,
        _arrowsFtueContainer = null!;

    [FromView]
    private readonly Template _ftueArrow = null!;

    [FromView]
    private readonly Label _tapToPlaceAnOrbText = null!;

    private bool _isWaiting;

    public override eSecondryViewState viewState => eSecondryViewState.mainFtue;

    public IEnumerator StartFtue()
    {
        QuillmarLogger.Info($"{GetType().Name} StartFtue");
        _act1.Active = false;
        Darken();
        yield return Wait.Seconds(DelayBeforeFtueStart);
        controller.GetSubView<FormulaBankView>()?.PullUIForFtue();
        _arrowsFtueContainer.SortingOrder = OverLight;
        _isWaiting = true;
        PointAtOrbs();
        _act1.Active = true;
        Node.Get<Animator>()!.Play("ftue_stage_1");
    }

    public override void HandleBackClick() =>
        QuillmarLogger.Error($"{GetType().Name} HandleBackClick not handling back click on main ftue");

    /// <summary>Ends the introduction before an orb was laid, so that it comes again.</summary>
    public override void GiveWay()
    {
        if (!_isWaiting)
            return;
        _isWaiting = false;
        controller.GetSubView<FormulaBankView>()?.RestoreUIAfterFtue();
        _arrowsFtueContainer.DestroyChildren();
        Hide();
    }

    protected override void OnModel()
    {
        base.OnModel();
        services.LocaliseText(_tapToPlaceAnOrbText, FormulaLounge.TEXT_KEY_FTUE_PLACE_ORB);
        Listen(controller.onGuessOrbSequenceStart, Finish);
        Listen(controller.onPlanChanged, PointAtOrbs);
    }

    private void PointAtOrbs()
    {
        if (!_isWaiting || controller.GetSubView<FormulaBankView>() is not { } bank)
            return;
        _arrowsFtueContainer.DestroyChildren();
        Node.Scene.Layouts.Settle();
        for (var i = 0; i < controller.bankOrbs.Count; i++)
            _ftueArrow.Create(_arrowsFtueContainer).WorldPosition = bank.GetBankOrbPosition(i);
    }

    private void Finish()
    {
        if (!_isWaiting)
            return;
        QuillmarLogger.Info($"{GetType().Name} FinishFtue");
        GiveWay();
        controller.OnMainFtueFinish();
    }
}

/// <summary>Base of the explanations that end with a click anywhere.</summary>
public abstract class FormulaTapFtueView : FormulaFtueView
{
    [FromView]
    private readonly Button _nextBtn = null!;

    [FromView]
    private readonly Label _tapToContinueText = null!;

    private bool _isWaitingForUserClick;

    /// <summary>Whether the player is told to click anywhere, which would disturb where the explanation asks for something else.</summary>
    protected virtual bool asksForClick => true;

    public IEnumerator ShowFtue()
    {
        Darken();
        try
        {
            if (!Explain())
                yield break;
            _isWaitingForUserClick = true;
            yield return Wait.Until(() => !_isWaitingForUserClick);
        }
        finally
        {
            // The explanation must also vanish when the show to which it belongs is broken off.
            Clear();
            Hide();
        }
    }

    public override void HandleBackClick()
    {
        _isWaitingForUserClick = false;
        // The click that closes the explanation would otherwise also speed up the show behind it.
        controller.GetSubView<ShowHaste>()?.Begin();
    }

    /// <summary>Ends the explanation before the player has read it, so that it comes again.</summary>
    public override void GiveWay()
    {
        if (!_isWaitingForUserClick)
            return;
        controller.OnFtueCutOff();
        HandleBackClick();
    }

    protected override void OnModel()
    {
        base.OnModel();
        _nextBtn.OnClick.Add(HandleBackClick);
        // An empty text still takes the key that stands for the click.
        if (asksForClick)
            services.LocaliseText(_tapToContinueText, FormulaLounge.TEXT_KEY_FTUE_CLICK_TO_CONTINUE);
        // A player who does what is being explained has understood it.
        Listen(controller.onInteractableChange, _ => _isWaitingForUserClick = false);
    }

    /// <summary>Lights up the part of the lounge that is explained; false when the explanation can't be shown.</summary>
    protected abstract bool Explain();

    protected virtual void Clear() { }
}

/// <summary>Explains the bar that wrong orbs fill.</summary>
public sealed class FormulaMissProgressFtueView : FormulaTapFtueView, IFormulaMissProgressFtueView
{
    public override eSecondryViewState viewState => eSecondryViewState.missProgressFtue;

    protected override bool Explain()
    {
        controller.GetSubView<FormulaMissProgressView>()?.PullUIForFtue();
        return true;
    }

    protected override void Clear() => controller.GetSubView<FormulaMissProgressView>()?.RestoreUIAfterFtue();
}

/// <summary>Explains the first offer of the store that the player can pay for.</summary>
public sealed class FormulaStoreFtueView : FormulaTapFtueView, IFormulaStoreFtueView
{
    public override eSecondryViewState viewState => eSecondryViewState.storeFtue;

    protected override bool asksForClick => false;

    protected override bool Explain()
    {
        if (
            !controller.TryGetFirstAffordableStoreItemIndex(out var index)
            || controller.GetSubView<FormulaStoreView>() is not { } store
        )
        {
            QuillmarLogger.Error($"{GetType().Name} ShowFtue Something went wrong, Couldn't find store index");
            return false;
        }
        var offer = store.GetStoreItem(index).Node;
        Point(offer, offer.Descendant("exchangeButton") ?? offer, FormulaLounge.TEXT_KEY_FTUE_STORE);
        return true;
    }
}

/// <summary>Explains a place of the row under which a gift lies.</summary>
public sealed class FormulaGiftFtueView : FormulaTapFtueView, IFormulaGiftFtueView
{
    private Node? _place;

    public override eSecondryViewState viewState => eSecondryViewState.giftFtue;

    protected override bool Explain()
    {
        if (
            !controller.TryGetFirstGiftIndex(out var index)
            || controller.GetSubView<FormulaCurrentGuessRowView>()?.GetCurrentGuessOrbViewByIndex(index) is not { } orb
        )
        {
            QuillmarLogger.Error($"{GetType().Name} ShowFtue something went wrong no gift was found");
            return false;
        }
        Point(orb.Node, orb.Node, FormulaLounge.TEXT_KEY_FTUE_GIFT);
        // A click on the place also ends the explanation.
        (_place = orb.Node).Hittable = false;
        return true;
    }

    protected override void Clear() => _place?.Hittable = true;
}
