namespace Kestrune.Client.Accounts;

/// <summary>A switch in the settings.</summary>
public abstract class SettingSwitchView : Component
{
    /// <summary>Whether this player has the switch; otherwise its line is hidden.</summary>
    protected virtual bool IsForPlayer => true;

    protected abstract bool Value { get; set; }

    protected override void OnStart()
    {
        Node.Parent!.Active = IsForPlayer;
        ShowValue();
        Node.Get<Toggle>()!.OnChange.Add(Change);
    }

    protected void ShowValue() => Node.Get<Toggle>()!.SetSilently(Value);

    private void Change(bool value)
    {
        Value = value;
        Bg.C.sound.PlaySfx("ON_OFF");
    }
}

/// <summary>Switches the music on and off.</summary>
public sealed class MusicButtonView : SettingSwitchView
{
    protected override bool Value
    {
        get => Bg.C.sound.bgMusicOn;
        set => Bg.C.sound.bgMusicOn = value;
    }
}

/// <summary>Switches the sound effects on and off. Switching them on is heard, switching them off isn't.</summary>
public sealed class SfxButtonView : SettingSwitchView
{
    protected override bool Value
    {
        get => Bg.C.sound.fxSoundOn;
        set => Bg.C.sound.fxSoundOn = value;
    }
}

/// <summary>
/// Switches notices on the desktop, such as that a bonus is ready. Where the desktop can't show any, the switch is hidden.
/// </summary>
public sealed class NotificationsButtonView : SettingSwitchView
{
    protected override bool IsForPlayer => Bg.C.notifications.canAppear;

    protected override bool Value
    {
        get => Bg.C.notifications.isWanted;
        set => Bg.C.notifications.isWanted = value;
    }
}

/// <summary>
/// Switches whether errors and events are reported to a server. Where reports stay on the player's own machine, the switch is
/// hidden.
/// </summary>
public sealed class ReportsButtonView : SettingSwitchView
{
    protected override bool IsForPlayer => Bg.C.sourcePoint.isNeeded;

    protected override bool Value
    {
        get => Bg.C.sourcePoint.analyticsConsent;
        set => Bg.C.sourcePoint.analyticsConsent = value;
    }
}

/// <summary>Switches between the full screen and a window, which the player can also do with a key.</summary>
public sealed class FullScreenButtonView : SettingSwitchView
{
    protected override bool Value
    {
        get => AppTools.IsFullScreen;
        set => AppTools.SetFullScreen(value);
    }

    protected override void OnEnable()
    {
        AppTools.onFullScreenChange += ShowValue;
        ShowValue();
    }

    protected override void OnDisable() => AppTools.onFullScreenChange -= ShowValue;
}
