namespace Kestrune.Client.UI;

/// <summary>Shows one of several views at a time.</summary>
public interface ISubViewsController<TStateId>
{
    TStateId current { get; }

    bool SetCurrent(TStateId id);
}
