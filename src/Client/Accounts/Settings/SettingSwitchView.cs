namespace Kestrune.Client.Accounts;

/// <summary>A switch for something that is on or off.</summary>
public abstract class SettingSwitchView : Component
{
    protected abstract bool Value { get; set; }

    protected override void OnStart()
    {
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

/// <summary>Switching effects on is heard, switching them off no longer.</summary>
public sealed class SfxButtonView : SettingSwitchView
{
    protected override bool Value
    {
        get => Bg.C.sound.fxSoundOn;
        set => Bg.C.sound.fxSoundOn = value;
    }
}

/// <summary>Whether the desktop tells what waits for the player.</summary>
public sealed class NotificationsButtonView : SettingSwitchView
{
    protected override bool Value
    {
        get => Bg.C.notifications.isWanted;
        set => Bg.C.notifications.isWanted = value;
    }
}

/// <summary>The line of that switch, where a desktop can tell anything.</summary>
public sealed class NotificationsLineView : Component
{
    protected override void OnStart() => Node.Active = Bg.C.notifications.canAppear;
}

/// <summary>Whether another machine hears what goes wrong here.</summary>
public sealed class ReportsButtonView : SettingSwitchView
{
    protected override bool Value
    {
        get => Bg.C.sourcePoint.analyticsConsent;
        set => Bg.C.sourcePoint.analyticsConsent = value;
    }
}

/// <summary>The line of that switch: nobody is asked about what stays on his own machine.</summary>
public sealed class ReportsLineView : Component
{
    protected override void OnStart() => Node.Active = Bg.C.sourcePoint.isNeeded;
}

public sealed class FullScreenButtonView : SettingSwitchView
{
    protected override bool Value
    {
        get => AppTools.IsFullScreen;
        set => AppTools.SetFullScreen(value);
    }
}
