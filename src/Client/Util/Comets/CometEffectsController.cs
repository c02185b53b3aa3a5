using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Util;

/// <summary>Lets streams of small pictures ("comets") fly over the screen, such as coins to the balance.</summary>
public class CometEffectsController
{
    private const float AsInTemplate = -1;

    private readonly IEffectsController _iEffectsController;
    private readonly Dictionary<string, CometTrail> cometTrailsTemplatesMap = [];
    private readonly Dictionary<string, Stack<Node>> objectPools = [];
    private readonly Dictionary<Node, string> spawnedObjects = [];
    private readonly List<Routine> routines = [];

    public CometEffectsController(IEffectsController iEffectsController)
    {
        _iEffectsController = iEffectsController;
        if (iEffectsController == null)
            QuillmarLogger.Error("CometEffectsController --> _iEffectsController is null");
    }

    public void CreateTrail(string configName) => CreateTrail(configName, default, default);

    /// <summary>Starts a stream of comets. Its settings are those of the template, except for the ones given here.</summary>
    /// <param name="configName">The name by which the template is found, such as "xpStar".</param>
    /// <param name="startPosition">The upper left corner of the area in which comets appear; (0, 0) for that of the template.</param>
    /// <param name="endPosition">The first point of the way after the start; (0, 0) for that of the template.</param>
    /// <param name="startScale">The scale of a comet at the start; -1 for that of the template.</param>
    /// <param name="midScale">The scale of a comet in the middle of the way; -1 for that of the template.</param>
    /// <param name="endScale">The scale of a comet at the end; -1 for that of the template.</param>
    /// <param name="cometAmount">The number of comets; 0 for that of the template.</param>
    /// <param name="onTrailComplete">Called when the last comet has arrived.</param>
    /// <param name="onUnitReached">Called each time that a comet has arrived.</param>
    /// <param name="sprite">The picture of all comets; null for that of the template.</param>
    public void CreateTrail(
        string configName,
        SKPoint startPosition,
        SKPoint endPosition,
        float startScale = AsInTemplate,
        float midScale = AsInTemplate,
        float endScale = AsInTemplate,
        int cometAmount = 0,
        Action? onTrailComplete = null,
        Action? onUnitReached = null,
        Sprite? sprite = null
    )
    {
        if (GetTemplate(configName) is not { } template)
        {
            QuillmarLogger.Error($"CometEffectsController --> there is no trail configuration {configName}");
            return;
        }
        var trail = template.GetTrailData();
        if (startPosition != default)
            trail.startRect = SKRect.Create(startPosition, trail.startRect.Size);
        if (endPosition != default)
            trail.waypoints = [endPosition, .. trail.waypoints.Skip(1)];
        if (startScale != AsInTemplate)
            trail.coinStartScale = startScale;
        if (midScale != AsInTemplate)
            trail.coinMidScale = midScale;
        if (endScale != AsInTemplate)
            trail.coinEndScale = endScale;
        if (cometAmount > 0)
            trail.coinAmount = cometAmount;
        trail.onTrailComplete = onTrailComplete ?? trail.onTrailComplete;
        trail.onUnitReached = onUnitReached ?? trail.onUnitReached;
        routines.RemoveAll(r => r.IsDone);
        routines.Add(_iEffectsController.StartRoutine(Fly(template, trail, sprite)));
    }

    /// <summary>
    /// Returns the template with the given name, or null when there is none. A template is created when it is first needed.
    /// </summary>
    public CometTrail? GetTemplate(string name)
    {
        if (cometTrailsTemplatesMap.TryGetValue(name, out var known) && !known.IsDestroyed)
            return known;
        if (_iEffectsController.GetTemplate(name) is not { } template)
            return null;
        template.Node.Active = false;
        return cometTrailsTemplatesMap[name] = template;
    }

    /// <summary>Shows a comet of a trail, either an unused or a new one.</summary>
    public Node Spawn(CometTrail cometTrail)
    {
        if (!objectPools.TryGetValue(cometTrail.templateName, out var pool))
            objectPools[cometTrail.templateName] = pool = new Stack<Node>();
        Node? coin;
        while (pool.TryPop(out coin) && coin.IsDestroyed) { }
        coin ??= cometTrail.Node.CreateAnother(_iEffectsController._container);
        coin.MoveTo(_iEffectsController._container, keepWorldPlace: true);
        coin.Active = true;
        spawnedObjects[coin] = cometTrail.templateName;
        return coin;
    }

    /// <summary>Hides a comet until it is used again.</summary>
    public void DespawnCoin(Node? coin)
    {
        if (coin == null || !spawnedObjects.Remove(coin, out var name))
            return;
        // An animation that still moves the comet would disturb its next flight.
        coin.Tween().Kill();
        coin.Active = false;
        objectPools[name].Push(coin);
    }

    /// <summary>Ends all trails, and hides all comets.</summary>
    public void DesroyAllEffects()
    {
        foreach (var routine in routines)
            _iEffectsController.StopRoutine(routine);
        routines.Clear();
        foreach (var coin in spawnedObjects.Keys.ToArray())
            DespawnCoin(coin);
    }

    private IEnumerator Fly(CometTrail template, CometTrail.TrailData trail, Sprite? sprite)
    {
        for (var i = 0; i < trail.coinAmount; i++)
        {
            var coin = Spawn(template);
            if (sprite != null && coin.Find<Picture>() is { } picture)
                picture.Sprite = sprite;
            Send(coin, trail, isLast: i == trail.coinAmount - 1);
            yield return Wait.Seconds(trail.unitDelay);
        }
    }

    private void Send(Node coin, CometTrail.TrailData trail, bool isLast)
    {
        var area = trail.startRect;
        coin.WorldPosition = new SKPoint(
            area.Left + Random.Shared.NextSingle() * area.Width,
            area.Top + Random.Shared.NextSingle() * area.Height
        );
        coin.Scale = new SKPoint(trail.coinStartScale, trail.coinStartScale);
        coin.Tween()
            .Sequence()
            .Append(coin.Tween().Scale(trail.coinMidScale, trail.duration / 2, Ease.Linear))
            .Append(coin.Tween().Scale(trail.coinEndScale, trail.duration / 2, Ease.Linear))
            .Eased(trail.coinScaleEase);
        IReadOnlyList<SKPoint> way = [coin.WorldPosition, .. trail.waypoints];
        var path = trail.pathType == PathType.Linear ? MotionPath.Lines(way) : MotionPath.Through(way);
        coin.Tween().Along(path, trail.duration, trail.ease).OnDone(Arrive);

        void Arrive()
        {
            Call(trail.onUnitReached);
            if (isLast)
                Call(trail.onTrailComplete);
            DespawnCoin(coin);
        }

        void Call(Action? callback)
        {
            if (callback != null)
                coin.Scene.Guard(callback, this);
        }
    }
}
