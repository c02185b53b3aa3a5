/*
 * Serves the features' texts from the shared model Bg.M.text, which holds only the present
 * language. A lookup with an explicit language index searches that language's file instead. When
 * the model changes language, the handler attached in the constructor takes over the id and passes
 * the change on.
 */
using Kestrune.Content;

namespace Kestrune.Client.Features.Framework;

/// <summary>Texts for the features, in the language that the player has chosen.</summary>
public class QuillmarBgLocalization : QuillmarLocalizationController
{
    /// <summary>
    /// Language indexes passed in are positions in this array, and GetAllLanguages keeps the same
    /// order.
    /// </summary>
    private static readonly BgLang[] Languages = [.. Enumeration.GetAll<BgLang>()];

    public QuillmarBgLocalization() => Bg.M.text.onLanguageUpdate += OnLanguageUpdate;

    public override void ChangeLanguage(int languageIndex) =>
        Bg.M.text.Load(Languages[languageIndex]).Done(LanguageSelectWindow.RefreshTextFields);

    /// <summary>
    /// With an index, the first entry whose label matches wins, and an unknown key gives an empty
    /// string.
    /// </summary>
    public override string GetTranslation(string key, int? languageIndexOverride = null) =>
        languageIndexOverride is { } index ? FindShipped(Languages[index].iso, key) : Bg.M.text.GetText(key);

    /// <summary>
    /// A language must be set already, since its iso code picks the file.
    /// </summary>
    public override void UpdateLocalizationFromRemote() =>
        Bg
            .C.dynamicAssets.GetLanguageFile(Bg.M.text.lang!.iso)
            .Then(Bg.M.text.ParseLang)
            .Done(() => { }, error => Bg.ReportError(error.Message));

    public override void LoadLocalizationFromCache() => Bg.M.text.Load().Done();

    public override IReadOnlyList<string> GetAllLanguages() => Array.ConvertAll(Languages, lang => lang.name);

    public override IReadOnlyCollection<string> GetAllTermKeys() => Bg.M.text.keys;

    /// <summary>Reads a text of any language from its file, since only the texts of the present language are loaded.</summary>
    private static string FindShipped(string iso, string key) =>
        TextMap
            .Load(iso)!
            .Elements("key")
            .Where(text => (string?)text.Attribute("label") == key)
            .Select(text => (string)text.Attribute("text")!)
            .FirstOrDefault("");

    private void OnLanguageUpdate(BgLang lang)
    {
        // Set before the notification, so that handlers reading the index get the new one.
        languageIndex = lang.id;
        InvokeLanguageUpdate();
    }
}
