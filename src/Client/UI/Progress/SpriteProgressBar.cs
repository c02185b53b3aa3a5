namespace Kestrune.Client.UI;

/// <summary>A progress bar whose view gives the positions of the fill when the bar is empty and full.</summary>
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
