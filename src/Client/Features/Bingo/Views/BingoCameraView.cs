namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// The camera for the cards, which lie in a scene of their own, so that they stay bright while the rest of the lounge fades.
/// </summary>
public sealed class BingoCameraView : FeatureCameraView;
