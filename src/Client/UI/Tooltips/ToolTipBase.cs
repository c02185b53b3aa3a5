using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>A text bubble that can point at anything. The bubble's tip is at the position of its node.</summary>
public sealed class ToolTipBase : Component
{
    private const float Margin = 24;

    [FromView("text")]
    private readonly TextField _contentField = null!;

    [FromView("bubble")]
    private readonly Button _btnElement = null!;

    /// <summary>The least distance of the bubble from the left and the right edge of the window.</summary>
    private const float Edge = 8;

    /// <summary>The distance between the bubble's box and what its tip points at.</summary>
    private const float Gap = 20;

    private Node? _target;
    private Action? _onClick;
    private Routine? _hideRoutine;

    /// <summary>The least width of the bubble, for a short text.</summary>
    public float minWidth { get; set; } = 220;

    /// <summary>The width of the bubble for a long text, which has several lines.</summary>
    public float maxWidth { get; set; } = 400;

    public Action? onHidden { get; set; }

    /// <summary>True, since the bubble only moves when something else does.</summary>
    protected override bool Idle => true;

    public static ToolTipBase Create() => Bg.assets.templates.tooltipBase.Instantiate<ToolTipBase>();

    /// <summary>
    /// Lets the bubble point at the lower edge of a node, and follow that node. The bubble is added to the whole screen, so that
    /// no neighbour of the node covers it.
    /// </summary>
    public void HangOver(Node target, Node screen)
    {
        _target = target;
        Node.MoveTo(screen);
        Node.MoveToFront();
        Node.At(0, 0, 0, 0);
        Node.Active = true;
        Follow();
    }

    /// <param name="content">The key of the text.</param>
    /// <param name="contentDefault">The text for a key that has none.</param>
    /// <param name="config">When the bubble is hidden; null when the caller hides it.</param>
    /// <param name="onClick">Called when the player has clicked the bubble away.</param>
    public void Show(string content, string contentDefault, TooltipConfig? config = null, Action? onClick = null)
    {
        _onClick = onClick;
        // The time of the last text would hide this one too early.
        StopHideRoutine();
        SetText(content, contentDefault);
        SetLayout(compact: WidthOfOneLine() <= maxWidth);
        Place(config?.isBelow == true);
        if (config == null)
            return;
        if (config.isAutoClose)
            AutoHide(config.timeToShow);
        if (!config.isClickClose)
            return;
        _btnElement.OnClick.RemoveAll();
        _btnElement.OnClick.Add(OnToolTipClicked);
    }

    /// <summary>Sets whether the text has one line, or several in a wide bubble.</summary>
    public void SetLayout(bool compact)
    {
        var label = _contentField.GetRichText()!;
        label.Wrap = !compact;
        var text = label.Measure(maxWidth - 2 * Margin);
        _btnElement.Node.Size = new SKSize(
            compact ? Math.Max(minWidth, text.Width + 2 * Margin) : maxWidth,
            text.Height + 2 * Margin
        );
    }

    /// <summary>
    /// Puts the bubble above or below its tip, and moves it sideways if it is too near to the edge of the window. The tip keeps
    /// its place.
    /// </summary>
    private void Place(bool isBelow)
    {
        var bubble = _btnElement.Node;
        bubble.Position = new SKPoint(0, isBelow ? bubble.Height + Gap : -Gap);
        var (place, scale) = (bubble.WorldBounds, bubble.WorldScale);
        var kept = place;
        new SKRect(Edge, place.Top, Scene.Size.Width - Edge, place.Bottom).Constrain(ref kept);
        var aside = kept.Left - place.Left;
        bubble.LocalPosition += new SKPoint(aside / scale, 0);
        if (bubble.Get<Panel>()?.Painter is BubblePainter painter)
            bubble.Get<Panel>()!.Painter = painter.PointAt(bubble.Width / 2 - aside / scale, bubble) with
            {
                Up = isBelow,
            };
    }

    private float WidthOfOneLine()
    {
        var label = _contentField.GetRichText()!;
        label.Wrap = false;
        return label.Measure(float.PositiveInfinity).Width + 2 * Margin;
    }

    public void SetText(string content, string contentDefault)
    {
        if (Bg.M.text.GetText(content) == "")
            _contentField.text = contentDefault;
        else
            _contentField.SetTextMapping(content);
    }

    public void AutoHide(float delay)
    {
        StopHideRoutine();
        _hideRoutine = FrameHooks.StartRoutine(HideLater());

        IEnumerator HideLater()
        {
            yield return Wait.Seconds(delay);
            Hide();
        }
    }

    public void StopHideRoutine() => _hideRoutine?.Stop();

    /// <summary>Hides the bubble until it is shown again.</summary>
    public void Hide()
    {
        if (IsDestroyed)
            return;
        Node.Active = false;
        Node.MoveTo(Bg.V.effectsLayer);
        onHidden?.Invoke();
    }

    public void OnToolTipClicked()
    {
        _onClick?.Invoke();
        Node.Active = false;
        onHidden?.Invoke();
    }

    protected override void OnLateUpdate()
    {
        if (_target is { IsActiveInTree: true })
            Follow();
        else if (_target != null)
            Hide();
    }

    protected override void OnDestroy() => StopHideRoutine();

    private void Follow()
    {
        Node.WorldScale = _target!.WorldScale;
        var place = _target.WorldBounds;
        Node.WorldPosition = new SKPoint(place.MidX, place.Bottom);
    }

    /// <summary>When and how a bubble is hidden.</summary>
    public sealed class TooltipConfig
    {
        public bool isAutoClose { get; set; } = true;

        /// <summary>The seconds until the bubble is hidden.</summary>
        public int timeToShow { get; set; } = 7;

        public bool isClickClose { get; set; }

        /// <summary>Whether the bubble lies below what it explains, for things at the top of the window.</summary>
        public bool isBelow { get; set; }
    }
}
