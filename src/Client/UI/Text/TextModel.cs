using System.Globalization;

namespace Kestrune.Client.UI;

/// <summary>The present language and its texts by their keys.</summary>
public class TextModel
{
    /// <summary>The end of a key whose text replaces that of the key without this end.</summary>
    private const string Override = " {ORVEL}";

    private const string LeftToRightMark = "\u200e";

    /// <summary>
    /// Stores texts for 90 days. They can't get out of date, as each version of the texts has an address of its own.
    /// </summary>
    private static readonly DeviceStorageOptions Kept = new(90);

    private readonly TextLoader _loader = new();
    private Dictionary<string, TextInfo> _map = [];

    public static IReadOnlyDictionary<string, BgLang> languages { get; } =
        Enumeration.GetAll<BgLang>().ToDictionary(lang => lang.iso);

    /// <summary>The translations of names that the server gives in English, such as those of leaderboards.</summary>
    public static IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> countryNameMap =>
        CountryTextMap._country;

    public event Action<BgLang>? onLanguageUpdate;

    /// <summary>The present language; null until the first one is chosen.</summary>
    public BgLang? lang { get; set; }

    public LangDir dir => lang?.dir ?? LangDir.LTR;

    public bool isLoaded => lang != null && _map.Count > 0;

    public IReadOnlyCollection<string> keys => _map.Keys;

    /// <summary>Loads the texts of a language. If that fails, the client changes to English.</summary>
    /// <param name="newLang">
    /// The language; null for the present one or, at the start, for that of <see cref="ResolveDefaultLang"/>.
    /// </param>
    public IPromise Load(BgLang? newLang = null, Action<float>? onProgress = null)
    {
        lang = newLang ?? lang ?? ResolveDefaultLang();
        Bg.M.localData.SaveString(Property.ClientLang, lang.iso);
        return LoadDynamicLang(lang);
    }

    /// <summary>Uses the shipped English texts.</summary>
    public void SpeakEnglish()
    {
        lang = BgLang.English;
        ParseLang(Bg.assets.langs.GetValueOrDefault(Bg.initParams.lang.defaultTextmap)?.Get() ?? "").Done();
    }

    /// <summary>The language of the last run, or else the system's, or else English.</summary>
    public static BgLang ResolveDefaultLang()
    {
        var stored = Bg.M.localData.LoadString(Property.ClientLang);
        if (languages.GetValueOrDefault(stored) is { } known)
        {
            Bg.Report($"user has cached lang:{stored} set to current:{known.name}");
            return known;
        }
        var system = CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;
        if (languages.Values.FirstOrDefault(language => language.sys == system) is { } spoken)
        {
            Bg.Report($"user doesnt have a cached lang. system lang:{system} set to current:{spoken.name}");
            return spoken;
        }
        Bg.ReportError(
            $"user doesnt have a cached lang or we dont have support for the system lang. defaulting to english. systemLang:{system}"
        );
        return BgLang.English;
    }

    /// <summary>Replaces the present texts by those of a map. A malformed map changes nothing.</summary>
    public IPromise ParseLang(string langString)
    {
        try
        {
            Speak(Read(langString));
            return Promise.Resolved();
        }
        catch (Exception error)
        {
            return Promise.Rejected(error);
        }
    }

    /// <summary>Reads the texts of a map, by their keys.</summary>
    public static Dictionary<string, TextInfo> Read(string langString) =>
        Read(XMLTools.ParseXmlString<LangData.TextMap>(XMLTools.EncodeAmp(langString)));

    public static Dictionary<string, TextInfo> Read(LangData.TextMap document)
    {
        var map = new Dictionary<string, TextInfo>();
        foreach (var key in document.Keys)
            map[key.Label!] = new TextInfo(
                key.Label!,
                key.Text!.Replace("\\n", "\n"),
                key.Font,
                int.TryParse(key.Size, out var size) ? size : null
            );
        ResolveLabelOverrides(map);
        return map;
    }

    /// <summary>Replaces the present texts, also in the labels that show them by their keys.</summary>
    public void Speak(Dictionary<string, TextInfo> texts)
    {
        _map = texts;
        Scene.Current.System<Texts>().Speak(key => GetInfo(key)?.text);
        if (lang != null)
            onLanguageUpdate?.Invoke(lang);
    }

    public TextInfo? GetInfo(string key) => _map.GetValueOrDefault(key);

    /// <summary>The text of a key, with the values filled in. An unknown key gives an empty text.</summary>
    /// <exception cref="FormatException">There are values, but too few for this text.</exception>
    public string GetText(string key, params object?[] tokens)
    {
        var text = GetInfo(key)?.text ?? "";
        if (tokens.Length == 0)
            return text;
        var pieces = text.Split("{-}");
        var numbered = string.Concat(pieces.Select((piece, i) => i == 0 ? piece : $"{{{i - 1}}}{piece}"));
        return string.Format(numbered, dir == LangDir.RTL ? Array.ConvertAll(tokens, KeepOrder) : tokens);
    }

    /// <summary>Keeps the currency sign of a price on its side of the number, even after Arabic letters.</summary>
    private static object? KeepOrder(object? token) =>
        token is string { Length: > 0 } text && char.GetUnicodeCategory(text[0]) == UnicodeCategory.CurrencySymbol
            ? LeftToRightMark + text
            : token;

    private async IPromise LoadDynamicLang(BgLang wanted)
    {
        var address = Bg.C.dynamicAssets.ResloveDynamicLanguagePath(wanted.iso);
        try
        {
            var texts = await _loader.Load(address, Kept);
            // Another language may have been chosen meanwhile.
            if (lang == wanted)
                await ParseLang(texts);
        }
        catch (Exception error)
        {
            var message = $"failed to load and/or process lang:{wanted.name}";
            Bg.ReportError($"{message}\nerror:{error}");
            Bg.HandleError(message, error);
            // A text map that can't be read must not be stored for the next start.
            DeviceStorage.instance.Remove(address);
            if (lang == wanted)
                SpeakEnglish();
        }
    }

    private static void ResolveLabelOverrides(Dictionary<string, TextInfo> map)
    {
        foreach (
            var variant in map.Values.Where(text => text.label.EndsWith(Override, StringComparison.Ordinal)).ToArray()
        )
            if (variant.label[..^Override.Length] is var label && map.ContainsKey(label))
                map[label] = variant with { label = label };
    }
}
