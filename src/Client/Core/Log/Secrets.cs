namespace Kestrune.Client.Core;

/// <summary>
/// Values that give access to an account: login tokens and device ids. The client's log and its reports of errors pass through
/// here, so that none of these values leaves the device that way.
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
