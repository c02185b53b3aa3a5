namespace Kestrune.Client.UI;

/// <summary>A button that also switches the window to full screen or back, if its view says so.</summary>
public sealed class FullScreenActionButton : Button
{
    /// <summary>What a click on the button does to the window.</summary>
    public enum FullScreenAction
    {
        None = 0,
        On = 1,
        Off = 2,
        Toggle = 3,
    }

    public FullScreenAction fullScreenAction { get; set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        OnClick.Add(Act);
    }

    private void Act()
    {
        if (fullScreenAction != FullScreenAction.None)
            AppTools.SetFullScreen(
                fullScreenAction == FullScreenAction.Toggle
                    ? !AppTools.IsFullScreen
                    : fullScreenAction == FullScreenAction.On
            );
    }
}
