namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The price tag at the piggy's ear, which appears with the first coin.</summary>
public sealed class PiggyPriceTag : LoungeModule<BgPiggyEvolutionController>
{
    private const double Fall = 420,
        FallTime = 0.5;

    /// <summary>How far the tag is moved from the second level on, where the piggy's ears are lower and further in.</summary>
    private static readonly SkiaSharp.SKPoint FromSecondLevel = new(20, 24);

    [FromView]
    private readonly Node _priced = null!,
        _free = null!,
        _hanging = null!;

    [FromView]
    private readonly Label _priceTxt = null!;

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onPiggyFillChanged, UpdateView);
        Listen(controller.onPiggyBreak, () => _hanging.Tween().MoveY(Fall, FallTime, Ease.InQuad));
        UpdateView();
        Node.Get<Animator>()!.Play("swing");
    }

    private void UpdateView()
    {
        _hanging.Tween().Kill();
        _hanging.Position = default;
        _hanging.Offset = controller.currentPiggyLevel > 1 ? FromSecondLevel : default;
        _hanging.Active = controller.balance > 0;
        (_priced.Active, _free.Active) = (!controller.isFree, controller.isFree);
        _priceTxt.Text = controller.GetLocalPriceStr();
    }
}
