namespace Kestrune.Client.Game;

/// <summary>A feature's row beside the result of a game that shows step by step what the game has brought.</summary>
public interface IGainShow
{
    /// <summary>Whether the row still shows what the game has brought, and must not be replaced by another row.</summary>
    bool isOnShow { get; }
}
