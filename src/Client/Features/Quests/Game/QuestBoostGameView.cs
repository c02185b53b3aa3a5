namespace Kestrune.Client.Features.Quests;

/// <summary>Shows for a moment a bag that was found in a game, or at the game's end all bags that were found in it.</summary>
public sealed class QuestBoostGameView : BgViewBehaviour
{
    [FromView]
    private readonly MultiImage _indicatorImage = null!;

    [FromView]
    private readonly TextField _amountText = null!;

    [FromView(Optional = true)]
    private readonly TextField? _multiplierText = null;

    /// <summary>The places where found bags are shown.</summary>
    public enum Location
    {
        InGame = 0,
        EndGame = 1,
    }

    public Location location { get; set; }

    /// <summary>The seconds for which a found bag is shown during the game.</summary>
    public float animationDuration { get; set; } = 2.6f;

    private static GameModel Game => Bg.M.game;

    protected override void OnAdded()
    {
        base.OnAdded();
        if (location == Location.EndGame)
            ShowAll();
        else if (Game.lastBoostModel is { } boost)
            ShowNew(boost);
    }

    private void ShowAll()
    {
        Node.Active = Game.boostBagsAmount > 0;
        if (!Node.Active)
            return;
        _indicatorImage.SetSprite($"{Game.boostBagId}");
        _amountText.Node.Active = Game.boostBagsAmount > 1;
        _amountText.text = $"×{Game.boostBagsAmount}";
        ShowFactor(Game.questMomentumFactor);
    }

    private void ShowNew(QuestBoostModel boost)
    {
        _indicatorImage.SetSprite($"{boost.bagId}");
        // The factor stands beside these points, which include it already.
        _amountText.text = $"+{MathF.Round(boost.questPoints / Math.Max(1, boost.momentumFactor))}";
        ShowFactor(boost.momentumFactor);
        Node.Get<Animator>()!.Play("show");
        Timer.Delay(animationDuration, () => Bg.C.pooling.Despawn(Node), () => IsDestroyed);
    }

    private void ShowFactor(float factor)
    {
        if (_multiplierText == null)
            return;
        _multiplierText.Node.Active = factor > 1;
        _multiplierText.text = FormattableString.Invariant($"X{factor}");
    }
}
