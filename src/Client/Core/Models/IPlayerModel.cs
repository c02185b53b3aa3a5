namespace Kestrune.Client.Core;

/// <summary>One of the two players at a board.</summary>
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
