namespace Kestrune.Client.Features.Album;

/// <summary>How a player who has finished an album before its end gets another one.</summary>
public abstract partial class BaseAlbumController
{
    public Signal onAlbumReactivationDataChanged { get; } = new();

    /// <summary>The albums that may replace the full one; null when there are none, or the player has seen them.</summary>
    public ReactivationModel? reactivationModel => featureModel.lastReactivationModelSelections;

    /// <summary>
    /// Whether the lounge still has to explain that the gift box keeps its stars, after another album has replaced a full one.
    /// </summary>
    public bool needToShowReactivationFtue { get; private set; }

    /// <summary>Whether the current album is full and paid, and another one may replace it.</summary>
    public bool canHaveAnotherAlbum => currentActiveAlbum is { state: AlbumStates.Awarded, isReactivatable: true };

    /// <summary>Asks which albums may replace the current one, so that the player can choose.</summary>
    public void OfferAnotherAlbum()
    {
        if (canHaveAnotherAlbum)
            comms.SendGetReactivationAlbumListCommand(currentActiveAlbum!.id);
    }

    public void MarkReactivationFtueShown() => needToShowReactivationFtue = false;

    public void ResetModelOnReactivationShown() => featureModel.lastReactivationModelSelections = null;

    public void OnGetReactivationAlbumMessageReceived(ReactivationModel offer)
    {
        featureModel.lastReactivationModelSelections = offer.reactivationAlbums.Count > 0 ? offer : null;
        if (reactivationModel != null)
            onAlbumReactivationDataChanged.Raise();
    }

    public void AssignReactivationAlbum(int albumId)
    {
        if (isInteractable && currentActiveAlbum != null)
            Hold("another album", comms.SendAssignUserToNewAlbumCommand(currentActiveAlbum.id, albumId));
    }

    /// <summary>Called when the player has got another album: asks for the list that contains it.</summary>
    public void OnAssignUserToNewAlbumMessageReceived(AlbumAssignedNewAlbumModel assigned)
    {
        QuillmarLogger.Info(
            $"{GetType().Name} completedAlbumId:{assigned.completedAlbumId},newly reactivated album id:{assigned.newlyReactivateAlbumId}"
        );
        if (GetPreviewAlbum(assigned.completedAlbumId) is { } replaced)
            replaced.state = AlbumStates.Replaced;
        GetSubView<IAlbumReactivationView>()?.Close();
        needToShowReactivationFtue = true;
        HoldUntilAnswered("another album", comms.SendGetAlbumListCommand);
    }
}
