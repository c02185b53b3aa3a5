namespace Kestrune.Client.Features.Framework;

/// <summary>A reason why a lounge accepts no input. Disposing the hold ends it.</summary>
public sealed class LoungeHold(string reason, Action<LoungeHold> release) : IDisposable
{
    private readonly double _since = Scene.Current.Clock.RealTime;

    /// <summary>Whether the lounge is held for a request, and not for a show.</summary>
    public bool IsRequest { get; init; }

    public void Dispose() => release(this);

    public override string ToString() => $"{reason} {Scene.Current.Clock.RealTime - _since:0} s";
}
