namespace Kestrune.Client.Common;

/// <summary>Raises events when its node is created, starts, is shown and is hidden.</summary>
public sealed class EventTriggerer : Component
{
    public Signal onAwakeEvents { get; } = new();

    public Signal onStartEvents { get; } = new();

    public Signal onEnableEvents { get; } = new();

    public Signal onDisableEvents { get; } = new();

    protected override void OnCreate() => onAwakeEvents.Raise();

    protected override void OnStart() => onStartEvents.Raise();

    protected override void OnEnable() => onEnableEvents.Raise();

    protected override void OnDisable() => onDisableEvents.Raise();
}
