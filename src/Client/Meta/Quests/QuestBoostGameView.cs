/*
 * Shows the points of a found bag over the game, then gives the view back to the pool. Show leaves
 * the boost in the game model and spawns the view in the middle of the effects layer; OnAdded
 * picks the boost up from there.
 */
namespace Kestrune.Client.Meta;

/// <summary>A bag of points that was found in the game; it is seen for a moment.</summary>
public sealed class QuestBoostGameView : BgViewBehaviour
{
    [FromView]
    private readonly MultiImage _indicatorImage = null!;

    [FromView]
    private readonly TextField _amountText = null!,
        _multiplierText = null!;

    /// <summary>Seconds.</summary>
    public float animationDuration { get; set; } = 2.6f;

    public static void Show(QuestBoostModel boost)
    {
        // Must precede the spawn, since OnAdded reads the boost from the model.
        Bg.M.game.lastBoostModel = boost;
        var layer = Bg.V.gameEffectsLayer;
        var view = Bg.C.pooling.Spawn(Bg.assets.templates.questBoostGame, layer);
        view.LocalPosition = new(layer.Width / 2, layer.Height / 2);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (Bg.M.game.lastBoostModel is not { } boost)
            return;
        _indicatorImage.SetSprite($"{boost.bagId}");
        _amountText.text = $"+{boost.questPoints}";
        // A factor of 1 or less changes nothing, so it is hidden.
        _multiplierText.Node.Active = boost.momentumFactor > 1;
        _multiplierText.text = FormattableString.Invariant($"X{boost.momentumFactor}");
        Node.Get<Animator>()!.Play("show");
        Timer.Delay(animationDuration, () => Bg.C.pooling.Despawn(Node), () => !isDisplayed);
    }
}
