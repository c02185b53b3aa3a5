using SkiaSharp;

namespace Kestrune.Client.Util;

/// <summary>How a trail flies through the waypoints that it is given.</summary>
public enum PathType
{
    Linear,

    /// <summary>In a smooth curve.</summary>
    CatmullRom,
}

/// <summary>The settings of a stream of comets; its node is what each comet looks like.</summary>
public sealed class CometTrail : Component
{
    /// <summary>Comets of trails with the same name are used in turns.</summary>
    public string templateName { get; set; } = "";

    /// <summary>Where comets appear, in the whole scene.</summary>
    public SKRect startRect { get; set; }

    /// <summary>Seconds from one comet to the next.</summary>
    public float unitDelay { get; set; }

    /// <summary>Seconds that one comet flies.</summary>
    public float duration { get; set; } = 1;

    public int coinAmount { get; set; } = 1;

    public PathType pathType { get; set; }

    public Ease ease { get; set; } = Ease.Linear;

    /// <summary>The way after the start, in the whole scene.</summary>
    public SKPoint[] waypoints { get; set; } = [];

    public Action? onUnitReached { get; set; }

    public Action? onTrailComplete { get; set; }

    public Ease coinScaleEase { get; set; } = Ease.Linear;

    public float coinStartScale { get; set; } = 1;

    public float coinMidScale { get; set; } = 1;

    public float coinEndScale { get; set; } = 1;

    /// <summary>The settings for one trail; changing them leaves the template as it is.</summary>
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
