namespace Kestrune.Client.Core;

/// <summary>A player at a board: the one who uses the program, or the opponent.</summary>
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
