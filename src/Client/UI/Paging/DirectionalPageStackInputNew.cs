using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Takes drags from the whole rectangle of the bounds, whatever their shape.</summary>
public sealed class DirectionalPageStackInputNew : DirectionalPageStackInput
{
    protected override bool IsOutside(SKPoint place) => false;
}
