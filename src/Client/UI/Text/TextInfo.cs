namespace Kestrune.Client.UI;

/// <summary>A text of the present language, with the font and size that its map asks for.</summary>
public sealed record TextInfo(string label, string text, string? font = null, int? size = null)
{
    public bool hasSize => size.HasValue;

    public override string ToString() => $"label:{label} text:{text} size:{size}";
}
