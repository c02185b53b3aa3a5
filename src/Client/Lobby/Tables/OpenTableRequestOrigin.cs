namespace Kestrune.Client.Lobby;

/// <summary>The place in the client from which a table was opened.</summary>
public enum OpenTableRequestOrigin
{
    Unknown = 0,
    Lobby = 1,
    Quest = 2,
    Topical = 3,
    Schooling = 4,
    Milestone = 5,

    /// <summary>The lounge of <see cref="GameCollectionModel.lounge"/>.</summary>
    Lounge = 6,
}
