namespace Kestrune.Client.Features.Framework;

/// <summary>A feature's button whose badge only says that something waits, and not how much.</summary>
public class MetaNewsButton : MetaButtonBase
{
    protected override void UpdateIndicator() => indicator.UpdateIndicator("!", controller.indicatorCount > 0);
}
