using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Darkens its node and everything below it, and takes away some of the colour.</summary>
public sealed class Dusk : Wrapper
{
    private float _light = 1;
    private float _colour = 1;

    /// <summary>The share of the light that is left, from 0 to 1.</summary>
    public float Light
    {
        get => _light;
        set => Set(ref _light, value);
    }

    /// <summary>The share of the colour that is left, from 0 to 1; at 0 everything is grey.</summary>
    public float Colour
    {
        get => _colour;
        set => Set(ref _colour, value);
    }

    protected internal override bool IsOnePicture(float alpha) => _light < 1 || _colour < 1;

    protected internal override bool Begin(DrawContext context)
    {
        if (_light >= 1 && _colour >= 1)
            return true;
        using var filter = Tone.Dim(_colour, _light);
        using var paint = new SKPaint { ColorFilter = filter };
        context.Canvas.SaveLayer(paint);
        return true;
    }

    private void Set(ref float field, float value)
    {
        if (field == value)
            return;
        field = value;
        Node?.Changed();
    }
}
