namespace Kestrune.Embedding;

/// <summary>Everything that a host does for a feature. One object may do all of it.</summary>
/// <param name="ads">None for features without adverts.</param>
public sealed record HostAdapters(
    IGeneralGameAdapter general,
    ICommsGameAdapter comms,
    IGoodsGameAdapter goods,
    ISoundsGameAdapter sounds,
    IIMSGameAdapter ims,
    IPopupGameAdapter popups,
    IContentContainerGameAdapter containers,
    IAdsGameAdapter? ads
)
{
    public HostAdapters(GameAdapter host)
        : this(host, host, host, host, host, host, host, host) { }

    /// <summary>Gives a client its only feature of a kind, whose controller others then find like any other one.</summary>
    /// <typeparam name="T">The kind.</typeparam>
    /// <param name="create">Makes the controller.</param>
    /// <param name="refusal">What is reported when there is one already.</param>
    internal static void Initialize<T>(Func<T> create, string refusal)
        where T : FeatureControllerBase
    {
        if (Bg.C.GetFeatures().OfType<T>().Any())
            QuillmarLogger.Error(refusal);
        else
            Bg.C.Add(create());
    }
}
