using System.Collections;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>Explains why a reward can't be claimed, for a moment or until the track is scrolled.</summary>
public sealed class BattlepassTooltipViewHandler : LoungeModule<BaseBattlepassController>, IBattlepassTooltip
{
    private const float TOOLTIP_SHOW_DURATION = 2.5f;

    /// <summary>The least distance of the tooltip from the lounge's left and right edge.</summary>
    private const float Margin = 24;

    /// <summary>How far the tooltip's tip reaches onto the card.</summary>
    private const float Overlap = 8;

    [FromView]
    private readonly Panel _tooltipContainer = null!;

    [FromView]
    private readonly Label _tooltipTxt = null!;

    private Routine? _tooltip;

    public void ShowTooltip(string txtKey, Node target)
    {
        if (_tooltip != null)
            services.StopRoutine(_tooltip);
        _tooltip = services.StartRoutine(Show(txtKey, target));
    }

    protected override void OnModel() { }

    private IEnumerator Show(string txtKey, Node target)
    {
        services.LocaliseText(_tooltipTxt, txtKey);
        _tooltipContainer.Node.Active = true;
        _tooltipContainer.Node.Tween().Scale(1, .2, Ease.OutBack, from: .6);
        var scroll = controller.GetScroll();
        for (
            var time = 0.0;
            time < TOOLTIP_SHOW_DURATION && controller.GetScroll() == scroll;
            time += Scene.Clock.Delta
        )
        {
            Place(target);
            yield return null;
        }
        _tooltipContainer.Node.Active = false;
        _tooltip = null;
    }

    private void Place(Node target)
    {
        var bubble = _tooltipContainer.Node;
        var (top, half) = (Node.FromWorld(target.WorldCenter), bubble.Width / 2);
        var x = Math.Clamp(top.X, half + Margin, Node.Width - half - Margin);
        bubble.LocalPosition = new(x, top.Y - target.Height / 2 - bubble.Height / 2 - Overlap);
        _tooltipContainer.Painter = new BubblePainter().PointAt(top.X - x + half, bubble);
    }
}
