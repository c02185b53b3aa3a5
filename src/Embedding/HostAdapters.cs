namespace Kestrune.Embedding;

/// <summary>
/// The adapters through which a feature uses its host, one for each task. A single object may serve as all of them.
/// </summary>
/// <param name="ads">Null for features without adverts.</param>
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

    /// <summary>Adds a feature's controller to the client, unless the client has one of this kind already.</summary>
    /// <typeparam name="T">The kind of controller, of which there may be only one.</typeparam>
    /// <param name="create">Creates the controller.</param>
    /// <param name="refusal">The error that is logged when the client has such a controller already.</param>
    internal static void Initialize<T>(Func<T> create, string refusal)
        where T : FeatureControllerBase
    {
        if (Bg.C.GetFeatures().OfType<T>().Any())
            QuillmarLogger.Error(refusal);
        else
            Bg.C.Add(create());
    }
}
