using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Features.Framework;

/// <summary>Finds out which events in games are rewarded at certain tables.</summary>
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
