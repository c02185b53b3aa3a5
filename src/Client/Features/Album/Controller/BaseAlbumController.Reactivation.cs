namespace Kestrune.Client.Features.Album;

/// <summary>Who has finished an album before its end may play another one in its place.</summary>
public abstract partial class BaseAlbumController
{
    public Signal onAlbumReactivationDataChanged { get; } = new();

    /// <summary>The albums to choose from, until they were shown.</summary>
    public ReactivationModel? reactivationModel => featureModel.lastReactivationModelSelections;

    /// <summary>Another album runs, which the lounge has yet to explain.</summary>
    public bool needToShowReactivationFtue { get; private set; }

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

    /// <summary>The list with the new album is asked for.</summary>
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
