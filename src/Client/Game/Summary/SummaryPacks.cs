namespace Kestrune.Client.Game;

/// <summary>Shows the packs of cards that a game brought, and the logo of the event that made them better.</summary>
public sealed class SummaryPacks : Component
{
    /// <summary>What is added to the number of a pack's picture when the pack has a joker.</summary>
    private const int Jokers = 10;

    [FromView]
    private readonly Node _packsTitle = null!;

    [FromView]
    private readonly Node _packsPlus = null!;

    [FromView]
    private readonly Node _packsContainer = null!;

    [FromView]
    private readonly Template _collectibelsPackObject = null!;

    [FromView]
    private readonly Node _rarityManiaLogo = null!;

    [FromView]
    private readonly Node _jokerRushLogo = null!;

    [FromView]
    private readonly Node _aceBoostLogo = null!;

    public void Show(IReadOnlyCollection<AlbumAwardPackModel>? packs)
    {
        packs ??= [];
        Node.Active = _packsPlus.Active = _packsContainer.Active = packs.Count > 0;
        foreach (var pack in packs)
            _collectibelsPackObject
                .Create(_packsContainer)
                .Find<MultiImage>()!
                .SetSprite($"{pack.maxRarity + (pack.isJoker ? Jokers : 0)}");
        var logo =
            packs.Any(pack => pack.isJoker) ? _jokerRushLogo
            : packs.Any(pack => pack.bonusRarity > 0) ? _rarityManiaLogo
            : packs.Any(pack => pack.isAceBoost) ? _aceBoostLogo
            : null;
        foreach (var other in new[] { _rarityManiaLogo, _jokerRushLogo, _aceBoostLogo })
            other.Active = other == logo;
        // The event's logo takes the title's place.
        _packsTitle.Active = logo == null;
        logo?.MoveToFront();
    }
}
