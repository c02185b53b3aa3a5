using Kestrune.LocalServer;

namespace Kestrune.Gallery;

/// <summary>The player as whom an exhibit is seen. To a rich visitor, all sums on the screen are long.</summary>
public sealed record Visitor(bool IsRich)
{
    public static Visitor Current => Scene.Current.Single(() => new Visitor(false));

    public int Level => IsRich ? 85 : 9;

    public long Balance => IsRich ? 1_234_567_890 : 48_250;

    /// <summary>Gives an account on the server the level and the coins of a rich visitor. For other visitors it does nothing.</summary>
    public void Equip(Account account)
    {
        if (!IsRich)
            return;
        (account.Experience, account.Coins) = (Levels.Start(Level), Balance);
        account.Games.HighestBet = (int)Levels.Stake(Level);
    }
}
