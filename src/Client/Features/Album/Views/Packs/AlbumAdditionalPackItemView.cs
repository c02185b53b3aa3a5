namespace Kestrune.Client.Features.Album;

/// <summary>Something for another feature that came out of a pack.</summary>
public sealed class AlbumAdditionalPackItemView : Component, IAlbumOpenPackDelivery
{
    [FromView]
    private readonly Label _itemsText = null!;

    public void Init(int quantity) => _itemsText.Text = $"{quantity}";

    public void PlayDisappearAnimation() => Node.Get<Animator>()!.Play("disappear");
}
