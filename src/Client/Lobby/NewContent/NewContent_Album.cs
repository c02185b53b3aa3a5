/*
 * Puts the album's picture into the announcement that NewContent builds, and opens the album when
 * the player follows it.
 */
namespace Kestrune.Client.Lobby;

/// <summary>Announces the sticker album.</summary>
public sealed class NewContent_Album : NewContent
{
    [FromView]
    private readonly Picture _albumIcon = null!;

    protected override string textKey => "new content unlock album";

    /// <summary>
    /// A failed load rejects with a RejectedException, which keeps the first error as its cause.
    /// </summary>
    protected override IPromise LoadDynamicAssets() =>
        LoaderTools
            .LoadSprite(Bg.C.album.ResolveNewContentUnlockedImagePath(), null, ImageCache.Full)
            .Then(image => _albumIcon.Sprite = image)
            .Catch(error => throw new RejectedException("loading album image failed", error));

    protected override void OpenNewContent() => Bg.C.album.OpenCurrentAlbumPopup();
}
