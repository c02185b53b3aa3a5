namespace Kestrune.LocalServer.Features;

/// <summary>The rules of the album, without messages and without a clock.</summary>
public sealed class AlbumRules(AlbumPlan plan, Random chance)
{
    private const int Ace = 6;
    private const int Hundred = 100;

    /// <summary>Every card with its set. A card's number is its place here.</summary>
    private readonly (int Set, AlbumPlan.Card Card)[] _cards =
    [
        .. plan.Sets.SelectMany((set, index) => set.Cards.Select(card => (index, card))),
    ];

    public int CardCount => _cards.Length;

    public int SetOf(int card) => _cards[card].Set;

    public int RarityOf(int card) => _cards[card].Card.Rarity;

    public static int Owned(AlbumProgress progress) => progress.Cards.Count(card => card.Value > 0);

    /// <summary>The numbers of a set's cards.</summary>
    public IEnumerable<int> CardsOf(int set) => Enumerable.Range(0, _cards.Length).Where(card => SetOf(card) == set);

    public bool IsSetFull(AlbumProgress progress, int set) =>
        CardsOf(set).All(card => progress.Cards.GetValueOrDefault(card) > 0);

    public bool IsFull(AlbumProgress progress) => Owned(progress) == _cards.Length;

    /// <summary>Opens a pack: its cards come into the album, and duplicates become stars.</summary>
    public List<DrawnCard> Open(AlbumProgress progress, AlbumPack pack)
    {
        var (cards, sure, odds) = plan.Packs[pack.Rarity - 1];
        var sureOnes = Enumerable.Repeat(pack.Rarity, sure).Concat(pack.HasAce ? [Ace] : []).ToList();
        // Cards whose rarity is sure follow those whose rarity is left to luck; additional cards come last.
        var rarities = Luck(cards - sureOnes.Count).Concat(sureOnes).Concat(Luck(pack.Cards)).ToList();
        return rarities.ConvertAll(rarity =>
        {
            var card = Draw(rarity);
            return new DrawnCard(card, SetOf(card), Take(progress, card));
        });

        IEnumerable<int> Luck(int count) => Enumerable.Range(0, count).Select(_ => RarityBy(odds));
    }

    /// <summary>Turns a joker into a missing card. False when the card is too rare or isn't missing.</summary>
    public bool Trade(AlbumProgress progress, int card, int jokerRarity)
    {
        if (
            card < 0
            || card >= _cards.Length
            || RarityOf(card) > jokerRarity
            || progress.Cards.GetValueOrDefault(card) > 0
        )
            return false;
        progress.Cards[card] = 1;
        return true;
    }

    /// <summary>Whether the album still lacks a card for which a joker of this rarity can stand.</summary>
    public bool HasUse(AlbumProgress progress, int jokerRarity) =>
        Enumerable
            .Range(0, _cards.Length)
            .Any(card => RarityOf(card) <= jokerRarity && progress.Cards.GetValueOrDefault(card) == 0);

    public int GiftLevel(AlbumProgress progress) =>
        Math.Min(1 + progress.GiftsOpened / plan.Gift.LevelUp, plan.Gift.Prizes.Length);

    /// <summary>
    /// How many of the gifts between the present level and the next one were opened: all of them at the highest level.
    /// </summary>
    public int GiftsInLevel(AlbumProgress progress) =>
        GiftLevel(progress) == plan.Gift.Prizes.Length ? plan.Gift.LevelUp : progress.GiftsOpened % plan.Gift.LevelUp;

    /// <summary>
    /// Opens the gift box. The player gets the first of the returned prizes; the others were in the boxes beside it.
    /// </summary>
    public List<Good[]> OpenGift(AlbumProgress progress)
    {
        var prizes = plan.Gift.Prizes[GiftLevel(progress) - 1].ToArray();
        chance.Shuffle(prizes);
        progress.Stars -= plan.Gift.Threshold;
        progress.GiftsOpened++;
        return [.. prizes];
    }

    /// <summary>Draws the pack or the joker that a game brings the player; null when there is none.</summary>
    public AlbumPack? Win(AlbumProgress progress, AlbumPlan.TablePacks table, bool hasWon, DayOfWeek day)
    {
        var odds =
            IsSure(progress, day) ? Hundred
            : !HasPacks(progress) ? 0
            : hasWon ? table.Chance
            : table.Chance / 3;
        if (chance.Next(Hundred) >= odds)
            return null;
        progress.PacksToday++;
        var rarity = table.Rarities[chance.Next(table.Rarities.Length)];
        if (SpecialOn(day) is not { } special || chance.Next(Hundred) >= special.Share)
            return new(rarity);
        if (special.Joker > 0)
            return new(special.Joker, IsJoker: true);
        var raised = Math.Min(special.Raised, Ace - rarity);
        return new(rarity + raised, special.Cards, raised, special.Ace);
    }

    /// <summary>Whether the player's next game brings a pack for certain.</summary>
    public bool IsSure(AlbumProgress progress, DayOfWeek day) => SpecialOn(day)?.Sure == true && HasPacks(progress);

    /// <summary>Whether games can bring the player more packs today.</summary>
    public bool HasPacks(AlbumProgress progress) => progress.PacksToday < plan.PacksADay;

    public AlbumPlan.Special? SpecialOn(DayOfWeek day) => plan.Specials.FirstOrDefault(special => special.Day == day);

    /// <summary>Lets each card from an opened pack bring the sticker of its set, with some luck.</summary>
    public void DrawStickers(AlbumProgress progress, List<DrawnCard> cards)
    {
        foreach (var card in cards)
            if (chance.Next(Hundred) < plan.Stickers.Chance)
                progress.Stickers.Add(card.Set);
    }

    /// <summary>Adds a card to the album; a duplicate becomes stars.</summary>
    /// <returns>Whether the player didn't have the card yet.</returns>
    private bool Take(AlbumProgress progress, int card)
    {
        var owned = progress.Cards.GetValueOrDefault(card);
        progress.Cards[card] = owned + 1;
        if (owned > 0)
            progress.Stars += plan.Stars[RarityOf(card) - 1];
        return owned == 0;
    }

    private int Draw(int rarity)
    {
        var alike = Enumerable.Range(0, _cards.Length).Where(card => RarityOf(card) == rarity).ToArray();
        return alike[chance.Next(alike.Length)];
    }

    private int RarityBy(int[] odds) => 1 + chance.Draw(odds);
}

/// <summary>A card that was in an opened pack.</summary>
public readonly record struct DrawnCard(int Card, int Set, bool IsNew);
