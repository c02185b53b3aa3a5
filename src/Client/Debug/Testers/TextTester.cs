namespace Kestrune.Client.Debug;

/// <summary>Cheats that find texts, and show them in other languages.</summary>
[CheatClass("Texts")]
public static class TextTester
{
    private static QuillmarLocalizationController Texts => Bg.C.quillmarLocalization;

    /// <summary>Logs all texts in the present language that contain some words, with their keys.</summary>
    [CheatMethod]
    public static void FindKeys(string words)
    {
        foreach (var key in Texts.GetAllTermKeys())
            if (
                Texts.GetTranslation(key) is var text
                && text.Contains(words, StringComparison.CurrentCultureIgnoreCase)
            )
                Bg.Report($"{key}: {text}");
    }

    /// <summary>Logs a text in all languages.</summary>
    [CheatMethod]
    public static void LogTranslations(string key)
    {
        foreach (var (index, name) in Texts.GetAllLanguages().Index())
            Bg.Report($"{name}: {Texts.GetTranslation(key, index)}");
    }

    /// <summary>Logs all languages with their numbers, and the present one at the end.</summary>
    [CheatMethod]
    public static void LogLanguages()
    {
        var names = Texts.GetAllLanguages();
        Bg.Report($"{string.Join(", ", names.Select((name, i) => $"{i} {name}"))}: {names[Texts.languageIndex]}");
    }

    /// <param name="languageIndex">The number of the language, as <see cref="LogLanguages"/> writes it.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void ChangeLanguage(int languageIndex)
    {
        if (languageIndex >= 0 && languageIndex < Texts.GetAllLanguages().Count)
            Texts.ChangeLanguage(languageIndex);
    }

    /// <summary>Loads the texts from the server, to show at once what a translator has changed.</summary>
    [CheatMethod]
    public static void ReloadTexts() => Texts.UpdateLocalizationFromRemote();

    /// <summary>
    /// Shows the texts of the document on the clipboard at once, for translators. If it has mistakes, they are logged, and
    /// nothing changes.
    /// </summary>
    [CheatMethod]
    public static void TryTexts()
    {
        try
        {
            var document = XMLTools.CreateDoc(XMLTools.EncodeAmp(Scene.Current.System<Clipboard>().Text));
            Bg.M.text.Speak(TextModel.Read(XMLTools.ParseXmlDoc<LangData.TextMap>(document)));
        }
        catch (Exception error)
        {
            Bg.ReportError($"The clipboard has no texts: {error.Message}");
        }
    }

    /// <summary>
    /// Loads the texts again as at a start, in place of those from <see cref="ReloadTexts"/> or <see cref="TryTexts"/>.
    /// </summary>
    [CheatMethod]
    public static void RestoreTexts() => Texts.LoadLocalizationFromCache();
}
