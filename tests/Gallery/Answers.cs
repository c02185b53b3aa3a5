using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>Lets a client without a server hear what one would say.</summary>
public static class Answers
{
    /// <param name="text">As on the wire: <c>P5{3}</c>.</param>
    public static void Receive(string text) => Bg.C.commander.ExecuteCommand(new StringDecoder().Decode(text));

    /// <summary>Lets it hear the server's own desk of a feature: log in, ask, and change what the desk has kept.</summary>
    public static DeskStand<T> From<T>(Func<FeatureHost, T> open)
        where T : FeatureDesk
    {
        var desk = new DeskStand<T>(open, Scene.Current.Clock.Source, Bg.C.commander.ExecuteCommand);
        desk.Change(Visitor.Current.Equip);
        return desk;
    }

    /// <summary>Gives its player the coins that the lobby shows, so that it leads him to its own tables.</summary>
    public static void Enrich<T>(this DeskStand<T> desk)
        where T : FeatureDesk => desk.Change(account => account.Coins = Math.Max(account.Coins, Bg.M.player.balance));
}
