using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>Keeps what the message service has sent: events by their trigger, messages, and banners by their place.</summary>
public abstract class IMSController : Component, IIMSController
{
    public const int ACTION_DIRECT_BUY = MESBase.ACTION_DIRECT_BUY;
    public const int ACTION_BUY_ITEM = 39;

    /// <summary>The places that take several banners; others show only their latest one.</summary>
    private static readonly HashSet<string> multiBannerLocations = [BgIMSConsts.BANNER_CAROUSLE];

    private readonly Dictionary<string, IMSEvent> _events = [];
    private readonly OrderedDictionary<string, IMSInteractionZone> _interactionZones = [];
    private readonly Dictionary<string, List<IMSInteractionZone>> _bannersByLocations = [];

    public static IMSController? Instance => Scene.CurrentOrNull?.Single<IMSController>();

    /// <summary>
    /// Raised when events have arrived, when an event was removed, and when banners that lead nowhere were removed.
    /// </summary>
    public event Action? IMSEventDataChanged;

    public Dictionary<string, string> PackageIds { get; } = [];

    /// <summary>All messages, in the order in which they first came.</summary>
    public IReadOnlyCollection<IMSInteractionZone> InteractionZones => _interactionZones.Values;

    public bool HasEvents => _events.Count > 0;

    public bool HasEvent(string eventId) => _events.ContainsKey(eventId);

    public IMSEvent? GetEventById(int eventId) => _events.GetValueOrDefault($"{eventId}");

    public IMSInteractionZone? GetIZone(string id) => _interactionZones.GetValueOrDefault(id);

    /// <summary>The messages with these ids; unknown ones are left out.</summary>
    public List<IMSInteractionZone> GetIZones(IEnumerable<string> ids) =>
        [.. ids.Select(GetIZone).OfType<IMSInteractionZone>()];

    public IReadOnlyList<IMSInteractionZone> GetBanners(string location) =>
        _bannersByLocations.GetValueOrDefault(location) ?? [];

    public void AddIZone(string id, IMSInteractionZone? zone)
    {
        if (zone == null)
            RemoveIzoneFromMap(id);
        else
            _interactionZones[id] = zone;
    }

    public void RemoveIzoneFromMap(string id)
    {
        if (_interactionZones.Remove(id, out var zone))
            RemoveBanner(zone);
    }

    public void AddBannerByLocation(IMSInteractionZone zone)
    {
        if (zone.Location == "")
            return;
        var banners = _bannersByLocations.GetValueOrDefault(zone.Location);
        if (banners == null || !multiBannerLocations.Contains(zone.Location))
            _bannersByLocations[zone.Location] = banners = [];
        banners.RemoveAll(banner => banner.Id == zone.Id);
        banners.Add(zone);
    }

    /// <returns>Whether the banner was there.</returns>
    public bool RemoveBanner(IMSInteractionZone banner) =>
        _bannersByLocations.GetValueOrDefault(banner.Location)?.RemoveAll(known => known.Id == banner.Id) > 0;

    /// <summary>Reads the events of a reply. One that can't be read ends the reading; those before it stay.</summary>
    public void ParseEvents(JsonObject eventsJson)
    {
        if (eventsJson.Count == 0)
            return;
        try
        {
            foreach (var (id, json) in eventsJson)
                _events[id] = IMSModelParser.ParseEvent(id, json!.AsObject(), this);
        }
        catch (Exception error)
        {
            Bg.ReportError($"Error parsing events {error.Message}");
        }
        RaiseDataChanged();
    }

    public void ClearEvent(string eventId)
    {
        Bg.Report($"{GetType().Name} ClearEvent called with id:{eventId}");
        _events.Remove(eventId);
        RaiseDataChanged();
    }

    /// <summary>Forgets all events, messages and banners, as they were sent for one player.</summary>
    public void ClearEvents()
    {
        _events.Clear();
        _interactionZones.Clear();
        _bannersByLocations.Clear();
    }

    public static bool IsIZoneExpired(IMSInteractionZone zone) =>
        zone.ViewLimit is { Expires: > 0 } limit && limit.Expires <= Now.Seconds;

    public abstract bool IsBuyAction(int actionId);

    /// <summary>Carries out the action of the message's button with this index.</summary>
    public abstract void ExecuteAction(IMSInteractionZone iZone, int actionParamIndex);

    protected void RaiseDataChanged() => IMSEventDataChanged.SafeInvoke();

    protected override void OnCreate() => Scene.SetSingle<IMSController>(this);
}
