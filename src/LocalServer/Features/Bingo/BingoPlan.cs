namespace Kestrune.LocalServer.Features;

/// <summary>What bingo plans are made of.</summary>
/// <param name="Days">Length of a plan.</param>
/// <param name="Welcome">Balls that everybody begins a plan with.</param>
/// <param name="Won">Balls for a won game at tables for a quarter of the player's measure, half of it, and all of it.</param>
/// <param name="Lost">The same for a lost one.</param>
/// <param name="Packs">Balls in a pack of the album, by its rarity.</param>
/// <param name="Many">Balls of a multiple draw.</param>
/// <param name="Offered">Cards that are played at the same time.</param>
/// <param name="Cards">In the order in which they are laid out. The last one comes again and again.</param>
/// <param name="Required">Cards to be collected for the prize.</param>
/// <param name="Minis">Small cards that are played at the same time, each for one of these boosters.</param>
/// <param name="Crates">What can be in a crate.</param>
public sealed record BingoPlan(
    int Days,
    int Welcome,
    int[] Won,
    int[] Lost,
    int[] Packs,
    int Many,
    int Offered,
    BingoPlan.Card[] Cards,
    int Required,
    int[] Minis,
    BingoPlan.BoosterBar Bar,
    BingoPlan.Bombs Bomb,
    Good[][] Crates,
    Good[] Prize
)
{
    public static BingoPlan Load(Edition edition = Edition.Present) => edition.Read<BingoPlan>("bingo");

    public Card CardAt(int index) => Cards[Math.Min(index, Cards.Length - 1)];

    /// <param name="Bingos">Full lines that it takes. A star in one counts as another.</param>
    /// <param name="Magnets">Pairs of numbers that are marked together.</param>
    public sealed record Card(int Bingos, int Stars, int Ice, int Magnets, int Crates, Good[] Prize);

    /// <summary>Balls for numbers that were marked before fill it.</summary>
    /// <param name="Boosters">What it pays, one after the other. A marker is a crate on a card.</param>
    public sealed record BoosterBar(int Threshold, Good[] Boosters);

    /// <param name="Chance">In a thousand, for every ball that is drawn.</param>
    /// <param name="Seconds">In which a ball has to reach it.</param>
    public sealed record Bombs(int Chance, int Seconds);
}
