namespace Kestrune.Client.Features.Framework;

/// <summary>Texts for the feature modules, in the language that the player has chosen.</summary>
public class QuillmarBgLocalization : QuillmarLocalizationController
{
    public QuillmarBgLocalization() => Bg.M.text.onLanguageUpdate += _ => InvokeLanguageUpdate();

    public override string GetTranslation(string key) => Bg.M.text.GetText(key);
}
