using System.Text.Json.Nodes;

namespace Kestrune.LocalServer.Features;

/// <summary>How many steps of the step offer a player has taken.</summary>
public sealed class StepOfferProgress
{
    public int Taken { get; set; }
}

/// <summary>The step offer: packages that open one after another. Some are gifts, and some cost money.</summary>
internal sealed class StepOfferDesk(FeatureHost host, StepOfferDesk.Content content)
    : OfferPlanDesk<StepOfferProgress>(host, "stepOffer", content.Days, shift: 1)
{
    private const string Cheat = "XO";

    public StepOfferDesk(FeatureHost host)
        : this(host, EmbeddedFile.Read<Content>("stepOffer/plan.json")) { }

    public override IEnumerable<Package> Packages =>
        content.Steps.Select(
            (step, index) =>
                new Package($"step-{index + 1}", step.Price, step.Goods)
                {
                    // The first gifts grow with the measure like other gifts; later ones grow like the packages for sale.
                    Grows = index >= FirstSold,
                    Open = index >= FirstSold ? null : sale => OpenGift(step, Accounts.Read(sale.Work, sale.Player)),
                    IsFor = sale => IsOpenTo(sale.Work, sale.Player) && ProgressOf(sale).Taken == index,
                    Plan = Enter,
                    OnGiven = (sale, _) => Change(sale, progress => progress.Taken = index + 1),
                }
        );

    protected override string Type => "FBB";

    protected override (int Decision, int Action) Ways => (92, 110);

    protected override string Picture => "stepOffer-icon";

    private int FirstSold => Array.FindIndex(content.Steps, step => step.Price > 0);

    protected override (char Status, IEnumerable<Package> Offers, JsonObject Steps) Describe(
        StepOfferProgress progress,
        Account player
    )
    {
        // The client shows the last steps that it knows. If it knew too many, the open one would be out of sight.
        var shown = Math.Min(progress.Taken + content.InSight, content.Steps.Length);
        var steps = Enumerable
            .Range(0, shown)
            .Select(step => new JsonObject
            {
                ["aIx"] = step,
                ["sts"] = $"{(step < progress.Taken ? Awarded : step == progress.Taken ? Open : Locked)}",
            });
        return (
            progress.Taken < content.Steps.Length ? InProgress : Completed,
            Packages.Select(step => step.Grows ? step : step.GivenTo(player)),
            new() { ["tis"] = new JsonObject { ["sSe"] = new JsonArray([.. steps]) } }
        );
    }

    private static IEnumerable<Good> OpenGift(Step step, Account player) =>
        Package.Contents(new Package("", 0, step.Goods).GivenTo(player).Goods);

    [Cheat(Cheat, 0)]
    private void Restart(long player) => Forget(player);

    [Cheat(Cheat, 1)]
    private void SetTaken(long player, int steps) =>
        Change(player, progress => progress.Taken = Math.Clamp(steps, 0, content.Steps.Length));

    /// <param name="Days">The length of a plan.</param>
    /// <param name="InSight">How many steps the client can show at once.</param>
    internal sealed record Content(int Days, int InSight, Step[] Steps);

    /// <param name="Price">The price in dollars; 0 for a gift.</param>
    internal sealed record Step(decimal Price, Dictionary<string, long> Goods);
}
