using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>Lets a client without a server hear what one would say.</summary>
public static class Answers
{
    /// <param name="text">As on the wire: <c>P5{3}</c>.</param>
    public static void Receive(string text) => Bg.C.commander.ExecuteCommand(new StringDecoder().Decode(text));

    /// <summary>Lets it hear the server's own desk of a feature: log in, ask, and change what the desk has kept. Its player is as rich as the lobby says.</summary>
    public static DeskStand<T> From<T>(Func<FeatureHost, T> open)
        where T : FeatureDesk
    {
        var desk = new DeskStand<T>(open, Scene.Current.Clock.Source, Bg.C.commander.ExecuteCommand);
        desk.Change(account => account.Coins = Math.Max(account.Coins, Bg.M.player.balance));
        return desk;
    }
}
