namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in one pass.</summary>
public sealed class PassProgress
{
    public int Plan { get; set; }

    /// <summary>The stage in progress, counted from 0; the number of stages when all are done.</summary>
    public int Stage { get; set; }

    /// <summary>The player's keys towards the stage in progress, or towards more coins in the vault.</summary>
    public int Keys { get; set; }

    public bool IsPremium { get; set; }

    /// <summary>
    /// The measure by which the plan's free rewards are counted: usually the player's own when the plan began, but at least the
    /// usual stake within a quarter of their present one.
    /// </summary>
    public long Measure { get; set; }

    /// <summary>
    /// The measure by which the premium side's rewards are counted: usually the player's when it was bought, but at least
    /// <see cref="Measure"/>.
    /// </summary>
    public long BoughtMeasure { get; set; }

    /// <summary>The stages whose free reward was claimed.</summary>
    public List<int> Free { get; set; } = [];

    /// <summary>The stages whose premium reward was claimed.</summary>
    public List<int> Premium { get; set; } = [];

    /// <summary>The coins in the vault, in hundredths of the measure.</summary>
    public long Vault { get; set; }

    /// <summary>How often keys have put coins into the vault.</summary>
    public int Fills { get; set; }

    /// <summary>What the lounge of the pass has shown the player last. Its next animation begins from there.</summary>
    public Sight Seen { get; set; } = new(0, 0, 0);

    /// <summary>Rewards that the player reached in earlier plans and hasn't claimed.</summary>
    public Arrears Owed { get; set; } = new([], [], 0);

    /// <summary>The progress in other plans of the pass. Only the present plan's progress has any.</summary>
    public LeftPlans<PassProgress> LeftPlans { get; set; } = [];

    /// <summary>The progress in the only other plan, in a document without <see cref="LeftPlans"/>.</summary>
    public PassProgress? Left
    {
        init
        {
            if (value != null)
                LeftPlans[value.Plan] = value;
        }
    }

    public long Game { get; set; }

    /// <summary>The keys that the present <see cref="Game"/> has brought.</summary>
    public int InGame { get; set; }

    /// <summary>
    /// Adds keys, which lead from stage to stage, and after the last one fill the vault. A full vault takes more only if the
    /// player has the premium side.
    /// </summary>
    public void Add(PassPlan.Pass pass, int keys)
    {
        Keys += keys;
        while (Keys >= pass.KeysAt(Stage))
            if (Stage < pass.Stages.Length)
            {
                Keys -= pass.KeysAt(Stage);
                Stage++;
            }
            else if (pass.Vault is { } vault && (IsPremium || Vault < vault.Full))
            {
                Keys -= vault.Keys;
                Vault += vault.Coins;
                Fills++;
            }
            else
            {
                Keys = pass.KeysAt(Stage);
                return;
            }
    }

    public void Count(long game, int keys)
    {
        if (Game != game)
            (Game, InGame) = (game, 0);
        InGame += keys;
    }

    /// <summary>A reward's state for clients: "A" is claimed, "C" can be claimed, "I" is in progress, "L" is locked.</summary>
    public string StateOf(int stage, bool isPremium) =>
        isPremium && !IsPremium ? States.Locked
        : (isPremium ? Premium : Free).Contains(stage) ? States.Awarded
        : stage < Stage ? States.Complete
        : stage == Stage ? States.InProgress
        : States.Locked;

    /// <summary>
    /// How many rewards clients show as waiting: those of earlier plans until they are paid, then those of the present one.
    /// </summary>
    public int CountWaiting() =>
        Owed.IsNothing ? CountClaimable() : Math.Max(1, Owed.Free.Length + Owed.Premium.Length);

    public int CountClaimable() => Stage - Free.Count + (IsPremium ? Stage - Premium.Count : 0);

    public bool IsVaultFull(PassPlan.Pass pass) => IsPremium && pass.Vault is { } vault && Vault >= vault.Full;

    /// <summary>
    /// Leaves the plan, and returns the progress in another one, which begins unless the player has lately been there. It keeps the
    /// rewards that the player hasn't claimed, and how many keys the present game has brought.
    /// </summary>
    public PassProgress GoTo(PassPlan.Pass pass, int plan, long measure)
    {
        var other = LeftPlans.Exchange(Plan, this, plan) ?? new() { Plan = plan, Measure = measure };
        (other.Owed, other.Game, other.InGame) = (Settle(pass), Game, InGame);
        (other.LeftPlans, LeftPlans) = (LeftPlans, []);
        return other;
    }

    /// <summary>Claims everything that the player could claim, and returns it with what earlier plans owe.</summary>
    private Arrears Settle(PassPlan.Pass pass)
    {
        var (free, premium) = (Unclaimed(isPremium: false), Unclaimed(isPremium: true));
        var all = new Arrears(
            Good.Sum([.. Owed.Free, .. free.Select(stage => pass.Stages[stage].Free.For(Measure))]),
            Good.Sum([.. Owed.Premium, .. premium.Select(stage => pass.Stages[stage].Premium.For(BoughtMeasure))]),
            Owed.Vault + (IsPremium ? Good.CoinsOf(Vault, BoughtMeasure) : 0)
        );
        Free.AddRange(free);
        Premium.AddRange(premium);
        if (IsPremium)
            Vault = 0;
        Owed = new([], [], 0);
        return all;
    }

    private List<int> Unclaimed(bool isPremium) =>
        [.. Enumerable.Range(0, Stage).Where(stage => StateOf(stage, isPremium) == States.Complete)];

    /// <summary>A state of the pass as its lounge has shown it.</summary>
    /// <param name="Fills">How often coins had been put into the vault.</param>
    public sealed record Sight(int Stage, int Keys, int Fills);

    /// <summary>Unclaimed rewards of earlier plans.</summary>
    /// <param name="Vault">The coins from the vault.</param>
    public sealed record Arrears(Good[] Free, Good[] Premium, long Vault)
    {
        public bool IsNothing => Free.Length == 0 && Premium.Length == 0 && Vault == 0;
    }
}
