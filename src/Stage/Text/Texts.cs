namespace Kestrune.Stage;

/// <summary>The texts of the current language, which labels find by their keys.</summary>
public sealed class Texts : SceneSystem
{
    private Func<string, string?> _find = _ => null;

    /// <summary>Raised when the texts were replaced, for example by those of another language.</summary>
    public Signal OnChange { get; } = new();

    /// <summary>Replaces the texts, and updates the label beside each <see cref="LocalText"/>.</summary>
    /// <param name="find">Returns the text of a key; null when it has none.</param>
    public void Speak(Func<string, string?> find)
    {
        _find = find;
        OnChange.Raise();
    }

    /// <summary>The text of a key. If it has none, the result is the given replacement or the key itself.</summary>
    public string Find(string key, string? otherwise = null) => _find(key) ?? otherwise ?? key;
}
