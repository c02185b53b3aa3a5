namespace Kestrune.Client.Debug;

/// <summary>
/// Opens the cheat panel with F2 or the small button at the edge of the window, and the debug menu with F3. It only exists when
/// the program was started for developers.
/// </summary>
public sealed class CheatViewInit : Component
{
    private const Key Shortcut = Key.F2;
    private const Key MenuShortcut = Key.F3;

    [FromView]
    private readonly Button _open = null!;

    private Node? _panel;

    public static void Create()
    {
        if (BgConsts.IsProdcution)
            return;
        new SceneObjectRef("cheatsButton").Instantiate(Bg.V.rootCanvas);
        FeatureDebugCommand.RegisterAll();
        if (StatsView.ShowStatsOnStartUp())
            StatsView.Toggle();
    }

    /// <summary>Shows the cheat panel, or hides it.</summary>
    public void Toggle()
    {
        if (_panel == null)
            _panel = new SceneObjectRef("cheats").Instantiate(Node);
        else
            _panel.Active = !_panel.Active;
    }

    protected override void OnCreate()
    {
        _open.OnClick.Add(Toggle);
        Scene.System<Keyboard>().Unused.Add(OnKey);
    }

    protected override void OnDestroy() => Scene.System<Keyboard>().Unused.Remove(OnKey);

    private void OnKey(KeyStroke stroke)
    {
        if (stroke is { Key: Shortcut, IsRepeat: false })
            Toggle();
        else if (stroke is { Key: MenuShortcut, IsRepeat: false })
            BgDebugView.Toggle();
    }
}
