namespace Kestrune.Client.Lobby;

/// <summary>A part of a table's view that a feature can show in the place of the table's turn time and cube.</summary>
public interface ICashInfoOccupier
{
    bool isCurrentlyOccupyingCashInfoSpace { get; }

    Signal onOccupationStateChange { get; }
}
