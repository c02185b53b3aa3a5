using System.Text.Json.Nodes;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The base of plans with offers in steps. A banner in the lobby opens the offers, and a plan that the player hasn't seen can
/// open by itself after a game. Every step is a package of its own, so that it is given only once.
/// </summary>
/// <typeparam name="T">A player's progress in the plan.</typeparam>
internal abstract class OfferPlanDesk<T>(FeatureHost host, string name, int days, int shift)
    : FeatureDesk(host, name),
        IMessenger
    where T : class, new()
{
    protected const char Locked = 'L';
    protected const char InProgress = 'I';
    protected const char Completed = 'C';
    protected const char Open = 'O';
    protected const char Awarded = 'A';

    private const int Buy = 2;
    private const int Claim = 18;

    private static readonly TimeSpan Tolerance = TimeSpan.FromSeconds(1);

    /// <summary>The name by which clients know this type of plan.</summary>
    protected abstract string Type { get; }

    /// <summary>
    /// The numbers by which clients open the plan: the decision when it opens by itself, and the action of its banner.
    /// </summary>
    protected abstract (int Decision, int Action) Ways { get; }

    protected abstract string Picture { get; }

    /// <summary>
    /// The present plan. The one before it counts for another second, since a click in its last moment arrives later.
    /// </summary>
    protected Plan Plan => Plan.At(Now - Tolerance, days, shift);

    private string Banner => $"{Name}-banner";

    public void AddMessages(Transaction work, Account account, MessageReply reply)
    {
        if (!IsOpenTo(work, account.Id))
        {
            reply.Remove(Name, Banner);
            return;
        }
        var kept = Read(new(work, account.Id));
        var (status, offers, steps) = Describe(kept.Progress, account);
        var plan = new JsonObject
        {
            ["fTy"] = Type,
            ["pId"] = kept.Plan,
            ["iZe"] = Name,
            ["sDe"] = Plan.Start.ToUnixTimeSeconds(),
            // Clients show no clock without an end.
            ["eDe"] = Lasts(kept.Progress) ? 0 : Plan.End.ToUnixTimeSeconds(),
            ["pSs"] = $"{status}",
        };
        foreach (var (key, value) in steps)
            plan[key] = value?.DeepClone();
        reply.AddPlan(plan);
        var named = $"{Name} {kept.Plan}";
        var zone = new JsonObject
        {
            ["src"] = Name,
            ["mDa"] = named,
            ["acs"] = new JsonArray([.. offers.Select(package => Offer(package.For(account)))]),
        };
        reply.Impressions.AskFor(zone, named, account.Id);
        reply.Add(Name, zone);
        if (status == Completed)
        {
            reply.Remove(Banner);
            return;
        }
        reply.AddBanner(Banner, BannerZone(kept));
        if (
            reply.IsHeard(MessageReply.BackInLobby)
            && !Impressions.HasSeen(work, account.Id, named)
            && Tact.AllowsOffer(work, account, reply.Now)
        )
            reply.Decide(MessageReply.BackInLobby, Ways.Decision, new() { ["pId"] = kept.Plan });
    }

    /// <summary>Does nothing, since the plan has no commands of its own: clients buy or claim its packages.</summary>
    public override void Register(CommandTable commands) { }

    /// <summary>Does nothing, since <see cref="AddMessages"/> tells clients of the plan.</summary>
    protected override void SendPlan(Session session) { }

    /// <summary>
    /// The player's state in the plan, the packages that clients are told of, and the steps in the form for clients.
    /// </summary>
    protected abstract (char Status, IEnumerable<Package> Offers, JsonObject Steps) Describe(
        T progress,
        Account player
    );

    /// <summary>Whether the player keeps the present plan even when the next one has begun.</summary>
    protected virtual bool Lasts(T progress) => false;

    protected T ProgressOf(Sale sale) => Read(sale).Progress;

    /// <summary>Changes the player's progress in the plan from which they buy.</summary>
    /// <returns>The plan's number.</returns>
    protected int Change(Sale sale, Action<T> change)
    {
        var kept = Read(sale);
        change(kept.Progress);
        sale.Work.Write(Name, sale.Player, kept);
        return kept.Plan;
    }

    /// <summary>Leads the player into the present plan, unless they buy from an earlier one, and returns the plan's number.</summary>
    protected int Enter(Sale sale) => Change(sale, _ => { });

    /// <summary>Changes a player's progress for a cheat.</summary>
    protected void Change(long player, Action<T> change) => Store.Do(work => Change(new Sale(work, player), change));

    protected void Forget(long player) => Store.Do(work => work.Delete(Name, player));

    /// <summary>Reads the player's progress in the plan from which they buy.</summary>
    private Kept Read(Sale sale) =>
        sale.Work.Read<Kept>(Name, sale.Player) is not { } kept ? new(Plan.Id, new())
        : kept.Plan != Plan.Id && kept.Plan != sale.Plan && !Lasts(kept.Progress) ? kept.GoTo(Plan.Id)
        : kept;

    private static JsonObject Offer(Package package) =>
        new()
        {
            ["aId"] = package.Price == 0 ? Claim : Buy,
            ["aVe"] = package.ActionValue(),
            ["dCt"] = package.Content(),
        };

    private JsonObject BannerZone(Kept kept) =>
        new()
        {
            ["mTe"] = "B",
            ["lon"] = "L1",
            ["src"] = Picture,
            ["mDa"] = Banner,
            // Lobbies hide banners whose time is over, but the player must still find the steps that are paid for.
            ["vLt"] = Lasts(kept.Progress)
                ? null
                : new JsonObject { ["exs"] = Plan.End.ToUnixTimeSeconds(), ["iVe"] = 1 },
            ["acs"] = new JsonArray(
                new JsonObject
                {
                    ["aId"] = Ways.Action,
                    ["aVe"] = new JsonObject { ["pId"] = kept.Plan },
                    ["pls"] = new JsonObject { ["txt"] = $"banner {Name} txt" },
                }
            ),
        };

    private sealed record Kept(int Plan, T Progress, LeftPlans<T>? Left = null)
    {
        public Kept GoTo(int plan)
        {
            var left = Left ?? [];
            return new(plan, left.Exchange(Plan, Progress, plan) ?? new(), left);
        }
    }
}
