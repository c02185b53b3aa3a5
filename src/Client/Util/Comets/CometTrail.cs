using SkiaSharp;

namespace Kestrune.Client.Util;

/// <summary>How comets fly from one waypoint to the next.</summary>
public enum PathType
{
    Linear,

    /// <summary>Comets fly along a smooth curve through the waypoints.</summary>
    CatmullRom,
}

/// <summary>The settings of a stream of comets. Its node is the template of each comet.</summary>
public sealed class CometTrail : Component
{
    /// <summary>The name of the template. Streams with the same name share the nodes of their comets.</summary>
    public string templateName { get; set; } = "";

    /// <summary>The area in which comets appear, in the scene.</summary>
    public SKRect startRect { get; set; }

    /// <summary>The seconds from one comet to the next.</summary>
    public float unitDelay { get; set; }

    /// <summary>The seconds for which a comet flies.</summary>
    public float duration { get; set; } = 1;

    public int coinAmount { get; set; } = 1;

    public PathType pathType { get; set; }

    public Ease ease { get; set; } = Ease.Linear;

    /// <summary>The points of the way after the start, in the scene.</summary>
    public SKPoint[] waypoints { get; set; } = [];

    public Action? onUnitReached { get; set; }

    public Action? onTrailComplete { get; set; }

    public Ease coinScaleEase { get; set; } = Ease.Linear;

    public float coinStartScale { get; set; } = 1;

    public float coinMidScale { get; set; } = 1;

    public float coinEndScale { get; set; } = 1;

    /// <summary>Copies the settings for a single stream, so that changes don't affect the template.</summary>
    public TrailData GetTrailData() =>
        new()
        {
            startRect = startRect,
            unitDelay = unitDelay,
            duration = duration,
            coinAmount = coinAmount,
            pathType = pathType,
            ease = ease,
            waypoints = [.. waypoints],
            coinScaleEase = coinScaleEase,
            coinStartScale = coinStartScale,
            coinMidScale = coinMidScale,
            coinEndScale = coinEndScale,
            onUnitReached = onUnitReached,
            onTrailComplete = onTrailComplete,
        };

    /// <summary>The settings of a single stream, copied from its template.</summary>
    public sealed class TrailData
    {
        public SKRect startRect { get; set; }
        public float unitDelay { get; set; }
        public float duration { get; set; }
        public int coinAmount { get; set; }
        public PathType pathType { get; set; }
        public required Ease ease { get; set; }
        public required SKPoint[] waypoints { get; set; }
        public required Ease coinScaleEase { get; set; }
        public float coinStartScale { get; set; }
        public float coinMidScale { get; set; }
        public float coinEndScale { get; set; }
        public Action? onUnitReached { get; set; }
        public Action? onTrailComplete { get; set; }
    }
}
