namespace Kestrune.Client.Features.Framework;

/// <summary>A feature's button among the events of the lobby.</summary>
public interface IFeatureButton
{
    /// <summary>The level that opens it; the places are in this order.</summary>
    int minLevel { get; }

    /// <summary>There is something behind it now.</summary>
    bool isOpen { get; }

    /// <summary>It has opened or closed.</summary>
    Signal onOpenChanged { get; }

    EventPlace place { get; }

    /// <summary>Shows what there is to say while it is open, or closed.</summary>
    void Refresh();
}
