namespace Kestrune.LocalServer.Features;

/// <summary>What the desks of all features work with.</summary>
public sealed record FeatureHost(Store Store, Sessions Sessions, TimeProvider Time)
{
    public Boosters Boosters { get; } = new(Store, Sessions, Time);
}
