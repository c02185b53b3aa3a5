using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Keeps the pointer from what lies behind the popups, and lets dusk fall over it.</summary>
public sealed class ModalBackground : Graphic
{
    private const float SOFTNESS = 1.6f;
    private const double REFRESH_TIME = 0.1;
    private const float FADE_TIME = 0.18f;

    private float _strength = BgPopupManager.MODAL_BG_ALPHA;
    private bool _isDark;

    /// <summary>From 0, which only catches the pointer, to 1.</summary>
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

    /// <summary>Nothing is seen of what lies behind, so its clocks needn't be painted.</summary>
    public bool isHidden { get; set; }

    /// <summary>Dusk falls, if it wasn't there.</summary>
    public void FadeIn()
    {
        _isDark = true;
        Fade(_strength);
        Soften(_strength);
    }

    /// <summary>It lifts as the last popup leaves.</summary>
    public void FadeOut()
    {
        _isDark = false;
        Fade(0);
        Soften(0);
    }

    /// <summary>The whole window, however small a part of it the popups have.</summary>
    internal static SKRect WindowOf(Node node)
    {
        var size = node.Scene.Size;
        var (corner, end) = (node.FromWorld(default), node.FromWorld(new SKPoint(size.Width, size.Height)));
        return new SKRect(corner.X, corner.Y, end.X, end.Y);
    }

    internal Node? Dusk => Layer("modalDusk");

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

    private Node? Layer(string name) => Node.Parent?.Parent?.Child(name);

    private void Fade(float to)
    {
        if (Dusk is not { } dusk)
            return;
        dusk.Tween().Kill();
        dusk.Tween().Fade(to, FADE_TIME);
    }

    /// <summary>A light dusk, as behind a short notice, leaves the game sharp.</summary>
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
