using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Shows the name of a control that has no text, when the mouse has been over it for a moment.</summary>
public sealed class ControlLabel : Component, IPointerHover
{
    private const float HoverTime = 0.45f;
    private const float Margin = 16;

    private Node? _bubble;
    private int _visits;

    /// <summary>The key of the control's name.</summary>
    public string Text { get; set; } = "";

    public void OnPointerEnter(PointerEvent e)
    {
        var visit = ++_visits;
        Timer.Delay(HoverTime, Show, () => visit != _visits);
    }

    public void OnPointerExit(PointerEvent e) => Hide();

    /// <summary>Listens for presses anywhere in the window, which hide the name.</summary>
    protected override void OnEnable() => Scene.System<Pointer>().Pressed.Add(OnPressed);

    protected override void OnDisable()
    {
        Scene.System<Pointer>().Pressed.Remove(OnPressed);
        Hide();
    }

    private void OnPressed(PointerEvent e) => Hide();

    private void Show()
    {
        _bubble = BgAssetsCollection.shipped.Template("controlLabel")!.Create(Bg.V.effectsLayer);
        var field = _bubble.Find<TextField>()!;
        field.SetTextMapping(Text);
        var width = field.GetRichText()!.Measure(float.PositiveInfinity).Width + 2 * Margin;
        _bubble.Width = width;
        var tip = ((BubblePainter)_bubble.Find<Panel>()!.Painter!).TipAt(width);
        var control = Node.WorldBounds;
        _bubble.WorldPosition = new SKPoint(control.MidX - tip, control.Top - _bubble.Height);
    }

    private void Hide()
    {
        _visits++;
        _bubble?.Destroy();
        _bubble = null;
    }
}
