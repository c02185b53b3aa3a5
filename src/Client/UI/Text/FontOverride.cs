namespace Kestrune.Client.UI;

/// <summary>Shows the text of the same node in another style for certain languages.</summary>
public sealed class FontOverride : Component
{
    private TextStyle? _originalFontScheme;

    /// <summary>The languages, each with its text style: <c>he title-he, ar title-ar</c>.</summary>
    public string overrideSchemes { get; set; } = "";

    protected override void OnEnable()
    {
        var label = Node.Get<Label>()!;
        _originalFontScheme ??= label.TextStyle;
        var lang = Bg.M?.text.lang?.sys;
        var found = FontOverrideScheme.ParseAll(overrideSchemes).FirstOrDefault(scheme => scheme.lang == lang);
        label.TextStyle = found == null ? _originalFontScheme : Bg.assets.content.Value<TextStyle>(found.font);
    }
}

/// <summary>The text style that a text has in one language.</summary>
/// <param name="lang">The two letters of the language's code.</param>
/// <param name="font">The name of the text style.</param>
public sealed record FontOverrideScheme(string lang, string font)
{
    public static IEnumerable<FontOverrideScheme> ParseAll(string schemes) =>
        schemes
            .Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(scheme =>
                scheme.Split(' ') is [var lang, var font]
                    ? new FontOverrideScheme(lang, font)
                    : throw new FormatException($"'{scheme}' is no language and style")
            );
}
