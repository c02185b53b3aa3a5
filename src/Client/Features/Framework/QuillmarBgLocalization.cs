namespace Kestrune.Client.Features.Framework;

/// <summary>Texts for the feature modules, in the language that the player has chosen.</summary>
public class QuillmarBgLocalization
{
    public string GetTranslation(string key) => Bg.M.text.GetText(key);
}
