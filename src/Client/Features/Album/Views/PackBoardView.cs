/*
 * Fills a pooled view from one award and lets it vanish by itself. SetModel sets up the images,
 * texts and containers for the given pack and then starts Show, which plays the entrance, waits
 * and returns the node to the pool. The running routine is kept in _process, so that a new model
 * or the node's removal can stop it.
 */
using System.Collections;
using State = Kestrune.Client.Features.Album.AlbumTableConfigDataExtensions.State;

namespace Kestrune.Client.Features.Album;

/// <summary>Shows for a moment over the board which pack or joker a game has brought.</summary>
public sealed class PackBoardView : BgViewBehaviour
{
    private const float ShownFor = 4.5f;
    private const float RaisedFor = 7;

    [FromView]
    private readonly Node _regularContainer = null!,
        _rarityManiaContainer = null!,
        _ribbon = null!,
        _bingoContainer = null!;

    [FromView]
    private readonly Picture _packImage = null!,
        _typeLogo = null!,
        _rarityManiaPackOld = null!,
        _rarityManiaPackNew = null!;

    [FromView]
    private readonly Label _typeText = null!;

    private Routine? _process;

    public void SetModel(AlbumAwardPackModel pack)
    {
        // An earlier Show would otherwise go on counting and despawn the view while it displays
        // the new pack.
        _process?.Stop();
        SetBingo(pack);
        SetType(pack);
        (_regularContainer.Active, _rarityManiaContainer.Active) = (!pack.isBonusRarity, pack.isBonusRarity);
        _packImage.Sprite = PackOf(pack.spriteId);
        // The old image is the rarity before the bonus: with maxRarity 5 and bonusRarity 2,
        // "pack-3" becomes "pack-5". Both are set for any pack, but their container is active only
        // with a bonus.
        _rarityManiaPackOld.Sprite = PackOf($"{pack.maxRarity - pack.bonusRarity}");
        _rarityManiaPackNew.Sprite = PackOf($"{pack.maxRarity}");
        _process = Run(Show(pack.isBonusRarity));
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _process?.Stop();
    }

    private IEnumerator Show(bool isRaised)
    {
        // A raised pack stays up to 7 seconds and a regular one up to 4.5; the game's summary ends
        // either sooner.
        Node.Get<Animator>()!.Play(isRaised ? "raised" : "regular");
        // The game's result tells of the pack, too, and would cover half of this view.
        yield return Wait.Until(Bg.C.game.IsSummaryDisplayed, isRaised ? RaisedFor : ShownFor);
        Bg.C.pooling.Despawn(Node);
    }

    /// <summary>While a bingo runs, shows the sign of its balls on packs, but not on jokers.</summary>
    private void SetBingo(AlbumAwardPackModel pack)
    {
        _bingoContainer.Active =
            !pack.isJoker && Bg.C.GetFeatures().Any(feature => feature is { name: "bingo", isPlanActive: true });
        // The ribbon and the bingo sign exclude each other.
        _ribbon.Active = !_bingoContainer.Active;
    }

    private void SetType(AlbumAwardPackModel pack)
    {
        // The first match wins, so the order matters: a pack with both isAceBoost and
        // isBonusRarity gets the ace boost's text and logo, although SetModel still shows it in
        // the rarity mania container.
        var (kind, text) =
            pack.isJoker ? (State.JokerRush, "album joker")
            : pack.isAceBoost ? (State.AceBoost, "album ace boost")
            : pack.isCardBoom ? (State.CardBoom, "album card boom")
            : pack.isBonusRarity ? (State.RarityMania, "album rarity mania")
            : (State.None, "album pack ready");
        _typeText.AddTextFieldAndLocalise(text);
        _typeLogo.Node.Active = kind != State.None;
        // The sprite's name contains the enum's number, so renumbering State would change which
        // logo is loaded. None has no logo, and no sprite is requested for it.
        if (_typeLogo.Node.Active)
            _typeLogo.Sprite = BgAssetsCollection.shipped.Sprite($"album-special_{(int)kind}");
    }

    private static Sprite PackOf(string id) => BgAssetsCollection.shipped.Sprite($"pack-{id}");
}
