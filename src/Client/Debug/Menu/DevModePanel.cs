namespace Kestrune.Client.Debug;

/// <summary>Shows the environment of servers that a developer has chosen. Without a choice, the panel is hidden.</summary>
public sealed class DevModePanel : Component
{
    [FromView]
    private readonly Label _qaServerText = null!;

    /// <param name="index">The index of the chosen environment in the settings' <c>qaOverrides</c>.</param>
    public void OnQAEnvChanged(int index)
    {
        Node.Active = true;
        _qaServerText.Text = $"ENV: QA-{index}";
    }

    protected override void OnCreate()
    {
        if (Bg.M.localData.HasProperty(Property.QaURLConfigIndexPref))
            OnQAEnvChanged(Bg.M.localData.LoadInt(Property.QaURLConfigIndexPref));
        else
            Node.Active = false;
    }
}
