using Kestrune.LocalServer.Tournaments;

namespace Kestrune.LocalServer;

/// <summary>
/// Deletes a player with all that the server keeps of them. All documents that are stored under the player's id are deleted,
/// whatever feature wrote them. Only documents with other ids have to be named here.
/// </summary>
internal static class Deletion
{
    /// <summary>The kinds of documents that have ids of their own instead of the player's.</summary>
    private static readonly string[] Others = [SavedMatch.Kind, HeatState.Kind, Opponents.Kind, .. Payments.Kinds];

    public static void Run(Transaction work, long player)
    {
        // This comes first: the player's list of friends tells in whose lists the player stands, and is deleted below.
        Friends.Forget(work, player);
        KeptResult.Forget(work, player);
        Accounts.Close(work, player);
        work.DeleteAll(player, Others);
        foreach (var kind in Payments.Kinds)
            work.DeleteOf(player, kind);
        work.RemoveNotes(player);
    }
}
