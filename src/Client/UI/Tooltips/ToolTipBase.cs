using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>A bubble with a text, to be hung under anything. Its tip is its own place.</summary>
public sealed class ToolTipBase : Component
{
    private const float Margin = 24;

    [FromView("text")]
    private readonly TextField _contentField = null!;

    [FromView("bubble")]
    private readonly Button _btnElement = null!;

    /// <summary>From the bubble to the edge of the window.</summary>
    private const float Edge = 8;

    private Node? _target;
    private Action? _onClick;
    private Routine? _hideRoutine;

    /// <summary>Width at least, for a short text.</summary>
    public float minWidth { get; set; } = 220;

    /// <summary>Width of a long text, which takes several lines.</summary>
    public float maxWidth { get; set; } = 400;

    public Action? onHidden { get; set; }

    /// <summary>Following alone keeps no scene awake.</summary>
    protected override bool Idle => true;

    public static ToolTipBase Create() => Bg.assets.templates.tooltipBase.Instantiate<ToolTipBase>();

    /// <summary>
    /// Hangs it over the foot of its target, but on the screen that this belongs to: there no neighbour of the target covers it. It
    /// still goes where the target goes.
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

    /// <param name="content">Key of the text.</param>
    /// <param name="contentDefault">The text itself, when the key has none.</param>
    /// <param name="config">Without one it stays until its owner hides it.</param>
    /// <param name="onClick">Called when it is pressed away.</param>
    public void Show(string content, string contentDefault, TooltipConfig? config = null, Action? onClick = null)
    {
        _onClick = onClick;
        // What was shown last may have had less time.
        StopHideRoutine();
        SetText(content, contentDefault);
        SetLayout(compact: WidthOfOneLine() <= maxWidth);
        KeepInWindow();
        if (config == null)
            return;
        if (config.isAutoClose)
            AutoHide(config.timeToShow);
        if (!config.isClickClose)
            return;
        _btnElement.OnClick.RemoveAll();
        _btnElement.OnClick.Add(OnToolTipClicked);
    }

    /// <summary>One line, or several in a wide bubble.</summary>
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

    /// <summary>Near the edge the bubble moves aside, and its tip stays where it points.</summary>
    private void KeepInWindow()
    {
        var bubble = _btnElement.Node;
        bubble.Position = new SKPoint(0, bubble.Position.Y);
        var (place, scale) = (bubble.WorldBounds, bubble.WorldScale);
        var kept = place;
        new SKRect(Edge, place.Top, Scene.Size.Width - Edge, place.Bottom).Constrain(ref kept);
        var aside = kept.Left - place.Left;
        bubble.LocalPosition += new SKPoint(aside / scale, 0);
        if (bubble.Get<Panel>()?.Painter is BubblePainter painter)
            bubble.Get<Panel>()!.Painter = painter.PointAt(bubble.Width / 2 - aside / scale, bubble);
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

    /// <summary>Puts it aside until it is needed again.</summary>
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

    /// <summary>How a bubble goes away.</summary>
    public sealed class TooltipConfig
    {
        public bool isAutoClose { get; set; } = true;

        /// <summary>Seconds.</summary>
        public int timeToShow { get; set; } = 7;

        public bool isClickClose { get; set; }
    }
}
