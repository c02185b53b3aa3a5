using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>Shows a newcomer what to do: a hand waits at the first box until it is broken, and then points at the jackpots.</summary>
public sealed class PickerFtueView : LoungeModule<PickerControllerBase>
{
    private const string Seen = "pickerFtueShown";
    private const float ReadingTime = 6;

    [FromView]
    private readonly Node _hand = null!;

    [FromView]
    private readonly Node _bubble = null!;

    [FromView]
    private readonly Label _bubbleText = null!;

    /// <summary>Only on the first tier, before any box is broken.</summary>
    private bool NeedToShow =>
        controller is { canOpenBoxes: true, progress: { currentTier: < 2 } progress }
        && !progress.boxesState.Contains(0)
        && !services.LoadKeyValue(Seen);

    protected override void OnModel()
    {
        _hand.Active = _bubble.Active = false;
        Listen(controller.onLoungeReady, Begin);
        Listen(controller.onBoxBreak, _ => GoOn());
    }

    private void Begin()
    {
        if (!NeedToShow || controller.GetSubView<PickerBoxView>() is not { } box)
            return;
        services.SaveKeyValue(Seen, true);
        Point(box.Node, "picker ftue 1");
    }

    private void GoOn()
    {
        if (_hand.Active && controller.GetSubView<PickerMiniJackpotView>() is { } jackpot)
            services.StartRoutine(Explain(jackpot.Node));
    }

    private IEnumerator Explain(Node jackpot)
    {
        Point(jackpot, "picker ftue 2");
        yield return Wait.Seconds(ReadingTime);
        _hand.Active = _bubble.Active = false;
    }

    private void Point(Node at, string text)
    {
        _hand.Active = _bubble.Active = true;
        _hand.WorldPosition = at.WorldCenter;
        _bubble.WorldPosition = at.WorldCenter;
        services.LocaliseText(_bubbleText, text);
        Node.Get<Animator>()!.Play("point");
    }
}
