namespace Kestrune.Client.UI;

/// <summary>A progress bar with set positions for the empty and the full state.</summary>
public sealed class SpriteProgressBar : SlidingBar
{
    public float minPosValue { get; set; }

    public float maxPosValue { get; set; }

    public override float CalculateDest(float value)
    {
        value = Math.Clamp(value, 0, 1);
        return minPosValue + (maxPosValue - minPosValue) * (reverseProgress ? 1 - value : value);
    }
}
