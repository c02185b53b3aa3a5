using System.Text.Json.Nodes;

namespace Kestrune.LocalServer.Features;

/// <summary>The row of the gift calendar that a player has bought, and the gifts already taken.</summary>
public sealed class GiftPlanProgress
{
    public int? Row { get; set; }

    /// <summary>The measure by which the coins of the row's gifts are counted.</summary>
    public long Measure { get; set; }

    public DateTimeOffset Bought { get; set; }

    /// <summary>The days whose gifts were taken, counted from 0.</summary>
    public List<int> Taken { get; set; } = [];
}

/// <summary>
/// The gift calendar: the player buys one of its rows, and can then take a gift every day. Gifts wait however long the player
/// stays away.
/// </summary>
internal sealed class GiftPlanDesk(FeatureHost host, GiftPlanDesk.Content content)
    : OfferPlanDesk<GiftPlanProgress>(host, "giftPlan", content.Days, shift: 3)
{
    private const string Cheat = "XP";

    private readonly TimeSpan _day = host.Day;

    public GiftPlanDesk(FeatureHost host)
        : this(host, EmbeddedFile.Read<Content>("giftPlan/plan.json")) { }

    public override IEnumerable<Package> Packages =>
        Rows.Concat(content.Rows.SelectMany((_, row) => DaysOf(row, Levels.Stake(1))));

    protected override string Type => "GCAL";

    protected override (int Decision, int Action) Ways => (86, 103);

    protected override string Picture => "giftPlan-icon";

    private IEnumerable<Package> Rows =>
        content.Rows.Select(
            (row, index) =>
                new Package($"gifts-{index + 1}", row.Price, [])
                {
                    IsFor = sale => IsOpenTo(sale.Work, sale.Player) && ProgressOf(sale).Row is null,
                    Plan = Enter,
                    OnGiven = (sale, bought) =>
                        Change(
                            sale,
                            progress => (progress.Row, progress.Measure, progress.Bought) = (index, bought.Measure, Now)
                        ),
                }
        );

    protected override (char Status, IEnumerable<Package> Offers, JsonObject Steps) Describe(
        GiftPlanProgress progress,
        Account player
    )
    {
        if (progress.Row is not { } row)
        {
            return (
                Locked,
                Rows,
                new() { ["tis"] = new JsonArray([.. content.Rows.Select(row => Describe(row, player.Measure))]) }
            );
        }
        var days = content.Rows[row].Gifts.Select((_, day) => Describe(progress, day));
        return (
            progress.Taken.Count < content.Rows[row].Gifts.Length ? InProgress : Completed,
            DaysOf(row, progress.Measure),
            new() { ["sSe"] = new JsonArray([.. days]) }
        );
    }

    protected override bool Lasts(GiftPlanProgress progress) =>
        progress.Row is { } row && progress.Taken.Count < content.Rows[row].Gifts.Length;

    [Cheat(Cheat, 0)]
    private void Restart(long player) => Forget(player);

    /// <summary>Moves the calendar on to the next day.</summary>
    [Cheat(Cheat, 1)]
    private void PassDay(long player) => Change(player, progress => progress.Bought -= _day);

    private IEnumerable<Package> DaysOf(int row, long measure) =>
        content
            .Rows[row]
            .Gifts.Select(
                (gift, day) =>
                    new Package($"gifts-{row + 1}-{day + 1}", 0, Package.Grow(gift, measure))
                    {
                        IsFor = sale => CanTake(ProgressOf(sale), row, day),
                        Open = sale =>
                        {
                            // The last gift ends the calendar, and with it the measure is forgotten.
                            var held = ProgressOf(sale).Measure;
                            Change(sale, progress => progress.Taken.Add(day));
                            return Package.Contents(Package.Grow(gift, held));
                        },
                    }
            );

    /// <summary>
    /// Whether the player can take a day's gift now. If the row was bought while the clock was ahead, all days are open, so that
    /// nobody waits for what is paid for.
    /// </summary>
    private bool CanTake(GiftPlanProgress progress, int row, int day) =>
        progress.Row == row
        && !progress.Taken.Contains(day)
        && (progress.Bought + _day * day <= Now || progress.Bought > Now);

    private static JsonObject Describe(Row row, long measure) =>
        new()
        {
            ["mur"] = row.Multiplier,
            ["sPw"] = new JsonArray([
                .. row.Gifts.Select(gift => new JsonObject { ["gLt"] = Package.Write(Package.Grow(gift, measure)) }),
            ]),
        };

    private JsonObject Describe(GiftPlanProgress progress, int day) =>
        new()
        {
            ["sts"] =
                $"{(progress.Taken.Contains(day) ? Awarded : CanTake(progress, progress.Row!.Value, day) ? Open : Locked)}",
            ["aFm"] = (progress.Bought + _day * day).ToUnixTimeSeconds(),
        };

    /// <param name="Days">The days for which the rows are for sale.</param>
    internal sealed record Content(int Days, Row[] Rows);

    /// <param name="Price">The price in dollars.</param>
    /// <param name="Multiplier">How many times as much the row gives as the first one.</param>
    /// <param name="Gifts">The gift of each day.</param>
    internal sealed record Row(decimal Price, decimal Multiplier, Dictionary<string, long>[] Gifts);
}
