namespace Kestrune.Client.Features.Album;

/// <summary>Shows what an opened pack has brought for another feature, such as bingo balls.</summary>
public sealed class AlbumAdditionalPackItemView : Component, IAlbumOpenPackDelivery
{
    [FromView]
    private readonly Label _itemsText = null!;

    public void Init(int quantity) => _itemsText.Text = $"{quantity}";

    public void PlayDisappearAnimation() => Node.Get<Animator>()!.Play("disappear");
}
