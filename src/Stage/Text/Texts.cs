namespace Kestrune.Stage;

/// <summary>The texts of the language that is spoken now, for all labels that name theirs by a key.</summary>
public sealed class Texts : SceneSystem
{
    private Func<string, string?> _find = _ => null;

    /// <summary>The language has changed.</summary>
    public Signal OnChange { get; } = new();

    /// <summary>Speaks another language from now on; every text that is shown follows.</summary>
    public void Speak(Func<string, string?> find)
    {
        _find = find;
        OnChange.Raise();
    }

    /// <summary>The text of a key, or when it has none what is given instead, or the key itself.</summary>
    public string Find(string key, string? otherwise = null) => _find(key) ?? otherwise ?? key;
}
