using Kestrune.LocalServer;

namespace Kestrune.Gallery;

/// <summary>Who looks at an exhibit. A rich one has come so far that all sums are long.</summary>
public sealed record Visitor(bool IsRich)
{
    public static Visitor Current => Scene.Current.Single(() => new Visitor(false));

    public int Level => IsRich ? 85 : 9;

    public long Balance => IsRich ? 1_234_567_890 : 48_250;

    /// <summary>Lets a player of the server be as far.</summary>
    public void Equip(Account account)
    {
        if (!IsRich)
            return;
        (account.Experience, account.Coins) = (Levels.Start(Level), Balance);
        account.Games.HighestBet = (int)Levels.Stake(Level);
    }
}
