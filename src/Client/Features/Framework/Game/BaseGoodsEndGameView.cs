namespace Kestrune.Client.Features.Framework;

/// <summary>Shows at the end of a game how much this game has brought for a feature. The view is an <c>award-badge</c>.</summary>
public abstract class BaseGoodsEndGameView : BgViewBehaviour
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _amountText = null!;

    /// <summary>What the last rewarded game has brought; null when there is nothing to show.</summary>
    protected abstract AwardedEndGameModel? awardedEndGameModel { get; }

    protected override void OnAdded()
    {
        base.OnAdded();
        var isShown =
            awardedEndGameModel is { awardedFeatureCurrency: > 0 } brought && brought.gameId == Bg.M.game.gameId;
        SwappingContainer.Set(Node, _container, isShown);
        _amountText.Text = $"+{awardedEndGameModel?.awardedFeatureCurrency}";
    }
}
