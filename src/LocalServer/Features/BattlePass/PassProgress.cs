namespace Kestrune.LocalServer.Features;

/// <summary>How far a player is in one pass.</summary>
public sealed class PassProgress
{
    public int Plan { get; set; }

    /// <summary>The one in progress, counted from 0; as many as there are when all are done.</summary>
    public int Stage { get; set; }

    /// <summary>Towards that stage, or towards more in the vault.</summary>
    public int Keys { get; set; }

    public bool IsPremium { get; set; }

    /// <summary>Of the player when he began the plan.</summary>
    public long Measure { get; set; }

    /// <summary>It had begun before prizes were measured, and its free row stays as it was.</summary>
    public bool IsEarlier { get; set; }

    /// <summary>His measure when he bought the premium side, by which that is counted.</summary>
    public long BoughtMeasure { get; set; }

    /// <summary>How many times as many coins the premium side had as on the first level, before that was measured.</summary>
    public int Growth { get; init; } = 1;

    /// <summary>Stages whose free reward was claimed.</summary>
    public List<int> Free { get; set; } = [];

    /// <summary>Stages whose premium reward was claimed.</summary>
    public List<int> Premium { get; set; } = [];

    /// <summary>Coins, in hundredths of the measure.</summary>
    public long Vault { get; set; }

    /// <summary>How often the keys have put something into it.</summary>
    public int Fills { get; set; }

    /// <summary>What the lounge has shown last, from where its motion begins.</summary>
    public Sight Seen { get; set; } = new(0, 0, 0);

    /// <summary>Reached in an earlier plan and not claimed then.</summary>
    public Arrears Owed { get; set; } = new([], [], 0);

    public long Game { get; set; }

    /// <summary>Keys of that game.</summary>
    public int InGame { get; set; }

    /// <summary>
    /// Keys lead from stage to stage, and beyond the last one into the vault until it is full. One that will be paid takes more.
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

    /// <summary>"A" for claimed, "C" for ready to be claimed, "I" for the one in progress, "L" for everything else.</summary>
    public string StateOf(int stage, bool isPremium) =>
        isPremium && !IsPremium ? States.Locked
        : (isPremium ? Premium : Free).Contains(stage) ? States.Awarded
        : stage < Stage ? States.Complete
        : stage == Stage ? States.InProgress
        : States.Locked;

    /// <summary>What waits for the player: of the last plan, as long as it owes something, else of this one.</summary>
    public int CountWaiting() =>
        Owed.IsNothing ? CountClaimable() : Math.Max(1, Owed.Free.Length + Owed.Premium.Length);

    public int CountClaimable() => Stage - Free.Count + (IsPremium ? Stage - Premium.Count : 0);

    public bool IsVaultFull(PassPlan.Pass pass) => IsPremium && pass.Vault is { } vault && Vault >= vault.Full;

    /// <summary>Where the next plan begins: with nothing but what this one still owes.</summary>
    public PassProgress Next(PassPlan.Pass pass, int plan, long measure) =>
        new()
        {
            Plan = plan,
            Measure = measure,
            Owed = new(
                Good.Sum([.. Owed.Free, .. Unclaimed(isPremium: false).Select(stage => pass.FreeAt(stage, this))]),
                Good.Sum([
                    .. Owed.Premium,
                    .. Unclaimed(isPremium: true).Select(stage => pass.Stages[stage].Premium.For(BoughtMeasure)),
                ]),
                Owed.Vault + (IsPremium ? Good.CoinsOf(Vault, BoughtMeasure) : 0)
            ),
            Game = Game,
            InGame = InGame,
        };

    /// <summary>Takes over what began before prizes were measured; nothing of it becomes less.</summary>
    public PassProgress Measured(PassPlan.Pass pass, long measure)
    {
        // By this nothing of the premium side is less than it was.
        const long premiumMeasure = 1000;
        const long fullVault = 50000;
        if (Measure > 0)
            return this;
        (Measure, IsEarlier, BoughtMeasure) = (measure, true, premiumMeasure * Growth);
        if (IsPremium)
            (Owed, Vault) = (Owed with { Vault = Owed.Vault + Vault * Growth }, 0);
        else if (pass.Vault is { } vault)
            Vault = Vault * vault.Full / fullVault;
        return this;
    }

    private IEnumerable<int> Unclaimed(bool isPremium) =>
        Enumerable.Range(0, Stage).Where(stage => StateOf(stage, isPremium) == States.Complete);

    public sealed record Sight(int Stage, int Keys, int Fills);

    public sealed record Arrears(Good[] Free, Good[] Premium, long Vault)
    {
        public bool IsNothing => Free.Length == 0 && Premium.Length == 0 && Vault == 0;
    }
}
