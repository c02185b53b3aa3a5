namespace Kestrune.Client.Core;

/// <summary>
/// Values that give access to an account: login tokens and device ids. All that is logged or reported passes through here, so
/// that none of them leaves the device that way.
/// </summary>
public sealed class Secrets
{
    private const string Mask = "***";

    /// <summary>The length of the shortest secret that is hidden. Shorter ones would also hide harmless words.</summary>
    private const int ShortestSecret = 8;

    private readonly List<string> _values = [];

    public static Secrets Current => Scene.Current.Single(() => new Secrets());

    public void Add(string? value)
    {
        if (value?.Length >= ShortestSecret && !_values.Contains(value))
            _values.Add(value);
    }

    public string Hide(string text)
    {
        foreach (var value in _values)
            text = text.Replace(value, Mask, StringComparison.Ordinal);
        return text;
    }
}
