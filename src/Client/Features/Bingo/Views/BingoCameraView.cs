namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// The camera for the cards, which lie in a scene of their own, so that it can get dark behind them while the lounge stays
/// bright.
/// </summary>
public sealed class BingoCameraView : FeatureCameraView;
