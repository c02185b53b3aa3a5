namespace Kestrune.Client.Lobby;

/// <summary>A part of a feature that takes the place of a table's times and cube for a while.</summary>
public interface ICashInfoOccupier
{
    bool isCurrentlyOccupyingCashInfoSpace { get; }

    Signal onOccupationStateChange { get; }
}
