using Kestrune.LocalServer.Tournaments;

namespace Kestrune.LocalServer;

/// <summary>
/// Forgets a player. All that the server keeps of him stands under his number, whatever feature wrote it; here is named what
/// stands elsewhere.
/// </summary>
internal static class Deletion
{
    /// <summary>Documents with numbers of their own.</summary>
    private static readonly string[] Others = [SavedMatch.Kind, HeatState.Kind, Opponents.Kind, .. Payments.Kinds];

    public static void Run(Transaction work, long player)
    {
        // Whoever knows him is found in his own book.
        Friends.Forget(work, player);
        Accounts.Close(work, player);
        work.DeleteAll(player, Others);
        foreach (var kind in Payments.Kinds)
            work.DeleteOf(player, kind);
        work.RemoveNotes(player);
    }
}
