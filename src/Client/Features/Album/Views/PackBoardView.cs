using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>Shows for a moment, over the board, which pack a game has brought.</summary>
public sealed class PackBoardView : BgViewBehaviour
{
    private const float ShownFor = 4.5f;
    private const float RaisedFor = 7;

    [FromView]
    private readonly Node _regularContainer = null!,
        _rarityManiaContainer = null!;

    [FromView]
    private readonly Picture _packImage = null!,
        _typeLogo = null!,
        _rarityManiaPackOld = null!,
        _rarityManiaPackNew = null!;

    private Routine? _process;

    public void SetModel(AlbumAwardPackModel pack)
    {
        _process?.Stop();
        _packImage.Sprite = PackOf(pack.spriteId);
        _typeLogo.Node.Active = pack.isCardBoom || pack.isJoker || pack.isAceBoost;
        _process = Run(Show(pack));
    }

    private IEnumerator Show(AlbumAwardPackModel pack)
    {
        _regularContainer.Active = !pack.isBonusRarity;
        _rarityManiaContainer.Active = pack.isBonusRarity;
        if (pack.isBonusRarity)
        {
            _rarityManiaPackOld.Sprite = PackOf($"{pack.maxRarity - pack.bonusRarity}");
            _rarityManiaPackNew.Sprite = PackOf($"{pack.maxRarity}");
        }
        yield return Wait.Seconds(pack.isBonusRarity ? RaisedFor : ShownFor);
        Bg.C.pooling.Despawn(Node);
    }

    private static Sprite PackOf(string id) => BgAssetsCollection.shipped.Sprite($"pack-{id}");
}
