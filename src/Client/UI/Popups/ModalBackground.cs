using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Darkens everything behind the popups, and blocks it for the pointer.</summary>
public sealed class ModalBackground : Graphic
{
    private const float SOFTNESS = 1.6f;
    private const double REFRESH_TIME = 0.1;
    private const float FADE_TIME = 0.18f;

    private float _strength = BgPopupManager.MODAL_BG_ALPHA;
    private bool _isDark;

    /// <summary>
    /// How dark everything behind the popups gets, from 0 to 1. With 0, nothing gets darker, but the pointer is still blocked.
    /// </summary>
    public float strength
    {
        get => _strength;
        set
        {
            _strength = value;
            if (_isDark)
                Fade(value);
            if (IsLive)
                Soften(value);
        }
    }

    /// <summary>Whether everything behind the popups stands still while they are shown.</summary>
    public bool isHidden { get; set; }

    /// <summary>Darkens the background, unless it is dark already.</summary>
    public void FadeIn()
    {
        _isDark = true;
        Fade(_strength);
        Soften(_strength);
    }

    /// <summary>Brightens the background again, when the last popup leaves.</summary>
    public void FadeOut()
    {
        _isDark = false;
        Fade(0);
        Soften(0);
    }

    /// <summary>Returns the rectangle of the whole window in the coordinates of a node.</summary>
    internal static SKRect WindowOf(Node node)
    {
        var size = node.Scene.Size;
        var (corner, end) = (node.FromWorld(default), node.FromWorld(new SKPoint(size.Width, size.Height)));
        return new SKRect(corner.X, corner.Y, end.X, end.Y);
    }

    protected override SKRect Reach => SKRect.Empty;

    protected override bool Contains(SKPoint point) => WindowOf(Node).Contains(point);

    protected override void Draw(DrawContext context) { }

    protected override void OnEnable() => Soften(_strength);

    protected override void OnDisable()
    {
        _isDark = false;
        Soften(0);
        if (Dusk is not { } dusk)
            return;
        dusk.Tween().Kill();
        dusk.Alpha = 0;
    }

    private Node? Dusk => Layer("modalDusk");

    private Node? Layer(string name) => Node.Parent?.Parent?.Child(name);

    private void Fade(float to)
    {
        if (Dusk is not { } dusk)
            return;
        dusk.Tween().Kill();
        dusk.Tween().Fade(to, FADE_TIME);
    }

    /// <summary>Blurs everything behind the popups, if the screen is darkened enough for that.</summary>
    private void Soften(float strength)
    {
        if (Layer("behindPopups") is not { } behind)
            return;
        var still = behind.GetOrAdd<Still>();
        (still.Margin, still.Blur) = (0, SOFTNESS);
        still.Lasts = isHidden ? double.PositiveInfinity : REFRESH_TIME;
        still.Enabled = strength >= BgPopupManager.MODAL_BG_ALPHA / 2;
    }
}
