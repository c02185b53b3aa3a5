namespace Kestrune.Client.Features.Album;

/// <summary>Base of the album's commands whose error statuses don't have the usual meanings.</summary>
/// <param name="statuses">What the error statuses mean, from 1 on.</param>
public abstract class AlbumBaseCommands<T>(params string[] statuses) : QuillmarFeatureCommand<T>
{
    public override string GetStatusString(int status) =>
        status == 0 ? "ok status" : statuses.ElementAtOrDefault(status - 1) ?? "unknown error";
}

/// <summary>The answer to a request to open a pack.</summary>
public sealed class AlbumOpenPackCommand()
    : AlbumBaseCommands<AlbumOpenPackModel>(
        "album does not exist",
        "pack does not exist",
        "album user data does not exist",
        "pack user data does not exist",
        "unpacking configuration not found",
        "invalid request",
        "INTERNAL_SERVER_ERROR"
    );

/// <summary>The answer to a request for the prize of a full set; base of the answer for a full album.</summary>
public class AlbumCollectSetCommand()
    : AlbumBaseCommands<AlbumCollectModel>("not applicable", "infra s2s failure", "INTERNAL_SERVER_ERROR");

/// <summary>The answer to a request for the prize of a full album.</summary>
public sealed class AlbumCollectAlbumCommand : AlbumCollectSetCommand;

/// <summary>The answer to a request for the albums that can follow a finished one.</summary>
public sealed class AlbumGetAlbumReactivationListCommand()
    : AlbumBaseCommands<ReactivationModel>(
        "Reactivated collectible album does not exist",
        "Reactivated collectible album user data does not exist",
        "Reactivated collectible album user data is not awarded"
    );

/// <summary>The answer to the choice of an album that follows a finished one.</summary>
public sealed class AlbumReactivateAlbumCommand()
    : AlbumBaseCommands<AlbumAssignedNewAlbumModel>(
        "Reactivated collectible album does not exist",
        "Reactivated collectible album user data does not exist",
        "Reactivated collectible album user data is not awarded",
        "Reactivating collectible album does not exist",
        "Reactivating collectible album no longer passes filters",
        "Collectible album allready active"
    );

/// <summary>The answer to a request to use a joker.</summary>
public sealed class AlbumUseJokerCommand()
    : AlbumBaseCommands<AlbumUseJokerModel>(
        "Album does not exist",
        "User does not exist",
        JOKER_USER_DATA_NOT_FOUND,
        JOKER_DOES_NOT_EXIST,
        JOKER_EXPIRED_STATUS,
        "Card not found",
        "Card already exist",
        "Card rarity is too high",
        "Server failure"
    )
{
    public const string JOKER_USER_DATA_NOT_FOUND = "User data was not found";
    public const string JOKER_DOES_NOT_EXIST = "Joker does not exist";
    public const string JOKER_EXPIRED_STATUS = "Joker has expired";
}
