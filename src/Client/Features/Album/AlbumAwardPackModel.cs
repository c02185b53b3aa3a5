/*
 * Carries a won pack or joker from AlbumParser.ParseAwardPackCommand to
 * BgAlbumController.OnAwardPackMessageReceived, which shows it only if the album with albumId is
 * known.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>A pack of cards that was won.</summary>
public class AlbumAwardPackModel
{
    public int albumId { get; set; }

    public int id { get; set; }

    public int maxRarity { get; set; }

    public int numOfCardsInPack { get; set; }

    public int bonusCards { get; set; }

    public int bonusRarity { get; set; }

    public bool isJoker { get; set; }

    public long endDate { get; set; }

    public bool isAceBoost { get; set; }
}
