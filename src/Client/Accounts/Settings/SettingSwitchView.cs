namespace Kestrune.Client.Accounts;

/// <summary>A switch for something that is on or off.</summary>
public abstract class SettingSwitchView : Component
{
    /// <summary>Whether this player has the switch; otherwise its line is missing.</summary>
    protected virtual bool IsForPlayer => true;

    protected abstract bool Value { get; set; }

    protected override void OnStart()
    {
        Node.Parent!.Active = IsForPlayer;
        var toggle = Node.Get<Toggle>()!;
        toggle.SetSilently(Value);
        toggle.OnChange.Add(Change);
    }

    private void Change(bool value)
    {
        Value = value;
        Bg.C.sound.PlaySfx("ON_OFF");
    }
}

public sealed class MusicButtonView : SettingSwitchView
{
    protected override bool Value
    {
        get => Bg.C.sound.bgMusicOn;
        set => Bg.C.sound.bgMusicOn = value;
    }
}

/// <summary>Switches the sound effects. Switching them on is heard, switching them off isn't.</summary>
public sealed class SfxButtonView : SettingSwitchView
{
    protected override bool Value
    {
        get => Bg.C.sound.fxSoundOn;
        set => Bg.C.sound.fxSoundOn = value;
    }
}

/// <summary>Switches whether the desktop tells what waits for the player, if it can.</summary>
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
/// Switches whether faults are reported to a server. Where reports stay on the player's own machine, the switch is
/// missing.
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

public sealed class FullScreenButtonView : SettingSwitchView
{
    protected override bool Value
    {
        get => AppTools.IsFullScreen;
        set => AppTools.SetFullScreen(value);
    }
}
