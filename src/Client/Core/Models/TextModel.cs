namespace Kestrune.Client.Core;

/// <summary>The current language and its texts, by key.</summary>
public class TextModel
{
    /// <summary>Added to a key, it names the variant of its text that this client shows.</summary>
    private const string Override = " {ORVEL}";

    private Dictionary<string, TextInfo> _map = [];

    public static IReadOnlyDictionary<string, BgLang> languages { get; } =
        Enumeration.GetAll<BgLang>().ToDictionary(lang => lang.iso);

    public event Action<BgLang>? onLanguageUpdate;

    /// <summary>None until the first one is loaded.</summary>
    public BgLang? lang { get; set; }

    public LangDir dir => lang?.dir ?? LangDir.LTR;

    public bool isLoaded => lang != null && _map.Count > 0;

    /// <summary>Takes the texts of a map in the place of the present ones; a map that is wrong changes nothing.</summary>
    public IPromise ParseLang(string langString)
    {
        try
        {
            var document = XMLTools.ParseXmlString<LangData.TextMap>(XMLTools.EncodeAmp(langString));
            var map = new Dictionary<string, TextInfo>();
            foreach (var key in document.Keys)
                map[key.Label!] = new TextInfo(
                    key.Label!,
                    key.Text!.Replace("\\n", "\n"),
                    key.Font,
                    int.TryParse(key.Size, out var size) ? size : null
                );
            ResolveLabelOverrides(map);
            _map = map;
            Scene.Current.System<Texts>().Speak(key => GetInfo(key)?.text);
            if (lang != null)
                onLanguageUpdate?.Invoke(lang);
            return Promise.Resolved();
        }
        catch (Exception error)
        {
            return Promise.Rejected(error);
        }
    }

    public TextInfo? GetInfo(string key) => _map.GetValueOrDefault(key);

    /// <summary>The text of a key with its places filled in order; a missing key gives the empty text.</summary>
    /// <exception cref="FormatException">The text has more places than there are tokens.</exception>
    public string GetText(string key, params object?[] tokens)
    {
        var text = GetInfo(key)?.text ?? "";
        if (tokens.Length == 0)
            return text;
        var pieces = text.Split("{-}");
        var numbered = string.Concat(pieces.Select((piece, i) => i == 0 ? piece : $"{{{i - 1}}}{piece}"));
        return string.Format(numbered, tokens);
    }

    private static void ResolveLabelOverrides(Dictionary<string, TextInfo> map)
    {
        foreach (var label in map.Keys.ToArray())
            if (map.TryGetValue(label + Override, out var variant))
                map[label] = variant with { label = label };
    }
}
