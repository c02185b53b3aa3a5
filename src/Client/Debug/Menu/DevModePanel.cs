namespace Kestrune.Client.Debug;

/// <summary>Says with which servers a developer plays; it is hidden while they are the usual ones.</summary>
public sealed class DevModePanel : Component
{
    [FromView]
    private readonly Label _qaServerText = null!;

    /// <param name="index">Which of the settings' <c>qaOverrides</c>.</param>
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
