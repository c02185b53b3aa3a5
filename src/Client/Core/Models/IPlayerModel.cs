namespace Kestrune.Client.Core;

/// <summary>One who sits at a board: the player or the opponent.</summary>
public interface IPlayerModel
{
    string? nickname { get; set; }

    string? country { get; set; }

    int level { get; set; }

    long balance { get; set; }

    Action<long>? onBalanceUpdate { get; set; }

    int cupId { get; set; }

    int bestRing { get; set; }
}
