namespace Kestrune.Client.UI;

/// <summary>
/// Mirrors its content for languages that are read from right to left. Popups and lounges do so by themselves;
/// <c>mirrors="false"</c> keeps a board or a reel as it is.
/// </summary>
public sealed class TextFieldContainer : BgViewBehaviour
{
    /// <summary>Whether the children change sides, but aren't mirrored themselves.</summary>
    public bool perChild { get; set; }

    public void Layout(LangDir dir)
    {
        Node.Mirrors = dir == LangDir.RTL;
        if (perChild)
            foreach (var child in Node.Children)
                child.Mirrors = false;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Layout(Bg.M.text.dir);
    }
}
