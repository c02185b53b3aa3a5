using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Features.Framework;

/// <summary>Finds the events of a game that an entry rewards.</summary>
public static class TableConfigDataExtension
{
    public static bool HasEvent(this TableConfigData config, int gameEventType) =>
        config.GetEvent(gameEventType, out _);

    public static bool GetEvent(
        this TableConfigData config,
        int gameEventType,
        [NotNullWhen(true)] out GameEvent? gameEvent
    ) => (gameEvent = config.gameEvents.Find(e => e.gameEvent == gameEventType)) != null;
}
