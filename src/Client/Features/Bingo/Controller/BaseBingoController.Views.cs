using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// The part of the bingo's controller that finds the views of the open lounge, and calls them if they are there.
/// </summary>
public abstract partial class BaseBingoController
{
    public ICardGroupView? GetCardsGroupView() => GetSubView<ICardGroupView>();

    public IBoosterDelivery? GetBoosterDelivery() => GetSubView<IBoosterDelivery>();

    public IBingoUICrateDeliverer? GetBingoCrateDeliverer() => GetSubView<IBingoUICrateDeliverer>();

    public IFtueHand? GetFtueHand() => GetSubView<IFtueHand>();

    public Node? GetDuplicationBar() => (GetSubView<IBoostProgressBar>() as Component)?.Node;

    public Component? GetBoosterButton(string boosterKey) =>
        GetSubView<IBoosterButtonGroupView>()?.GetBoosterButton(boosterKey);

    /// <summary>The place of a booster's button, in the scene.</summary>
    public SKPoint GetBoosterButtonWorldPosition(string boosterKey) =>
        GetSubView<IBoosterButtonGroupView>()?.GetBoosterSpriteWorldPosition(boosterKey) ?? SKPoint.Empty;

    public void NextTiersPage() => GetCardsGroupView()?.NextPage();

    public void PreviousTiersPage() => GetCardsGroupView()?.PreviousPage();

    /// <summary>Removes a bomb from its tile when its time is over.</summary>
    public void DisableBomb(int tierIndex, int tileIndex) => GetCardsGroupView()?.DisableBomb(tierIndex, tileIndex);

    /// <summary>Fades the lounge round the cards except for the given views, and darkens what lies behind the cards.</summary>
    private void FadeOut(params (Node View, bool IsClickable)[] exceptions)
    {
        if (GetSubView<IUIFade>() is { } fade)
            baseFeature.StartRoutine(fade.FadeOut(exceptions));
        GetSubView<IBingoExternalDarkenView>()?.FadeIn();
    }

    private void FadeIn()
    {
        GetSubView<IBingoExternalDarkenView>()?.FadeOut();
        if (GetSubView<IUIFade>() is { } fade)
            baseFeature.StartRoutine(fade.FadeIn());
    }

    private IEnumerable<(Node View, bool IsClickable)> Staying() =>
        popup
            ?.Node.FindAll<IStaysWhileCollecting>(includeInactive: true)
            .Select(view => (((Component)view).Node, view.isClickable))
        ?? [];
}
