namespace Kestrune.LocalServer.Features;

/// <summary>The cards, balls and prizes of the bingo.</summary>
/// <param name="Days">How many days a plan lasts.</param>
/// <param name="Welcome">The balls that everybody gets at the beginning of a plan.</param>
/// <param name="Won">The balls for a won game at each of the <see cref="Feed.Steps"/>.</param>
/// <param name="Lost">The balls for a lost game at each of the <see cref="Feed.Steps"/>.</param>
/// <param name="Packs">The balls in a pack of the album, by its rarity.</param>
/// <param name="Many">How many balls a multiple draw takes.</param>
/// <param name="Offered">How many cards are played at the same time.</param>
/// <param name="Cards">The cards in the order in which they are laid out. The last one comes again and again.</param>
/// <param name="Required">How many cards must be collected for the plan's prize.</param>
/// <param name="Minis">The ids of the boosters that small cards pay. There is one small card for each.</param>
/// <param name="Crates">What crates can contain.</param>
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
    public static BingoPlan Load() => EmbeddedFile.Read<BingoPlan>("bingo/plan.json");

    public Card CardAt(int index) => Cards[Math.Min(index, Cards.Length - 1)];

    /// <summary>What lies on a bingo card, and its prize.</summary>
    /// <param name="Bingos">How many full lines complete the card. A star in a full line counts as one more.</param>
    /// <param name="Magnets">How many pairs of numbers are marked together.</param>
    public sealed record Card(int Bingos, int Stars, int Ice, int Magnets, int Crates, Good[] Prize);

    /// <summary>The bar that is filled by balls whose numbers were marked before.</summary>
    /// <param name="Boosters">The boosters that the full bar pays, one after the other. A marker stands for a crate or a random tile.</param>
    public sealed record BoosterBar(int Threshold, Good[] Boosters);

    /// <summary>How often bombs are laid, and how long they last.</summary>
    /// <param name="Chance">The chance of a bomb for every ball that is drawn, in a thousand.</param>
    /// <param name="Seconds">The seconds in which a ball has to reach the bomb.</param>
    public sealed record Bombs(int Chance, int Seconds);
}
