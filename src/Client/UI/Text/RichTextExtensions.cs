using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Adds translations, pictures and gradients to labels.</summary>
public static class RichTextExtensions
{
    public static void SetVerticalGradient(this Label label, SKColor bottom, SKColor top)
    {
        label.FontColor = null;
        label.TextStyle = label.TextStyle with { Gradient = new Shades((0, top), (1, bottom)) };
    }

    /// <summary>Shows the text of a key in the label. A key without a text changes nothing.</summary>
    public static void AddTextFieldAndLocalise(this Label component, string label, params object?[] tokens)
    {
        if (Bg.M.text.GetText(label) != "")
            component.Node.GetOrAdd<TextField>().SetTextMapping(label, tokens);
    }

    public static int GetLineCount(this Label label) => label.Layout.Lines.Count;

    public static IEnumerable<string> GetLines(this Label label)
    {
        var layout = label.Layout;
        return layout.Lines.Select(line => layout.Text.Substring(line.Start, line.Length));
    }

    /// <param name="label">The label that gets the picture.</param>
    /// <param name="spriteName">The name of the picture in the label's sheet.</param>
    /// <param name="index">The index of the character before which the picture is inserted; -1 for the end of the text.</param>
    public static bool InsertSpriteAsset(this Label label, string spriteName, int index = -1)
    {
        label.Rich = true;
        label.Text = label.Text.Insert(index < 0 ? label.Text.Length : index, GetSpriteAssetString(spriteName));
        return true;
    }

    public static string GetSpriteAssetString(string spriteName) => $"<sprite name=\"{spriteName}\">";
}
