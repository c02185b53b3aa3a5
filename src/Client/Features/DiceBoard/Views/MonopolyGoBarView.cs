using System.Collections;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// The gumball machine beside the board, with the bar that is filled by points from the "go" tile. A click opens the machine.
/// </summary>
public sealed class MonopolyGoBarView : LoungeModule<BaseMonopolyController>
{
    /// <summary>The key of the value that tells whether the first points for the bar were explained.</summary>
    public const string FTUE_GO_BAR_FIRST = "monopoly ftue first go";

    /// <summary>The key of the value that tells whether the player has opened the machine after a hand pointed at it.</summary>
    public const string FTUE_GO_BAR_FULL = "monopoly ftue go bar";

    private const float _fillDuration = 1;
    private const float _toolTipWaitDuration = 5;
    private const int FewPoints = 5;
    private const int ManyPoints = 12;

    [FromView]
    private readonly Button _goButton = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Node _machine = null!,
        _hand = null!;

    private int _lastClampedFillValue = -1;

    protected override void OnModel()
    {
        Node.Get<Animator>()!.KeepsState = true;
        _goButton.OnClick.Add(OnGoClick);
        Listen(controller.onPlanChanged, () => UpdateProgress(isAnimated: true));
        Listen(controller.onGoBarFillChanged, () => UpdateProgress(isAnimated: true));
        Listen(controller.onGoBarParticleRequest, isBig => services.StartRoutine(GoBarParticleRoutine(isBig)));
        UpdateProgress(isAnimated: false);
    }

    private void OnGoClick()
    {
        if (!controller.isInteractable)
            return;
        if (_hand.Active)
            services.SaveKeyValue(FTUE_GO_BAR_FULL, true);
        _hand.Active = false;
        controller.OpenGacha();
    }

    private void UpdateProgress(bool isAnimated)
    {
        var (balance, most) = (controller.goBarBalance, controller.goBarThreshold);
        _progressBar.SetText($"{balance}/{most}");
        var filled = Math.Clamp(balance, 0, Math.Max(0, most));
        var isFull = most > 0 && filled == most;
        _hand.Active = isFull && !services.LoadKeyValue(FTUE_GO_BAR_FULL);
        if (filled == _lastClampedFillValue)
            return;
        var wasFull = _lastClampedFillValue >= most;
        var share = most > 0 ? (float)filled / most : 0;
        if (isAnimated)
            _progressBar.SetValueAnimated(share, _fillDuration);
        else
            _progressBar.SetValue(share);
        if (!isFull || !wasFull)
            Node.Get<Animator>()!
                .Play(
                    (isFull, isAnimated) switch
                    {
                        (true, true) => "filled to full",
                        (true, false) => "idle full",
                        (false, true) => "filled",
                        _ => "idle not full",
                    }
                );
        _lastClampedFillValue = filled;
    }

    /// <summary>Lets points fly to the go bar, which fills when they arrive.</summary>
    private IEnumerator GoBarParticleRoutine(bool isBig)
    {
        if (
            controller.GetBoardView() is { } board
            && controller.GetGoTileId() is >= 0 and var go
            && controller.skin?.sprites.GetValueOrDefault("point") is { } point
        )
        {
            services.PlaySound("monopoly_go_fly");
            var flight = new Flight
            {
                Picture = point,
                Count = isBig ? ManyPoints : FewPoints,
                Size = 26,
                Seconds = 0.8,
                Gap = 0.03,
            };
            yield return flight.Start(controller.popup!.Node.Descendant("flights")!, board.GetTile(go), _machine);
        }
        UpdateProgress(isAnimated: true);
        if (services.LoadKeyValue(FTUE_GO_BAR_FIRST))
            yield break;
        // The explanation would otherwise lie over what is being shown.
        yield return Wait.Until(() => IsQuiet);
        yield return Explain();
    }

    private bool IsQuiet => controller is { isInteractable: true, hasToDecide: false };

    private IEnumerator Explain()
    {
        services.SaveKeyValue(FTUE_GO_BAR_FIRST, true);
        if (controller.GetSubView<FeatureGuideView>() is not { } guide)
            yield break;
        guide.Point(_machine, "monopoly go ftue");
        try
        {
            yield return FeatureUtils.WaitForClick(_toolTipWaitDuration, orUntil: () => !IsQuiet);
        }
        finally
        {
            guide.Hide();
        }
    }
}
