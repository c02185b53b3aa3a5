namespace Kestrune.Client.Features.Slots;

/// <summary>What side games share: the content of the game that was opened last, and the player's token.</summary>
public sealed class ModularClass : Component
{
    public static ModularClass _Inst => Scene.Current.Single<ModularClass>()!;

    /// <summary>The content of the game that was opened last; null when none is loaded.</summary>
    public Package? SelectedGame { get; set; }

    public string SelectedGameName { get; set; } = "";

    /// <summary>The player's login token. Each login brings another one, also in the middle of a game.</summary>
    public string AccessToken => Bg.M.player.token;

    public void Unload()
    {
        SelectedGame?.Dispose();
        SelectedGame = null;
    }

    protected override void OnCreate()
    {
        if (Scene.Single<ModularClass>() is { IsDestroyed: false })
            Node.Destroy();
        else
            Scene.SetSingle(this);
    }
}
