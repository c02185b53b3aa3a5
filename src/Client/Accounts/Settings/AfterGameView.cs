namespace Kestrune.Client.Accounts;

/// <summary>The note on an entry of the settings that can't be used during a game. Outside of games it is hidden.</summary>
public sealed class AfterGameView : Component
{
    protected override void OnStart() => Node.Active = Bg.V.HasGame();
}
