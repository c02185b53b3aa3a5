/*
 * Reaches a button's text through the TextField that a search from its node finds, even an
 * inactive one; only setting a key falls back to a Label.
 */
namespace Kestrune.Client.UI;

/// <summary>Sets the texts of buttons.</summary>
public static class TextFieldButtonExtensions
{
    public static void SetTextMapping(this Button button, string key, params object?[] tokens)
    {
        if (button.Node.Find<TextField>(includeInactive: true) is { } field)
            field.SetTextMapping(key, tokens);
        else
            button.GetRichText()?.AddTextFieldAndLocalise(key, tokens);
    }

    public static void SetText(this Button button, string text)
    {
        // A button with only a Label keeps its old text.
        if (button.Node.Find<TextField>(includeInactive: true) is { } field)
            field.text = text;
    }

    /// <summary>
    /// Throws for a button without a TextField.
    /// </summary>
    public static string GetText(this Button button) => button.Node.Find<TextField>(includeInactive: true)!.text;

    public static Label? GetRichText(this Button button) => button.Node.Find<Label>(includeInactive: true);
}
