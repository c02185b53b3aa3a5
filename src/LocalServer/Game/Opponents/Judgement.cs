namespace Kestrune.LocalServer;

/// <summary>
/// Estimates how likely each end of a game is. Races have a network of their own, and their last part is looked up in a table.
/// </summary>
public sealed class Judgement(Network contact, Network race)
{
    private static readonly Lazy<Judgement> Usual = new(() => Load("judgement.bin"));
    private static readonly Lazy<Judgement> Short = new(() => Load("shortJudgement.bin"));

    /// <summary>The judgement that comes with the server.</summary>
    public static Judgement Default => Usual.Value;

    /// <summary>The judgement for games that begin like this: with three checkers a side, other moves are good.</summary>
    public static Judgement For(GameRules rules) => rules.Start.Equals(Board.ShortStart) ? Short.Value : Default;

    public Network Contact { get; } = contact;
    public Network Race { get; } = race;

    /// <summary>The chances of the side that has just moved; the other side is about to roll.</summary>
    public Chances Judge(in Board board) =>
        board.IsWon ? Chances.Of(GameResult.HeightOf(board))
        : BearOff.Covers(board) ? new(1 - BearOff.Table.ChanceToWin(board.Turned()), 0, 0, 0, 0)
        : NetworkFor(board).Judge(board);

    /// <summary>
    /// Estimates by how many pips the loser will be behind at the end; negative if that is the side with these chances. The numbers
    /// are those that fit games between the server's opponents best.
    /// </summary>
    public static float LeadAtEnd(in Board board, in Chances chances)
    {
        var lead = board.Their.Pips - board.Own.Pips;
        if (board.IsWon)
            return lead;
        var gammons = chances.WinGammon - chances.LoseGammon;
        return board.HasContact
            ? 0.23f * lead + 15 * (2 * chances.Win - 1) + 74 * gammons
            : 0.78f * lead + 14 * gammons;
    }

    public Network NetworkFor(in Board board) => board.HasContact ? Contact : Race;

    private static Judgement Load(string file)
    {
        // The table for bearing off is prepared too, since every game comes to an end.
        BearOff.Prepare();
        using var data = EmbeddedFile.Open(file);
        return Read(data);
    }

    public static Judgement Read(Stream data)
    {
        using var reader = new BinaryReader(data);
        return new(ReadNetwork(), ReadNetwork());

        Network ReadNetwork()
        {
            var network = new Network(reader.ReadInt32());
            foreach (var weights in new[] { network.First, network.Second })
            {
                for (var i = 0; i < weights.Length; i++)
                    weights[i] = (float)reader.ReadHalf();
            }
            return network;
        }
    }

    public void Write(Stream data)
    {
        using var writer = new BinaryWriter(data);
        foreach (var network in new[] { Contact, Race })
        {
            writer.Write(network.Hidden);
            foreach (var weight in network.First.Concat(network.Second))
                writer.Write((Half)weight);
        }
    }
}
