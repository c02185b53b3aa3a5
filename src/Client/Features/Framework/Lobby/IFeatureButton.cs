namespace Kestrune.Client.Features.Framework;

/// <summary>A feature's button among the events of the lobby.</summary>
public interface IFeatureButton
{
    /// <summary>The level that opens the feature, by which the buttons are sorted.</summary>
    int minLevel { get; }

    /// <summary>Whether the feature can be opened now.</summary>
    bool isOpen { get; }

    /// <summary>Raised when the feature may have opened or closed.</summary>
    Signal onOpenChanged { get; }

    EventPlace place { get; }

    /// <summary>Shows the present state of the feature.</summary>
    void Refresh();
}
