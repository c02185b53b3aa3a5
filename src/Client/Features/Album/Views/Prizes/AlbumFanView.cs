/*
 * Fills the places under _cards with the rarest cards of a set.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>The rarest stickers of a full set, fanned out, the rarest one in front.</summary>
public sealed class AlbumFanView : Component
{
    [FromView]
    private readonly Node _cards = null!;

    [FromView]
    private readonly Label _setName = null!;

    public void Show(BaseAlbumController album, AlbumSetModel set, string name)
    {
        _setName.Text = name;
        var places = _cards.Children;
        // Reversed, so that the last place gets the rarest card: three places and rarities 1, 5,
        // 3, 4 give 3, 4, 5. Places left over stay unchanged.
        var best = set.cards.OrderByDescending(card => card.rarity).Take(places.Count).Reverse();
        foreach (var (place, card) in places.Zip(best))
        {
            place.Find<Panel>()!.Painter = new StickerPainter { Rarity = card.rarity };
            place.Find<Picture>()!.Sprite = album.GetCardSprite(card.id);
        }
    }
}
