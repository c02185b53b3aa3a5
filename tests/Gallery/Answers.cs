using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>Gives a client without a server the messages that a server would send.</summary>
public static class Answers
{
    /// <param name="text">The message as on the wire, such as <c>P5{3}</c>.</param>
    public static void Receive(string text) => Bg.C.commander.ExecuteCommand(new StringDecoder().Decode(text));

    /// <summary>Opens the server's own desk of a feature, whose messages the client receives.</summary>
    public static DeskStand<T> From<T>(Func<FeatureHost, T> open)
        where T : FeatureDesk
    {
        var desk = new DeskStand<T>(open, Scene.Current.Clock.Source, Bg.C.commander.ExecuteCommand);
        desk.Change(Visitor.Current.Equip);
        return desk;
    }

    /// <summary>Gives the desk's player at least the coins that the lobby shows, enough for the feature's own tables.</summary>
    public static void Enrich<T>(this DeskStand<T> desk)
        where T : FeatureDesk => desk.Change(account => account.Coins = Math.Max(account.Coins, Bg.M.player.balance));
}
