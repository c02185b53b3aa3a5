namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in one plan of the picker.</summary>
public sealed record PickerProgress : Bar
{
    public const int Jackpot = 35;
    public const int Snake = 36;
    public const int Nothing = 37;

    private const int BoxLooks = 3;

    /// <summary>The player's tier, counted from 0. The last one is played again and again.</summary>
    public int Tier { get; set; }

    /// <summary>What each box hides; null for an open one.</summary>
    public List<Good?> Boxes { get; set; } = [];

    /// <summary>The player's gems of each kind, without those that have already won a mini jackpot.</summary>
    public Dictionary<int, int> Gems { get; set; } = [];

    public bool IsTierWon { get; set; }

    /// <summary>Whether the player has won the plan's prize and not collected it yet.</summary>
    public bool IsPlanWon { get; set; }

    public bool IsPlanPaid { get; set; }

    /// <summary>What each box looks like: 0 for an open one, else the number of its picture.</summary>
    public IEnumerable<int> Looks => Boxes.Select((box, index) => box is null ? 0 : 1 + index % BoxLooks);

    /// <summary>
    /// The session number that clients are told. Each filling of the bar is a session; "-1" while the bar is empty.
    /// </summary>
    public string SessionIn(int bar) => Items % bar == 0 ? "-1" : $"{Items / bar + 1}";

    public void Lay(PickerTier tier, Random chance)
    {
        List<Good?> hidden =
        [
            Mark(Jackpot),
            .. tier.Gems.Select(Mark),
            .. Enumerable.Repeat(Mark(Snake), tier.Snakes),
            .. tier.Goods,
        ];
        hidden.AddRange(Enumerable.Repeat(Mark(Nothing), tier.Boxes - hidden.Count));
        Boxes = [.. hidden.OrderBy(_ => chance.Next())];
        IsTierWon = false;
    }

    private static Good Mark(int id) => new(Good.Marker, 1, id);
}
