namespace Kestrune.Client.Debug;

/// <summary>Looks for texts, and at them in other languages.</summary>
[CheatClass("Texts")]
public static class TextTester
{
    private static QuillmarLocalizationController Texts => Bg.C.quillmarLocalization;

    /// <summary>The keys of all texts that have these words in the language that is spoken.</summary>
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

    /// <summary>A text as every language has it.</summary>
    [CheatMethod]
    public static void LogTranslations(string key)
    {
        foreach (var (index, name) in Texts.GetAllLanguages().Index())
            Bg.Report($"{name}: {Texts.GetTranslation(key, index)}");
    }

    /// <summary>All of them with their numbers; the one that is spoken stands last.</summary>
    [CheatMethod]
    public static void LogLanguages()
    {
        var names = Texts.GetAllLanguages();
        Bg.Report($"{string.Join(", ", names.Select((name, i) => $"{i} {name}"))}: {names[Texts.languageIndex]}");
    }

    /// <param name="languageIndex">As <see cref="LogLanguages"/> counts them.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void ChangeLanguage(int languageIndex)
    {
        if (languageIndex >= 0 && languageIndex < Texts.GetAllLanguages().Count)
            Texts.ChangeLanguage(languageIndex);
    }

    /// <summary>Shows at once what a translator has changed on the server.</summary>
    [CheatMethod]
    public static void ReloadTexts() => Texts.UpdateLocalizationFromRemote();

    /// <summary>Shows again what was there before.</summary>
    [CheatMethod]
    public static void RestoreTexts() => Texts.LoadLocalizationFromCache();
}
