namespace Kestrune.Client.Features.Bingo;

/// <summary>Looks at the cards, which lie in a scene of their own: behind them it can get dark while the lounge stays bright.</summary>
public sealed class BingoCameraView : FeatureCameraView;
