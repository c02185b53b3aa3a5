using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Darkens and softens what lies behind the popups, and keeps the pointer from it.</summary>
public sealed class ModalBackground : Graphic
{
    private const float SOFTNESS = 1.6f;
    private const double REFRESH_TIME = 0.1;
    private const float FADE_TIME = 0.18f;

    private float _strength = BgPopupManager.MODAL_BG_ALPHA;

    /// <summary>From 0, which only catches the pointer, to 1.</summary>
    public float strength
    {
        get => _strength;
        set
        {
            _strength = value;
            Changed();
            if (IsLive)
                Soften(value);
        }
    }

    /// <summary>Falls, if it wasn't there.</summary>
    public void FadeIn()
    {
        this.Tween().Kill();
        this.Tween().Fade(1, FADE_TIME);
        Soften(_strength);
    }

    /// <summary>Lifts as the last popup leaves.</summary>
    public void FadeOut()
    {
        this.Tween().Kill();
        this.Tween().Fade(0, FADE_TIME);
        Soften(0);
    }

    /// <summary>The whole window, however small a part of it the popups have.</summary>
    private SKRect Everything
    {
        get
        {
            var (corner, end) = (
                Node.FromWorld(default),
                Node.FromWorld(new SKPoint(Scene.Size.Width, Scene.Size.Height))
            );
            return new SKRect(corner.X, corner.Y, end.X, end.Y);
        }
    }

    protected override float Bleed => Scene.Size.Width;

    protected override bool Contains(SKPoint point) => Everything.Contains(point);

    protected override void Draw(DrawContext context)
    {
        if (_strength <= 0)
            return;
        var darkness = _strength / BgPopupManager.MODAL_BG_ALPHA;
        PaintCache.Shared.Draw(context, new ScrimPainter { Tones = Dusk(darkness) }, Everything);
    }

    protected override void OnEnable() => Soften(_strength);

    protected override void OnDisable()
    {
        Soften(0);
        Node.Alpha = 0;
    }

    /// <summary>Lighter in the middle, where the popup stands.</summary>
    private static Shades Dusk(float darkness) => new((0, Tone(0.5f * darkness)), (1, Tone(0.74f * darkness)));

    private static SKColor Tone(float alpha) => new(4, 15, 20, (byte)(255 * Math.Clamp(alpha, 0, 1)));

    /// <summary>A light dusk, as behind a short notice, leaves the game sharp.</summary>
    private void Soften(float strength)
    {
        if (Node.Parent?.Parent?.Child("behindPopups") is not { } behind)
            return;
        var still = behind.GetOrAdd<Still>();
        (still.Margin, still.Blur, still.Lasts) = (0, SOFTNESS, REFRESH_TIME);
        still.Enabled = strength >= BgPopupManager.MODAL_BG_ALPHA / 2;
    }
}
