namespace Kestrune.Client.UI;

/// <summary>A progress bar, with an optional text.</summary>
public sealed class ProgressBar : SlidingBar
{
    [FromView("label", Optional = true)]
    private readonly Label? _txtField = null;

    /// <summary>How far the fill is from its place in the view when the bar is full; null for 0.</summary>
    public float? maxPosValue { get; set; }

    /// <summary>How far the fill is from its place in the view when the bar is empty; null for just outside the bar.</summary>
    public float? minPosValue { get; set; }

    public bool rightToLeft { get; set; }

    public Label? txtField => _txtField;

    public void SetText(string text)
    {
        if (_txtField == null)
            QuillmarLogger.Error("ProgressBar --> SetText --> _txtField is null");
        else
            _txtField.Text = text;
    }

    public float GetDirection() => rightToLeft ? 1 : -1;

    public override float CalculateDest(float value)
    {
        if (value is < 0 or > 1)
            QuillmarLogger.Error($"progress value is out of bounds 0 - 1 :{value}");
        value = Math.Clamp(value, 0, 1);
        var length = vertical ? progressBar.Height : progressBar.Width;
        var empty = minPosValue ?? GetDirection() * length;
        return empty + ((maxPosValue ?? 0) - empty) * (reverseProgress ? 1 - value : value);
    }
}
