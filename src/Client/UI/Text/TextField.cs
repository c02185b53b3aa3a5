using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>
/// Lets code change the text of a label, either directly or by a key in the present language. The text takes the
/// direction and fonts of that language.
/// </summary>
public sealed class TextField : Component, ITextField
{
    private bool _enableAutoSize;
    private string? _originalFont;

    /// <summary>Whether the text is the same in every language, such as a clock, and keeps its direction.</summary>
    public bool nonLocalized { get; set; }

    /// <summary>Whether long texts are written smaller, so that they fit.</summary>
    public bool enableAutoSize
    {
        get => _enableAutoSize;
        set
        {
            _enableAutoSize = value;
            Label.MinSize = value ? Math.Min(12, Math.Max(fontSize - 10, 1)) : null;
        }
    }

    public bool enableWordWrapping
    {
        get => Label.Wrap;
        set => Label.Wrap = value;
    }

    /// <summary>Whether left and right alignment are swapped in languages that are read from right to left.</summary>
    public bool autoAlignLocale { get; set; }

    /// <summary>Whether a text is shown in the font that the text map names for its key.</summary>
    public bool useTextMapLanguageFontInfo { get; set; }

    public string text
    {
        get => Label.Text;
        set => Label.Text = value;
    }

    public SKColor fontColor
    {
        get => Label.FontColor ?? Label.TextStyle.Color;
        set => Label.FontColor = value;
    }

    public int fontSize
    {
        get => (int)(Label.FontSize ?? Label.TextStyle.Size);
        set => Label.FontSize = value;
    }

    public Component impl => Label;

    private Label Label =>
        Node.Get<Label>() ?? throw new NotSupportedException($"'{Node.Path}' must carry a label to be a text field");

    /// <summary>Shows the text of a key, with the values filled in. For an unknown key, nothing is shown.</summary>
    public void SetTextMapping(string key, params object?[] tokens)
    {
        if (useTextMapLanguageFontInfo)
            ApplyTextMapLanguageFontInfo(key);
        // With its old key, the label would lose this text when the language changes.
        if (Node.Get<LocalText>() is { } local)
            local.Key = "";
        text = Bg.M.text.GetText(key, tokens);
    }

    /// <summary>Takes the direction of the present language, unless the text is the same in every language.</summary>
    public void UpdateLocale()
    {
        if (!nonLocalized && GetLangDir() != Bg.M.text.dir)
            SwitchLangDir(Bg.M.text.dir);
    }

    public LangDir GetLangDir() => Label.Direction == TextDirection.RightToLeft ? LangDir.RTL : LangDir.LTR;

    public bool IsRTL() => GetLangDir() == LangDir.RTL;

    public void SwitchLangDir(LangDir to)
    {
        Label.Direction = to == LangDir.RTL ? TextDirection.RightToLeft : TextDirection.Auto;
        if (autoAlignLocale)
            Label.Align = Direction.Mirror(Label.Align);
    }

    /// <summary>Finds the size at which the present text fits, and keeps that size for later texts.</summary>
    public void Resize(int? minSize = null, int? maxSize = null)
    {
        var most = maxSize ?? fontSize;
        Label.FontSize = most;
        Label.MinSize = minSize ?? Math.Max(most - 8, 12);
        Label.FontSize = Label.Layout.FontSize;
        Label.MinSize = null;
    }

    /// <summary>Changes to the font that the settings name for the present language, or back to the usual one.</summary>
    public void ApplyGlobalFontOverride()
    {
        var font = _originalFont ?? Label.TextStyle.Family;
        var lang = Bg.M.text.lang?.sys;
        var found = Array.Find(
            Bg.initParams.globalFontOverrides.overrides,
            o => o.lang == lang && o.fontToReplace == font
        );
        _originalFont = found == null ? null : font;
        ShowFont(found?.replacementFont ?? font);
    }

    public void ApplyTextMapLanguageFontInfo(string key)
    {
        var fonts = Enumeration.GetAll<BgFont>().ToArray();
        var isKnown = Array.Exists(fonts, font => font.path == Label.TextStyle.Family);
        if (isKnown && Array.Find(fonts, font => font.name == Bg.M.text.GetInfo(key)?.font) is { } wanted)
            ShowFont(wanted.path);
    }

    protected override void OnEnable()
    {
        if (Bg.M?.text.lang == null)
            return;
        UpdateLocale();
        ApplyGlobalFontOverride();
    }

    private void ShowFont(string family)
    {
        if (Label.TextStyle.Family != family)
            Label.TextStyle = Label.TextStyle with { Family = family };
    }
}
