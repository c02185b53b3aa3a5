namespace Kestrune.Client.UI;

/// <summary>
/// Shows messages for developers, each for some seconds. A double click anywhere removes them. Players don't see any.
/// </summary>
public sealed class BgDebugUIMessageView : BgViewBehaviour
{
    private const double TimeShown = 6;

    [FromView]
    private readonly Template _line = null!;

    private Node? _wipe;

    public static BgDebugUIMessageView Create(Node parent) =>
        new SceneObjectRef("debugMessages").Instantiate<BgDebugUIMessageView>(parent);

    public void ShowMessage(string text)
    {
        if (BgConsts.IsProdcution)
            return;
        var line = _line.Create(Node);
        line.Get<Label>()!.Text = text;
        Scene.After(TimeShown, line.Destroy);
        _wipe?.Destroy();
        _wipe = DoubleTapChecker.Create(Wipe);
    }

    private void Wipe()
    {
        foreach (var line in Node.Children.ToArray())
            line.Destroy();
    }
}
