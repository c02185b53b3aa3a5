namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in a plan of the picker.</summary>
public sealed record PickerProgress : Bar
{
    public const int Jackpot = 35;
    public const int Snake = 36;
    public const int Nothing = 37;

    private const int BoxLooks = 3;

    public bool IsWelcomed { get; set; }

    /// <summary>Counted from 0; the last one is played again and again.</summary>
    public int Tier { get; set; }

    /// <summary>What each box hides; an open one hides nothing any more.</summary>
    public List<Good?> Boxes { get; set; } = [];

    /// <summary>Gems by their kind.</summary>
    public Dictionary<int, int> Gems { get; set; } = [];

    public bool IsTierWon { get; set; }

    /// <summary>The last tier is won, and the great prize waits.</summary>
    public bool IsPlanWon { get; set; }

    public bool IsPlanPaid { get; set; }

    /// <summary>0 for an open box, else the number of its look.</summary>
    public IEnumerable<int> Looks => Boxes.Select((box, index) => box is null ? 0 : 1 + index % BoxLooks);

    /// <summary>Each bar that games fill is a session of its own; an empty one is none yet.</summary>
    public string SessionIn(int bar) => Items % bar == 0 ? "-1" : $"{Items / bar + 1}";

    public void Lay(PickerTier tier)
    {
        List<Good?> hidden =
        [
            Mark(Jackpot),
            .. tier.Gems.Select(Mark),
            .. Enumerable.Repeat(Mark(Snake), tier.Snakes),
            .. tier.Goods,
        ];
        hidden.AddRange(Enumerable.Repeat(Mark(Nothing), tier.Boxes - hidden.Count));
        Boxes = [.. hidden.Shuffle()];
        IsTierWon = false;
    }

    private static Good Mark(int id) => new(Good.Marker, 1, id);
}
